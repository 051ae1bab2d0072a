#include "framework/Util/KeptTime.h"

#include <algorithm>

namespace Qel {

static constexpr std::int64_t Day = 86'400'000, TooLong = 366 * Day;

void KeptTime::Keep(std::int64_t moment, const Engine::PhoneTime& phone)
{
    Moment = moment;
    Date = phone.Date;
    Uptime = phone.Uptime;
    Boot = phone.Boot;
}

void KeptTime::GoOn(const Engine::PhoneTime& phone)
{
    const std::int64_t before = Moment, byDate = phone.Date - Date;
    const bool wasOn = phone.Boot == Boot && phone.Uptime >= Uptime; // all the time
    const bool isWrong = byDate < 0 || byDate > TooLong;
    std::int64_t passed = wasOn ? phone.Uptime - Uptime : isWrong ? phone.Uptime : byDate;
    if (!wasOn && Date < Moment && phone.Date >= Moment) // put right, it has gone on by more than time has
        passed = std::min(passed, phone.Date - Moment);
    Keep(Moment + passed, phone);
    Delay(passed);
    Guessed += wasOn ? 0 : Moment - before;
}

// A purchase may be told late, so the latest date counts. That is kept also where the phone's is right, which may be
// put back later. One that is years ahead of all others isn't believed.
void KeptTime::Hear(std::int64_t date, std::int64_t moment)
{
    if (date > 0 && date < moment + std::max<std::int64_t>(Lead(), 0) + TooLong)
        Heard = std::max(Heard.value_or(INT64_MIN), date - moment + Guessed);
}

// Since a store has named the date, at least the time has passed that isn't guessed.
std::int64_t KeptTime::Lead() const
{
    return std::max(Date - Moment, Heard ? *Heard - Guessed : INT64_MIN);
}

// Days are to begin when they do on the phone, whatever a store says. So a clock that is ahead of its time of day goes
// more slowly until they agree; it never goes back, nor faster than time. One that is a little behind, as after a
// change to summer time by hand, would lose a whole day that way. Its days begin that much later instead.
void KeptTime::Delay(std::int64_t passed)
{
    constexpr std::int64_t Little = Day / 12;
    const std::int64_t ahead = ((Moment - Date) % Day + Day) % Day;
    if (ahead < Day - Little)
        Moment -= std::min(ahead, passed / 2);
}

}
