/*
 * Checks the rules of the task week without screens: when progress counts, when a claim is
 * accepted, when days and weeks turn, and what is paid for a week that is over. Most tests drive
 * the service through progress and time and compare gold or the stored record before and after. A
 * few build a record by hand and call the counting or the choice of prizes directly.
 */
#include "engine/base/Workers.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/SevenDaysTask/Service/WeeklyPrizes.h"
#include "kit/Tables.h"
#include "tests/game/Modules/UI/SevenDaysTask/PlayedWeek.h"

using namespace Lumara;
using enum CommonTaskType;

namespace {

constexpr int Attic = 12, Stage = 10; // families of the first grand prizes

class QelSevenDaysTaskServiceTest : public PlayedWeek
{
protected:
    // Looks at what has been opened since the list was last cleared, so a test that asks about one
    // note clears it first.
    bool HasBubble() const { return std::ranges::count(forms, UIFormId::SevenDaysTaskBubbleForm) > 0; }
    static bool Owns(int family) { return QelElementDevelopService::Instance().GetGameIconStorageData(family); }
    static void Score(int points) { Do(Task_SevenDaysTaskScore_Amout, points); }
    // Searches by kind rather than by id, so the tests bear new ids in the table; a day without
    // such a task fails with a message that names the day.
    static SevenDaysData FirstOf(int day, CommonTaskType kind)
    {
        for (const SevenDaysData& task : Weekly().TasksOf(day))
            if (task.Kind() == kind)
                return task;
        throw std::runtime_error("the table has changed: day " + std::to_string(day) + " has no such task");
    }
};

}

TEST_F(QelSevenDaysTaskServiceTest, ATaskCountsFromTheFirstDayAndIsTakenOnceFromItsOwnDayOn)
{
    // Two tasks of one kind on different days, so that one count can feed both.
    const SevenDaysData today = FirstOf(1, Task_Match_Amout), tomorrow = FirstOf(2, Task_Match_Amout);
    EXPECT_FALSE(Weekly().SendClaim(today));
    forms.clear();
    Finish(FirstOf(2, Task_Pass_DayLevel));
    EXPECT_FALSE(HasBubble()) << "its day hasn't come";
    // Enough for tomorrow's task and five more, which also fills today's. The progress for
    // tomorrow is kept, but its claim has to wait for the day.
    Do(Task_Match_Amout, tomorrow.Info().TaskCompleteValue + 5);
    EXPECT_TRUE(HasBubble());
    EXPECT_FALSE(Weekly().SendClaim(tomorrow));

    const float gold = Player().GetGold();
    EXPECT_TRUE(Weekly().SendClaim(today));
    EXPECT_FALSE(Weekly().SendClaim(today));
    EXPECT_EQ(Player().GetGold() - gold, 80);
    EXPECT_EQ(Weekly().Score(), 10);
    PlayOn(24);
    EXPECT_TRUE(Weekly().SendClaim(tomorrow));
}

TEST_F(QelSevenDaysTaskServiceTest, ADayIsOneVisitHoweverOftenHeComes)
{
    // Reads the visits from a task of the seventh day, which counts from the first day on. Three
    // hours later it is still the same day; a midnight makes it 2, and coming back at once adds
    // nothing.
    const auto visits = [] { return FirstOf(7, Task_Obtain_DayChein).GetTaskProgress(); };
    EXPECT_EQ(visits(), 1);
    ComeBackAfter(3);
    EXPECT_EQ(visits(), 1);
    PlayOn(24);
    ComeBackAfter(0);
    EXPECT_EQ(visits(), 2);
}

