#include "framework/Util/KeptTime.h"

#include <algorithm>
#include <cstdlib>

namespace Qel {

namespace {

constexpr std::int64_t Trifle = 600'000, Day = 86'400'000;
constexpr std::size_t Most = 16; // of anything that is remembered

}

// The date may have been changed since the last time, whether or not the game was running.
void KeptTime::Keep(std::int64_t moment, const Engine::PhoneTime& phone)
{
    std::erase_if(Leads, [this](std::int64_t lead) { return std::abs(lead - Lead()) < Trifle; });
    if (Leads.size() == Most)
        Leads.erase(Leads.begin());
    Leads.push_back(Lead());
    TakeBack(Date + moment - Moment - phone.Date);

    Moment = moment;
    Date = phone.Date;
    Uptime = phone.Uptime;
    Boot = phone.Boot;
}

void KeptTime::GoOn(const Engine::PhoneTime& phone)
{
    const bool wasOn = phone.Boot == Boot && phone.Uptime >= Uptime; // all the time
    const std::int64_t known = phone.Uptime - (wasOn ? Uptime : 0);
    const std::int64_t passed = wasOn ? known : Guess(phone.Date, known);
    if (passed > known)
        Remember({Moment, passed - known});
    Keep(Moment + passed, phone);
    Delay(passed);
}

// A phone may be off every night. It is the long gaps that may hold a wrong date.
void KeptTime::Remember(Gap gap)
{
    if (Gaps.size() == Most)
        Gaps.erase(std::ranges::min_element(Gaps, {}, &Gap::Length));
    Gaps.push_back(gap);
}

std::int64_t KeptTime::Guess(std::int64_t date, std::int64_t known) const
{
    constexpr std::int64_t Usual = 7 * Day, TooLong = 366 * Day;
    const std::int64_t time = date - Date;
    const auto wasItsDate = [&](std::int64_t lead) {
        const std::int64_t since = date - lead - Moment;
        return since >= 0 && since < time / 2;
    };
    const bool isTrue = time >= known && time < TooLong && (time < Usual || std::ranges::none_of(Leads, wasItsDate));
    return isTrue ? time : known;
}

void KeptTime::TakeBack(std::int64_t time)
{
    const auto isEnough = [time](const Gap& gap) { return gap.Length - gap.Untrue + Trifle >= time; };
    const auto gap = std::find_if(Gaps.rbegin(), Gaps.rend(), isEnough);
    if (time > Trifle && gap != Gaps.rend())
        gap->Untrue += time;
}

// Days are to begin when they do on the phone. So a clock that is ahead of its time of day goes more slowly until they
// agree; it never goes back, nor faster than time. One that is a little behind, as after a change to summer time by
// hand, would lose a whole day that way. Its days begin that much later instead.
void KeptTime::Delay(std::int64_t passed)
{
    constexpr std::int64_t Little = Day / 12;
    const std::int64_t ahead = (-Lead() % Day + Day) % Day;
    if (ahead < Day - Little)
        Moment -= std::min(ahead, passed / 2);
}

std::int64_t KeptTime::EndOf(std::int64_t start, std::int64_t length) const
{
    std::int64_t end = start + length;
    for (const Gap& gap : Gaps) {
        if (start <= gap.Since && gap.Since < end)
            end += gap.Untrue;
    }
    return end;
}

}
