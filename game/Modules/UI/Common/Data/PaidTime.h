#pragma once

#include "engine/base/Type.h"
#include "framework/Util/QelTimeUtils.h"

namespace Lumara {

// Until when something runs that was paid for. It is over once the game's clock and the phone's date both say so.
//
// The game's clock has to guess for how long the phone was off, and a wrong date may have it guess too much. All other
// time it knows by itself. So nobody has anything for longer because he has put back a date that was right.
struct PaidTime
{
    using Clock = Qel::QelTimeUtils;

    std::int64_t Moment = 0, Date = 0; // by the one and by the other
    std::int64_t Guessed = 0;          // Clock::GuessedTime when it was paid for

    MEMBERS(PaidTime, Moment, Date, Guessed)

    static PaidTime Until(std::int64_t moment) { return {moment, Clock::ToCalendar(moment), Clock::GuessedTime()}; }
    PaidTime Longer(std::int64_t millis) const { return {Moment + millis, Date + millis, Guessed}; }
    std::int64_t Latest() const { return Moment + Clock::GuessedTime() - Guessed; } // if the phone was never off
    std::int64_t End() const { return std::max(Moment, std::min(Latest(), Date - Clock::ToCalendar(0))); }
};

// The same for what can be bought again and again. Maybe only a wrong date has ended what was bought before: what then
// turns out to be left of it comes after the new one.
struct RenewedTime : PaidTime
{
    std::vector<PaidTime> Rests; // until the end of each
    PaidTime Rest;               // an older game kept but the last one

    MEMBERS_AND_BASE(RenewedTime, PaidTime, Rests, Rest)

    std::int64_t End() const
    {
        std::int64_t end = std::max(PaidTime::End(), Rest.End());
        for (const PaidTime& rest : Rests)
            end = std::max(end, rest.End());
        return end;
    }
    void Renew(std::int64_t end)
    {
        constexpr std::size_t Most = 6; // who always renews in time would have one for each month
        const std::int64_t now = Clock::CurrentTimeMillis(), added = end - std::max(End(), now);
        Rests.insert(Rests.end(), {Rest, *this});
        std::erase_if(Rests, [now](const PaidTime& rest) { return rest.Latest() <= now; }); // whatever the date was
        if (Rests.size() > Most)
            Rests.erase(Rests.begin());
        for (PaidTime& rest : Rests)
            rest = rest.Longer(added);
        *this = {Until(end), std::move(Rests), {}};
    }
};

}