TEST_F(QelSevenDaysTaskServiceTest, DaysBeginAtTheGamesMidnightWhereverThePhoneIs)
{
    // One zone is far ahead of the other, so their local midnights lie many hours apart, yet the
    // same numbers are expected in both.
    for (const char* zone : {"Pacific/Kiritimati", "America/Los_Angeles"}) {
        setenv("TZ", zone, 1);
        ComeBackAfter(8 * 24); // at noon: another week
        const std::int64_t left = Weekly().EndTime() - Qel::QelTimeUtils::CurrentTimeMillis();
        // At noon of the first day half a day and six whole ones are left: 6.5 times 24 is 156
        // hours, give or take 0.1.
        EXPECT_NEAR(double(left) / Days::Hour, 6.5 * 24, 0.1) << zone;
        // From noon this leads to 23:54, still day 1; the 0.2 hours after it lead to 00:06 and day
        // 2.
        PlayOn(11.9);
        EXPECT_EQ(Record().CurrDay, 1) << zone;
        PlayOn(0.2);
        EXPECT_EQ(Record().CurrDay, 2) << zone;
        // 11.9, 0.2 and 11.9 hours make 24, so the next zone starts at noon again.
        PassHours(11.9);
    }
    unsetenv("TZ");
}

TEST_F(QelSevenDaysTaskServiceTest, WhatWasTakenIsOnTheDiskWithItsPointsBeforeAnythingElseHappens)
{
    const SevenDaysData task = Weekly().TasksOf(1).front();
    ASSERT_TRUE(Weekly().SendClaim(task));
    // Pending work has to end before a second helper reads the disk; that helper shares nothing
    // with the settings in memory, so it sees what was really written.
    Engine::Workers::Finish();
    Qel::QelSettingHelper disk;
    ASSERT_TRUE(disk.Load());
    const auto record = disk.GetObject<QelSevenDaysStorageData>(QelSevenDaysTaskService::StorageKey);
    EXPECT_TRUE(record.ClaimListById.Contains(task.Info().Id()));
    EXPECT_EQ(record.TaskProgList.Get(Weekly().Milestones().back().Info().Id()).TaskProgValue, 10);
    // There is an entry for each row of the table, not just for the task that was claimed.
    EXPECT_EQ(record.TaskProgList.Count(), Qel::QelGameEntryBase::DataTable->All<QelSevenDaysTaskInfo>().size());
    EXPECT_EQ(disk.GetObject<QelUserData>(QelPlayerService::mPlayerStorageKey).mGold, Player().GetGold());
}

TEST_F(QelSevenDaysTaskServiceTest, MilestonesPayOneAfterTheOther)
{
    const TaskWeek::Tasks milestones = Weekly().Milestones();
    // The points of the second milestone are past the first as well, so one call pays both and the
    // third stays open. A second call finds nothing new.
    Score(milestones[1].Info().TaskCompleteValue);
    Weekly().SendScoreReward();
    EXPECT_TRUE(milestones[0].IsClaim() && milestones[1].IsClaim());
    EXPECT_FALSE(milestones[2].IsClaim());
    const float gold = Player().GetGold();
    Weekly().SendScoreReward();
    EXPECT_EQ(Player().GetGold(), gold);
}

TEST_F(QelSevenDaysTaskServiceTest, WhatNobodyTookInTwoWeeksIsPaidTogether)
{
    const float gold = Player().GetGold();
    ComeBackAfter(8 * 24);
    EXPECT_EQ(Record().Week, 2);
    // Thirty days hold more than four weeks, but the return takes a single step, from week 2 of
    // the table back to week 1.
    ComeBackAfter(30 * 24);
    EXPECT_EQ(Record().Week, 1) << "one after the other, however long he was away";
    EXPECT_TRUE(QelRedPointService::Instance().GetRedPointState(RedPointType::SevenDaysTaskService_RedPoint));
    // One call pays for both weeks that are over, and the next pays nothing.
    Weekly().SendScoreReward();
    EXPECT_EQ(Player().GetGold() - gold, 160) << "for the visit with which each of them began";
    Weekly().SendScoreReward();
    EXPECT_EQ(Player().GetGold() - gold, 160);
}

TEST_F(QelSevenDaysTaskServiceTest, WhoeverComesFromCheckInsFindsTheGrandPrizeThatFollows)
{
    const SevenDaysData grandPrize = Weekly().Milestones().back();
    const QelSevenDaysTaskInfo& row = grandPrize.Info();
    const std::vector<int>& special = row.SpecialRewards;
    ASSERT_EQ(special.size(), 3u);
    struct Case
    {
        int checkInWeeks, prize, won;
    };
    // The number of check-in weeks picks the prize: none gives the first special one, one gives
    // the second with one marked as won, and from two on it is the ordinary one. Nine weeks mark
    // no more than the three special prizes there are.
    for (const Case& c : {Case{0, special[0], 0}, Case{1, special[1], 1}, Case{2, row.Rewards, 0},
                          Case{3, row.Rewards, 3}, Case{9, row.Rewards, 3}}) {
        QelSevenDaysStorageData week;
        WeeklyPrizes::SetFirst(week, c.checkInWeeks);
        EXPECT_EQ(week.GrandPrizeId, c.prize) << c.checkInWeeks;
        EXPECT_EQ(week.ClaimListBySpecialRewardsId.Count(), c.won) << c.checkInWeeks;
    }
}

