#include "framework/Util/QelTimeUtils.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/time/Clock.h"
#include "framework/DataBase/QelDictionaryData.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/KeptTime.h"

#include <cstdlib>
#include <stdexcept>
#include <vector>

namespace Qel {

namespace {

constexpr std::int64_t HourMillis = QelTimeUtils::HourMillis;
constexpr std::int64_t ZoneMillis = 8 * HourMillis; // the calendar is that of UTC+8

// A known moment, and what the engine's counter showed then.
struct Anchor
{
    std::int64_t millis;
    double seconds;
    bool isNetTime;

    static Anchor At(std::int64_t millis, bool isNetTime = false)
    {
        return {millis, Engine::Clock::SecondsSinceStart(), isNetTime};
    }
};

Anchor& GetAnchor()
{
    static Anchor anchor = Anchor::At(Engine::PhoneTime::Now().Date);
    return anchor;
}

constexpr const char* KeptTimeKey = "KeptTime";
KeptTime sKept;

std::int64_t ParseWhole(std::string_view text)
{
    if (const auto number = Engine::ParseLong(text))
        return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no time in whole numbers");
}

// The numbers of a text such as "2026-03-01 08:00:00", in which anything but digits parts them; none for more than
// seven.
std::vector<int> ReadNumbers(std::string_view text)
{
    std::vector<int> numbers;
    bool isInNumber = false;
    for (const char c : text) {
        const bool isDigit = c >= '0' && c <= '9';
        if (!isDigit && std::string_view("-/:. T").find(c) == std::string_view::npos)
            return {};
        if (isDigit && !isInNumber)
            numbers.push_back(0);
        if (isDigit && (numbers.back() = numbers.back() * 10 + (c - '0')) > 9999)
            return {};
        isInNumber = isDigit;
    }
    return numbers.size() > 7 ? std::vector<int>() : numbers;
}

// None for fewer than three numbers and for days that no calendar has.
std::optional<DateTime> ReadDateTime(std::string_view text)
{
    std::vector<int> n = ReadNumbers(text);
    if (n.size() < 3)
        return {};
    n.resize(7);
    const bool isDate = n[0] >= 1 && n[1] >= 1 && n[1] <= 12 && n[2] >= 1 && n[2] <= DateTime::DaysInMonth(n[0], n[1]);
    if (!isDate || n[3] > 23 || n[4] > 59 || n[5] > 59 || n[6] > 999)
        return {};
    return DateTime(n[0], n[1], n[2], n[3], n[4], n[5], n[6]);
}

std::int64_t SpanSince(std::string_view text)
{
    const auto time = ReadDateTime(text);
    if (!time || time->ToText(true) != text)
        throw std::invalid_argument("\"" + std::string(text) + "\" is no time like \"2026-03-01 08:00:00 000\"");
    return QelTimeUtils::CurrentNetTime() - *time;
}

// A stamp is a time under a name, written as CurrentTime(false) writes it; empty when there is none.
std::string Stamp(const std::string& name)
{
    QelDictionaryData* data = QelDictionaryData::Instance();
    return data ? data->GetValue(name, "") : "";
}

// Whether the number of today's week, month or year is another one than that of the stamp.
bool IsNew(const std::string& name, bool setTime, int (*number)(const DateTime&))
{
    const std::string stamp = Stamp(name);
    const int stored = stamp.empty() ? -1 : number(QelTimeUtils::GetConvertIntDateTime(stamp));
    const bool isNew = stored != number(QelTimeUtils::CurrentNetTime());
    if (isNew && setTime)
        QelTimeUtils::SetDayTime(name);
    return isNew;
}

}

std::int64_t QelTimeUtils::CurrentTimeMillis()
{
    const Anchor& anchor = GetAnchor();
    return anchor.millis + std::int64_t((Engine::Clock::SecondsSinceStart() - anchor.seconds) * 1000);
}

DateTime QelTimeUtils::CurrentNetTime()
{
    return GetDateTimeM(CurrentTimeMillis());
}

void QelTimeUtils::CheckNowTime()
{
    GetAnchor() = Anchor::At(Engine::PhoneTime::Now().Date);
}

void QelTimeUtils::SetNetTime(std::int64_t seconds)
{
    SetNetTimeMillis(seconds * 1000);
}

void QelTimeUtils::SetNetTimeMillis(std::int64_t millis)
{
    GetAnchor() = Anchor::At(millis, true);
}

bool QelTimeUtils::IsNetTime()
{
    return GetAnchor().isNetTime;
}

void QelTimeUtils::GoOn(QelSettingHelper& settings)
{
    const Engine::PhoneTime phone = Engine::PhoneTime::Now();
    KeptTime kept;
    const bool isKept = settings.GetObject(KeptTimeKey, Engine::TypeOf<KeptTime>(), &kept);
    sKept = isKept ? kept : KeptTime(); // half a record would lead anywhere
    isKept ? sKept.GoOn(phone) : sKept.Keep(phone.Date, phone);
    settings.SetObject(KeptTimeKey, sKept); // somebody may only look in, and nothing else of his changes
    if (!IsNetTime())
        GetAnchor() = Anchor::At(sKept.Moment);
}

void QelTimeUtils::Keep(QelSettingHelper& settings)
{
    sKept.Keep(CurrentTimeMillis(), Engine::PhoneTime::Now());
    settings.SetObject(KeptTimeKey, sKept);
}

std::int64_t QelTimeUtils::Lead()
{
    return IsNetTime() ? 0 : sKept.Lead();
}

void QelTimeUtils::HearDate(std::int64_t date)
{
    sKept.Hear(date, CurrentTimeMillis());
}

std::int64_t QelTimeUtils::GuessedTime()
{
    return sKept.Guessed;
}

DateTime QelTimeUtils::GetDateTimeM(std::int64_t millis)
{
    return DateTime::FromMillis(millis + ZoneMillis);
}

DateTime QelTimeUtils::GetDateTimeM(std::string_view millis)
{
    return GetDateTimeM(ParseWhole(millis));
}

DateTime QelTimeUtils::GetDateTime(std::string_view seconds)
{
    return GetDateTime(ParseWhole(seconds));
}

std::int64_t QelTimeUtils::DateTimeToMillis(const DateTime& time)
{
    return time.Millis() - ZoneMillis;
}

DateTime QelTimeUtils::GetConvertIntDateTime(std::string_view text)
{
    const auto time = ReadDateTime(text);
    return time ? time->AddMillis(-time->Millisecond()) : GetDateTimeM(0);
}

std::string QelTimeUtils::CurrentTime(bool showMillis)
{
    return CurrentNetTime().ToText(showMillis);
}

std::string QelTimeUtils::CurrentTime(std::int64_t millis, bool showMillis)
{
    return GetDateTimeM(millis).ToText(showMillis);
}

std::string QelTimeUtils::GetShowTime(std::int64_t seconds, int type)
{
    if (type != 1)
        return {};
    const DateTime time = GetDateTime(seconds);
    return Engine::Format("{0}.{1}.{2}", time.Year(), time.Month(), time.Day());
}

std::string QelTimeUtils::GetShowTime(std::string_view seconds, int type)
{
    return type == 1 ? GetShowTime(ParseWhole(seconds), type) : std::string();
}

double QelTimeUtils::GetTimeSpan(std::string_view time)
{
    return double(SpanSince(time));
}

std::string QelTimeUtils::GetDataTimeSpan(std::string_view time)
{
    const std::int64_t span = SpanSince(time);
    const std::int64_t size = std::abs(span);
    std::string text = span < 0 ? "-" : "";
    if (size >= DayMillis)
        text += std::to_string(size / DayMillis) + ".";
    text += Engine::Format("{0:D2}:{1:D2}:{2:D2}", size / HourMillis % 24, size / 60'000 % 60, size / 1000 % 60);
    if (size % 1000)
        text += Engine::Format(".{0:D3}0000", size % 1000);
    return text;
}

int QelTimeUtils::GetDayDifference(std::int64_t time1, std::int64_t time2)
{
    return int((time2 - time1) / DayMillis);
}

bool QelTimeUtils::IsConsecutiveDay(const DateTime& a, const DateTime& b)
{
    return std::abs(a - b) < 2 * DayMillis;
}

bool QelTimeUtils::IsSameMonth(const DateTime& a, const DateTime& b)
{
    return a.Year() == b.Year() && a.Month() == b.Month();
}

bool QelTimeUtils::IsSameWeek(const DateTime& a, const DateTime& b, int resetDay, int resetHour)
{
    const DateTime earlier = std::min(a, b), later = std::max(a, b);
    DateTime reset = earlier.Date().AddMillis(((resetDay - earlier.DayOfWeek()) * 24 + resetHour) * HourMillis);
    if (earlier > reset)
        reset = reset.AddDays(7);
    return reset > later;
}

int QelTimeUtils::GetWeekIndexByYear(const DateTime& time)
{
    const DateTime first(time.Year(), 1, 1);
    const int daysBefore = (first.DayOfWeek() + 6) % 7; // of its week, in the old year
    return int(((time - first) / DayMillis + daysBefore) / 7) + 1;
}

bool QelTimeUtils::IsFirstDay()
{
    return Stamp("DayTime").empty();
}

bool QelTimeUtils::IsNewDay(const std::string& name, bool setDayTime)
{
    const std::string stamp = Stamp(name);
    const bool isNew = stamp.empty() || !IsToday(GetConvertIntDateTime(stamp));
    if (isNew && setDayTime)
        SetDayTime(name);
    return isNew;
}

void QelTimeUtils::SetDayTime(const std::string& name)
{
    if (QelDictionaryData* data = QelDictionaryData::Instance())
        data->SetValue(name, CurrentTime(false));
}

bool QelTimeUtils::IsNewWeek(const std::string& name, bool setWeekTime)
{
    return IsNew(name, setWeekTime, &GetWeekIndexByYear);
}

bool QelTimeUtils::IsNewMonth(const std::string& name, bool setMonthTime)
{
    return IsNew(name, setMonthTime, [](const DateTime& time) { return time.Month(); });
}

bool QelTimeUtils::IsNewYear(const std::string& name, bool setYearTime)
{
    return IsNew(name, setYearTime, [](const DateTime& time) { return time.Year(); });
}

}
