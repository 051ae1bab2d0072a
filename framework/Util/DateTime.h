#pragma once

#include <compare>
#include <cstdint>
#include <string>

namespace Qel {

// A moment on a calendar, to the millisecond. It knows nothing of time zones; the game's calendar is that of
// QelTimeUtils.
class DateTime
{
public:
    DateTime() = default; // 1970-01-01 00:00
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);
    static DateTime FromMillis(std::int64_t sinceStartOf1970);

    int Year() const { return GetDate().year; }
    int Month() const { return GetDate().month; }
    int Day() const { return GetDate().day; }
    int Hour() const { return int(MillisOfDay() / 3'600'000); }
    int Minute() const { return int(MillisOfDay() / 60'000 % 60); }
    int Second() const { return int(MillisOfDay() / 1000 % 60); }
    int Millisecond() const { return int(MillisOfDay() % 1000); }
    int DayOfWeek() const; // Sunday is 0
    static int DaysInMonth(int year, int month);

    DateTime Date() const { return FromMillis(mMillis - MillisOfDay()); } // the midnight before
    DateTime AddMillis(std::int64_t millis) const { return FromMillis(mMillis + millis); }
    DateTime AddDays(int days) const { return AddMillis(days * std::int64_t(86'400'000)); }

    std::int64_t Millis() const { return mMillis; }
    // Milliseconds between the two.
    std::int64_t operator-(const DateTime& other) const { return mMillis - other.mMillis; }
    auto operator<=>(const DateTime&) const = default;

    // "2026-03-01 08:00:00", with " 000" for the milliseconds behind it.
    std::string ToText(bool showMillis = false) const;

private:
    struct Calendar
    {
        int year, month, day;
    };
    Calendar GetDate() const;
    std::int64_t MillisOfDay() const;

    std::int64_t mMillis = 0;
};

}