TEST_F(QelSevenDaysTaskServiceTest, AGrandPrizeThatWasWonElsewhereMakesRoomForTheNext)
{
    const SevenDaysData grandPrize = Weekly().Milestones().back();
    const int attic = grandPrize.RewardId();
    // Once he owns the icon, the prize on offer must be another one, although no milestone was
    // reached.
    QelElementDevelopService::Instance().SendGainGameIcon(Attic); // at the wheel
    Kit::Frame::Run(0.01f);
    EXPECT_NE(grandPrize.RewardId(), attic);

    Score(grandPrize.Info().TaskCompleteValue);
    // The week ends with its grand prize earned but unpaid. What it holds is therefore settled at
    // the payment, when he owns both icons, and not when the points came in.
    ComeBackAfter(8 * 24);                                        // it waits to be paid,
    QelElementDevelopService::Instance().SendGainGameIcon(Stage); // and he wins that one, too
    const float gold = Player().GetGold();
    Weekly().SendScoreReward();
    EXPECT_GE(Player().GetGold() - gold, 2500) << "the usual prize is worth more than what is left of a special one";
    EXPECT_TRUE(Owns(Attic) && Owns(Stage));
}

TEST_F(QelSevenDaysTaskServiceTest, ABrokenRunBeginsAnewUnlessItWasLongEnough)
{
    QelSevenDaysStorageData week;
    // Two runs from 0, with goals of 2 and 3. A count of 2 completes the first and brings the
    // second to 2. The break leaves the completed one at 2 and sets the other to 0, so one more
    // makes them 3 and 1.
    week.TaskProgList[1] = {1, int(Task_ContinuousSuccess), 0, 2, false, false};
    week.TaskProgList[2] = {2, int(Task_ContinuousSuccess), 0, 3, false, false};
    TaskWeek::Count(week, {Task_ContinuousSuccess, 2, false});
    TaskWeek::Count(week, {Task_ContinuousSuccess, 0, true});
    TaskWeek::Count(week, {Task_ContinuousSuccess, 1, false});
    EXPECT_TRUE(week.TaskProgList[1].isComp);
    EXPECT_EQ(week.TaskProgList[1].TaskProgValue, 3);
    EXPECT_EQ(week.TaskProgList[2].TaskProgValue, 1);
}

TEST_F(QelSevenDaysTaskServiceTest, ATaskThatAsksForNothingIsFull)
{
    // A default row has a goal of 0, where progress divided by goal would have no value; the share
    // has to be 1.
    const QelSevenDaysTaskInfo nothing;
    EXPECT_EQ(SevenDaysData(nothing, Record()).GetProg(), 1);
}

TEST_F(QelSevenDaysTaskServiceTest, AWeekThatANewTableLacksGivesWayToTheFirst)
{
    QelSevenDaysStorageData week = Record();
    week.Week = 99;
    // The record is stored before he comes back, since OnInit reads it from the settings.
    Qel::QelGameEntryBase::Setting->SetObject(QelSevenDaysTaskService::StorageKey, week);
    ComeBackAfter(1);
    EXPECT_FALSE(Weekly().TasksOf(1).empty());
}

TEST_F(QelSevenDaysTaskServiceTest, ItRestsWhileACheckInRuns)
{
    // Receiving a check-in starts that activity and stops the week, so the progress that follows
    // must not fill the task.
    QelCheckInService::Instance().Receive();
    const SevenDaysData task = FirstOf(1, Task_Match_Amout);
    Finish(task);
    EXPECT_FALSE(Weekly().IsRunning() || task.IsSatisfyClaim());
}
