#include "framework/Util/QelTimeUtils.h"

#include "engine/time/Clock.h"
#include "tests/framework/FreshGame.h"

using namespace Qel;

class QelTimeUtilsTest : public FreshGame
{
};

TEST_F(QelTimeUtilsTest, RunsWithTheFramesAndTurnsTheDayInUtcPlusEight)
{
    const std::int64_t lastSecond = Noon + 12 * 3'600'000 - 1000; // 15:59:59 in UTC
    QelTimeUtils::SetNetTimeMillis(lastSecond);
    const DateTime evening = QelTimeUtils::CurrentNetTime();
    EXPECT_EQ(evening.ToText(), "2026-03-01 23:59:59");
    EXPECT_TRUE(QelTimeUtils::IsNewDay(true));
    EXPECT_FALSE(QelTimeUtils::IsNewDay(true));

    Engine::Clock::Step(1);
    EXPECT_EQ(QelTimeUtils::CurrentTimeMillis(), lastSecond + 1000);
    EXPECT_FALSE(QelTimeUtils::IsToday(evening));
    EXPECT_TRUE(QelTimeUtils::IsNewDay(true));
    Restart();
    EXPECT_FALSE(QelTimeUtils::IsNewDay(true));
}

TEST_F(QelTimeUtilsTest, ConvertsBothWays)
{
    EXPECT_EQ(QelTimeUtils::GetDateTimeM(0).ToText(true), "1970-01-01 08:00:00 000");
    EXPECT_EQ(QelTimeUtils::DateTimeToMillis(DateTime(2026, 3, 1, 12)), Noon);
    EXPECT_EQ(QelTimeUtils::GetDateTimeM("1772337600000"), DateTime(2026, 3, 1, 12));
    EXPECT_THROW(QelTimeUtils::GetDateTimeM("noon"), std::invalid_argument);
    EXPECT_EQ(QelTimeUtils::GetConvertIntDateTime("2024-02-29 07:08:09 123"), DateTime(2024, 2, 29, 7, 8, 9));
    for (const char* text : {"", "noon", "2023-02-29", "2026-13-01", "2026-03-01 24:00:00", "99999999999999-1-1"})
        EXPECT_EQ(QelTimeUtils::GetConvertIntDateTime(text), QelTimeUtils::GetDateTimeM(0)) << text;
}

TEST_F(QelTimeUtilsTest, MeasuresSpansInWholeDays)
{
    constexpr std::int64_t hour = 3'600'000;
    EXPECT_EQ(QelTimeUtils::GetDayDifference(Noon + 11 * hour, Noon + 13 * hour), 0); // over midnight
    EXPECT_EQ(QelTimeUtils::GetDayDifference(Noon, Noon + 24 * hour), 1);
    EXPECT_EQ(QelTimeUtils::GetDayDifference(Noon + 47 * hour, Noon), -1);
    EXPECT_EQ(QelTimeUtils::GetDataTimeSpan("2026-02-28 11:59:59 500"), "1.00:00:00.5000000");
    EXPECT_EQ(QelTimeUtils::GetDataTimeSpan("2026-03-01 13:00:00 000"), "-01:00:00");
    EXPECT_THROW(QelTimeUtils::GetTimeSpan("2026-03-01 13:00"), std::invalid_argument);
}

TEST_F(QelTimeUtilsTest, CountsWeeksFromMonday)
{
    struct Case
    {
        DateTime time;
        int week;
    };
    const Case cases[] = {
        {DateTime(2026, 1, 1), 1}, {DateTime(2026, 1, 4, 23), 1},
        {DateTime(2026, 1, 5), 2}, {DateTime(2023, 1, 1), 1}, // a Sunday
        {DateTime(2023, 1, 2), 2}, {DateTime(2024, 1, 7, 23), 1},
        {DateTime(2024, 1, 8), 2}, {DateTime(2024, 12, 31), 53},
    };
    for (const Case& c : cases)
        EXPECT_EQ(QelTimeUtils::GetWeekIndexByYear(c.time), c.week) << c.time.ToText();

    // Weeks that end on Monday at 4
    const DateTime sunday(2026, 3, 1, 12), reset(2026, 3, 2, 4);
    EXPECT_TRUE(QelTimeUtils::IsSameWeek(reset.AddMillis(-1), sunday, 1, 4));
    EXPECT_FALSE(QelTimeUtils::IsSameWeek(sunday, reset.AddDays(7), 1, 4));
    EXPECT_FALSE(QelTimeUtils::IsSameWeek(reset, reset, 1, 4));
}
