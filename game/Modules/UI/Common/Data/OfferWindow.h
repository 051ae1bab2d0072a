#pragma once

#include "framework/Util/QelTimeUtils.h"

#include <algorithm>

namespace Lumara {

// When something is on, in milliseconds of the game's clock. Designers write hours; fewer than one would begin and end
// all the time, so one is the least.
struct OfferWindow
{
    static constexpr std::int64_t Hour = 3'600'000, Day = 24 * Hour, Week = 7 * Day;

    std::int64_t Start = 0, End = 0;

    static OfferWindow From(std::int64_t start, std::int64_t hours)
    {
        return {start, start + std::max<std::int64_t>(hours, 1) * Hour};
    }
    static OfferWindow FromNow(std::int64_t hours) { return From(Qel::QelTimeUtils::CurrentTimeMillis(), hours); }
    static OfferWindow Always() { return {0, INT64_MAX}; }

    // Again and again: the one that runs now, or else the next, after pauses of so many hours.
    OfferWindow Following(std::int64_t hours, std::int64_t pause) const
    {
        const std::int64_t length = std::max<std::int64_t>(hours, 1) * Hour;
        const std::int64_t round = length + std::max<std::int64_t>(pause, 0) * Hour;
        const std::int64_t late = Qel::QelTimeUtils::CurrentTimeMillis() - (Start + length);
        const std::int64_t start = late < 0 ? Start : Start + (late / round + 1) * round;
        return {start, start + length};
    }

    bool IsOpen() const { return !IsOver() && Qel::QelTimeUtils::CurrentTimeMillis() >= Start; }
    bool IsOver() const { return Qel::QelTimeUtils::CurrentTimeMillis() >= End; }

    // 24 hours lie in between, also when the phone's clock was put back since.
    static bool IsDayOver(std::int64_t since)
    {
        return Qel::QelTimeUtils::GetDayDifference(since, Qel::QelTimeUtils::CurrentTimeMillis()) != 0;
    }
    // The beginning of the game's day.
    static std::int64_t Midnight()
    {
        return Qel::QelTimeUtils::DateTimeToMillis(Qel::QelTimeUtils::CurrentNetTime().Date());
    }
};

}
