#pragma once

#include "framework/Notification/News.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/EventId.h"

namespace Lumara {

// A day is over at three different moments, depending on who asks:
//
//  - the game's day begins at 00:00 in UTC+8, wherever the phone is. With it comes what the player gets anew each day:
//    check-in, weekly tasks, daily challenge, wheels, and whatever may be bought a few times a day (Midnight,
//    MidnightPassed, QelTimeUtils::IsToday);
//  - offers that last for a number of days begin and end at 00:00 in UTC: the first offer, the gift chain and lower
//    prices (UtcMidnight, UtcMidnightPassed, QelCommonService::GetEntTime);
//  - what conditions and statistics count is forgotten 24 hours after it was first counted: money paid, things used,
//    videos watched (IsOver).
struct Days
{
    static constexpr std::int64_t Hour = Qel::QelTimeUtils::HourMillis, Day = 24 * Hour, Week = 7 * Day;

    // The latest one.
    static std::int64_t Midnight()
    {
        return Qel::QelTimeUtils::DateTimeToMillis(Qel::QelTimeUtils::CurrentNetTime().Date());
    }
    static std::int64_t UtcMidnight()
    {
        const std::int64_t now = Qel::QelTimeUtils::CurrentTimeMillis();
        return now - now % Day;
    }

    // 24 hours lie in between.
    static bool IsOver(std::int64_t since)
    {
        return Qel::QelTimeUtils::GetDayDifference(since, Qel::QelTimeUtils::CurrentTimeMillis()) != 0;
    }
};

// QelCommonTimeManager tells both, within a second.
inline constexpr Qel::News<> MidnightPassed{Common_EventId, "Common_RefreshMidnight"};
inline constexpr Qel::News<> UtcMidnightPassed{Common_EventId, "Common_RefreshUtcMidnight"};

}
