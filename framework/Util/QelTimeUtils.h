#pragma once

#include "framework/Util/DateTime.h"

#include <algorithm>
#include <string_view>

namespace Qel {

class QelSettingHelper;

// The game's clock and calendar. Times are milliseconds since 1970 began in UTC. Days begin at 00:00 in UTC+8 wherever
// the phone is.
//
// Nobody can set this clock. It takes over the phone's date at the very first start; from then on it only counts the
// time that passes, whether or not the game runs (see KeptTime). So it never goes back, nothing ends too early or comes
// twice because somebody has changed the phone's date, and nobody who keeps a moment needs to think of that. Where the
// phone has another date in the end, the two differ by whole days. Dates that come from outside are those of the phone:
// FromCalendar says when that is.
//
// Tests move it: on a simulated Engine::Clock it advances with the frames, and SetNetTimeMillis takes it anywhere.
class QelTimeUtils
{
public:
    static constexpr std::int64_t HourMillis = 3'600'000, DayMillis = 24 * HourMillis;

    // --- The clock
    static std::int64_t CurrentTimeMillis();
    static DateTime CurrentNetTime(); // the same moment on the calendar
    static void CheckNowTime();       // takes the phone's time again
    static void SetNetTime(std::int64_t seconds);
    static void SetNetTimeMillis(std::int64_t millis);
    static bool IsNetTime();
    static void GoOn(QelSettingHelper& settings); // from where it was at the last save
    static void Keep(QelSettingHelper& settings); // with every save

    // --- The date, which stores and servers mean: the phone's, or a store's where that is later. What they say to have
    // happened was never later than now.
    static std::int64_t FromCalendar(std::int64_t date) { return std::min(date - Lead(), CurrentTimeMillis()); }
    static std::int64_t ToCalendar(std::int64_t millis) { return millis + Lead(); }
    static void HearDate(std::int64_t date); // when a store says that something was paid

    // For how long the phone was off in all that time, as far as the game can tell.
    static std::int64_t GuessedTime();

    // --- To the calendar and back; a text that is no whole number throws
    static DateTime GetDateTimeM(std::int64_t millis);
    static DateTime GetDateTimeM(std::string_view millis);
    static DateTime MillisToDateTime(std::int64_t millis) { return GetDateTimeM(millis); }
    static DateTime GetDateTime(std::int64_t seconds) { return GetDateTimeM(seconds * 1000); }
    static DateTime GetDateTime(std::string_view seconds);
    static std::int64_t DateTimeToMillis(const DateTime& time);
    static std::int64_t DateTime2SJC(const DateTime& time) { return DateTimeToMillis(time); }
    // "2026-3-1 8:00", also without the time of day. Anything else gives the beginning of 1970: a day long past.
    static DateTime GetConvertIntDateTime(std::string_view text);

    // --- Texts
    static std::string CurrentTime(bool showMillis);
    static std::string CurrentTime(std::int64_t millis, bool showMillis);
    static std::string GetShowTime(std::int64_t seconds, int type); // "2026.3.1" for type 1, else nothing
    static std::string GetShowTime(std::string_view seconds, int type);

    // --- Spans, in milliseconds from the given moment to now. Texts are written as CurrentTime(true) writes them;
    // others throw.
    static double GetTimeSpan(double millis) { return double(CurrentTimeMillis()) - millis; }
    static double GetTimeSpan(std::string_view time);
    static std::string GetDataTimeSpan(std::string_view time); // "-1.02:03:04.5000000"
    // Whole periods of 24 hours, whatever the calendar says; negative when the first is the later one.
    static int GetDayDifference(std::int64_t time1, std::int64_t time2);

    // --- Same day, week, month
    static bool IsSameDay(const DateTime& a, const DateTime& b) { return a.Date() == b.Date(); }
    static bool IsToday(const DateTime& time) { return IsSameDay(time, CurrentNetTime()); }
    static bool IsToday(std::int64_t millis) { return IsToday(MillisToDateTime(millis)); }
    static bool IsConsecutiveDay(const DateTime& a, const DateTime& b); // less than 48 hours apart
    static bool IsSameMonth(const DateTime& a, const DateTime& b);
    // Weeks that end on a day of the week (Sunday 0) at an hour.
    static bool IsSameWeek(const DateTime& a, const DateTime& b, int resetDay, int resetHour);
    // From 1, the week that holds 1 January; weeks begin on Monday.
    static int GetWeekIndexByYear(const DateTime& time);

    // --- Stamps: whether a day, week, month or year has begun since the one kept under a name
    static bool IsNewDay(bool setDayTime) { return IsNewDay("DayTime", setDayTime); }
    static void SetDayTime() { SetDayTime("DayTime"); }
    static bool IsFirstDay();
    static bool IsNewDay(const std::string& name, bool setDayTime);
    static void SetDayTime(const std::string& name);
    static bool IsNewWeek(const std::string& name, bool setWeekTime);
    static bool IsNewMonth(const std::string& name, bool setMonthTime);
    static bool IsNewYear(const std::string& name, bool setYearTime);

private:
    static std::int64_t Lead(); // of that date
};

}
