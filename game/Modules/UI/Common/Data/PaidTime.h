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
    std::int64_t End() const
    {
        const std::int64_t latest = Moment + Clock::GuessedTime() - Guessed;
        return std::max(Moment, std::min(latest, Date - Clock::ToCalendar(0)));
    }
};

// The same for what can be bought again and again. Maybe only a wrong date has ended what was bought before: what then
// turns out to be left of it comes after the new one.
struct RenewedTime : PaidTime
{
    PaidTime Rest; // until the end of that

    MEMBERS_AND_BASE(RenewedTime, PaidTime, Rest)

    std::int64_t End() const { return std::max(PaidTime::End(), Rest.End()); }
    void Renew(std::int64_t end)
    {
        const std::int64_t added = end - std::max(End(), Clock::CurrentTimeMillis());
        *this = {Until(end), Longer(added)};
    }
};

}
