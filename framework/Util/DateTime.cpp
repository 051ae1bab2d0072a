#include "framework/Util/DateTime.h"

#include "engine/base/Format.h"

#include <chrono>

namespace Qel {

using namespace std::chrono;

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond)
{
    const sys_days date = std::chrono::year(year) / month / day;
    mMillis =
        milliseconds(date.time_since_epoch() + hours(hour) + minutes(minute) + seconds(second)).count() + millisecond;
}

DateTime DateTime::FromMillis(std::int64_t sinceStartOf1970)
{
    DateTime result;
    result.mMillis = sinceStartOf1970;
    return result;
}

DateTime::Calendar DateTime::GetDate() const
{
    const year_month_day date(floor<days>(sys_time<milliseconds>(milliseconds(mMillis))));
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day()))};
}

std::int64_t DateTime::MillisOfDay() const
{
    const milliseconds time(mMillis);
    return (time - floor<days>(time)).count();
}

int DateTime::DayOfWeek() const
{
    return int(weekday(floor<days>(sys_time<milliseconds>(milliseconds(mMillis)))).c_encoding());
}

int DateTime::DaysInMonth(int year, int month)
{
    return int(unsigned((std::chrono::year(year) / month / last).day()));
}

std::string DateTime::ToText(bool showMillis) const
{
    const Calendar date = GetDate();
    std::string text = Engine::Format("{0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}", date.year, date.month, date.day,
                                      Hour(), Minute(), Second());
    if (showMillis)
        text += Engine::Format(" {0:D3}", Millisecond());
    return text;
}

}
