/*
 * Checks which daily reward a player gets and how often, by moving the network time and starting
 * the game again. After a restart the clock node and the service must be set up anew, which is why
 * StartAgain ends with Begin. One test plays a year of random days, zones and midnights; the
 * others follow the doubling by a video and the seventh reward.
 */
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"

#include "engine/scene/Node.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

#include <cstdlib>
#include <random>

using namespace Lumara;

namespace {

constexpr double AfterMidnight = -12 + 0.001; // in hours from noon

class QelCheckInServiceTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        PlayedGame::SetUp();
        Begin();
    }
    void StartAgain()
    {
        Restart();
        Begin();
    }
    static void Begin()
    {
        Engine::Node::Create("Clock")->Add<QelCommonTimeManager>();
        CheckIn().Init();
    }
    static QelCheckInService& CheckIn() { return QelCheckInService::Instance(); }

    static void GoTo(int day, double hoursFromNoon = 0)
    {
        const double hours = day * 24.0 + hoursFromNoon;
        Qel::QelTimeUtils::SetNetTimeMillis(Noon + std::int64_t(hours * Days::Hour));
    }
    // A greedy player tries several times. Answers how often he got something.
    auto Grab()
    {
        // Emptied first, so that only the reward forms of these three tries are counted.
        forms.clear();
        for (int i = 0; i < 3; ++i)
            CheckIn().Receive();
        return std::ranges::count(forms, UIFormId::CommonRewardForm);
    }
    // Takes the gold away as it is read, so that the next call tells only what came since.
    float Won()
    {
        const float gold = Player().GetGold();
        Player().SetProp(PropEnumType::Gold, 0.0f);
        return gold;
    }
};

}

TEST_F(QelCheckInServiceTest, AYearBringsARewardForEachDayOfPlayAndSkipsNone)
{
    std::mt19937 chance(7);
    const char* const zones[] = {"UTC", "Pacific/Kiritimati", "America/Los_Angeles", "Europe/Berlin"};
    int taken = 0;
    const auto expectReward = [&](int day) {
        // With 9 rewards taken, the next is the third of week 1: 9 % 7 + 1 is 3 and 9 / 7 is 1.
        // Days without play do not move the row on.
        EXPECT_EQ(CheckIn().CheckInData().SignDay, taken % 7 + 1) << "on day " << day;
        EXPECT_EQ(CheckIn().CheckInData().Week, taken / 7) << "on day " << day;
        EXPECT_EQ(CheckIn().IsNewWeek(), taken % 7 == 0) << "on day " << day;
        EXPECT_EQ(Grab(), 1) << "on day " << day;
        ++taken;
    };
    for (int day = 0; day < 365; ++day) {
        if (chance() % 4 == 0)
            continue; // he has no time
        setenv("TZ", zones[chance() % std::size(zones)], 1);
        // The cast comes before the subtraction, as the unsigned remainder would wrap round below
        // 11. The result lies from -11 to 11, within one day.
        GoTo(day, double(chance() % 23) - 11);
        StartAgain();
        expectReward(day);
        if (chance() % 3 == 0)
            StartAgain();
        EXPECT_EQ(Grab(), 0) << "again on day " << day;
        if (chance() % 5 > 0)
            continue;
        // AfterMidnight less 0.002 hours is 3.6 seconds before midnight. After 2 seconds it is
        // still evening; 4 more lead 2.4 seconds into the new day. The ++day takes that day from
        // the outer loop, so it is not played twice.
        GoTo(++day, AfterMidnight - 0.002); // he plays on into the next day
        Kit::Frame::RunFor(2);
        EXPECT_EQ(Grab(), 0) << "on the evening before day " << day;
        Kit::Frame::RunFor(4);
        expectReward(day);
    }
    unsetenv("TZ");
    EXPECT_GT(taken, 250);
}

TEST_F(QelCheckInServiceTest, AVideoDoublesTheRewardForWhichItWasWatched)
{
    const struct
    {
        const char* meanwhile;
        bool takesIt, isNewDay;
    } cases[] = {
        {"nothing", false, false},
        {"the day is over", false, true},
        {"he takes it without", true, false},
        {"he takes it, and the day is over", true, true},
    };
    for (const auto& [meanwhile, takesIt, isNewDay] : cases) {
        // Each case starts without a record, so that none inherits the reward of the case before.
        Qel::QelGameEntryBase::Setting->RemoveSetting(QelCheckInService::CheckInDataKey);
        StartAgain();
        Won();
        // The answer falls due after 5 seconds, behind the 3 that follow here and before the next
        // 5 are over. All four ways must end at 300 gold, so after a plain Receive the video adds
        // just what the double still lacks.
        phone->NextVideo().After(5);
        CheckIn().ReceiveForVideo();
        Kit::Frame::RunFor(3);
        if (takesIt)
            CheckIn().Receive();
        if (isNewDay)
            PassHours(24);
        Kit::Frame::RunFor(5);
        EXPECT_EQ(Won(), 300) << meanwhile;
        EXPECT_EQ(CheckIn().CheckInData().ReceiveDay, 1) << meanwhile;
    }
}

TEST_F(QelCheckInServiceTest, TheSeventhRewardOfTheFirstWeekIsAFamilyWhichComesOnceAlsoForAVideo)
{
    for (int day = 0; day < 6; ++day) {
        EXPECT_EQ(Grab(), 1);
        PassHours(24);
        Kit::Frame::RunFor(2);
    }
    // Read before the video, to show later whether the doubling has changed the row itself.
    const QelRewardDataList reward = CheckIn().RewardOf(7);
    ASSERT_GT(reward.at(0).id, 0);
    Won();
    CheckIn().ReceiveForVideo();
    Kit::Frame::RunFor(3);
    EXPECT_EQ(Won(), float(2 * reward.at(1).count));
    EXPECT_EQ(CheckIn().RewardOf(7).at(1).count, reward.at(1).count) << "the table is as it was";

    PassHours(24);
    Kit::Frame::RunFor(2);
    EXPECT_TRUE(CheckIn().IsNewWeek());
    EXPECT_TRUE(QelRedPointService::Instance().GetRedPointState(RedPointType::CheckInRedPoint));
    EXPECT_EQ(CheckIn().RewardOf(7).at(0).id, 0) << "the second week has the usual reward";
}
