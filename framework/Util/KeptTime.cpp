#include "framework/Util/KeptTime.h"

#include <algorithm>
#include <cstdlib>

namespace Qel {

namespace {

constexpr std::int64_t Trifle = 600'000, Day = 86'400'000;

template <class T>
void Remember(std::vector<T>& latest, T entry)
{
    constexpr std::size_t Most = 16;
    latest.push_back(entry);
    if (latest.size() > Most)
        latest.erase(latest.begin());
}

}

void KeptTime::Keep(std::int64_t moment, const Engine::PhoneTime& phone)
{
    Moment = moment;
    Date = phone.Date;
    Uptime = phone.Uptime;
    Boot = phone.Boot;
}

void KeptTime::GoOn(const Engine::PhoneTime& phone)
{
    std::erase_if(Leads, [this](std::int64_t lead) { return std::abs(lead - Lead()) < Trifle; });
    Remember(Leads, Lead());

    const bool wasOn = phone.Boot == Boot && phone.Uptime >= Uptime; // all the time
    const std::int64_t known = phone.Uptime - (wasOn ? Uptime : 0);
    const std::int64_t passed = wasOn ? known : Guess(phone.Date, known);
    TakeBack(Date + passed - phone.Date);
    if (passed > known)
        Remember(Gaps, {Moment, passed - known});
    Keep(Moment + passed, phone);
    Delay(passed);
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
    if (time > 0 && gap != Gaps.rend())
        gap->Untrue += time;
}

// Days are to begin when they do on the phone. So a clock that is ahead of its time of day goes more slowly until they
// agree; it never goes back, nor faster than time.
void KeptTime::Delay(std::int64_t passed)
{
    const std::int64_t ahead = (-Lead() % Day + Day) % Day;
    if (ahead < Day - Trifle)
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
