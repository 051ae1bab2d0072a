/*
 * Plays a year of weeks at random and compares what the player got with a second reckoning. Note
 * copies from the record which tasks were finished and which were taken; Due later works out from
 * those notes and the table what all of it was worth. The notes have to be brought up to date
 * before a week can turn, since the record then moves on to the next. At the end gold and diamonds
 * must match exactly, and no week may be missing.
 */
#include "engine/base/Random.h"
#include "framework/Util/QelMath.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/SevenDaysTask/Service/WeeklyPrizes.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/SevenDaysTask/PlayedWeek.h"

#include <map>

using namespace Lumara;

namespace {

// Somebody who plays as people do, and an accountant who knows only the table and what he has done.
class WeeklyTaskYearTest : public PlayedWeek
{
protected:
    Kit::Tables& Tables() const override { return GameTables::OfDesigners(); }

    void PlayTasks()
    {
        for (const SevenDaysData& task : TaskWeek::Of(Record())) {
            // He works at most one day ahead, leaves visits to the calendar and skips about one
            // task in three, so that weeks end with some tasks undone.
            if (task.IsMilestone() || task.Info().Day > Record().CurrDay + 1 || task.IsSatisfyClaim() ||
                task.Kind() == CommonTaskType::Task_Obtain_DayChein || Qel::QelMath::RandomRange(3) == 0)
                continue;
            // Adds the whole goal whatever is there already, so tasks also get more than they ask
            // for.
            QelTaskService::Instance().AddTaskProgress(task.Kind(), task.Info().TaskCompleteValue);
        }
        Kit::Frame::Run(0.01f);
        Note();
    }
    void TakeAll()
    {
        // Milestones are asked for on both sides of the claims: first for what is still due, then
        // for those that the new points have reached.
        Weekly().SendScoreReward();
        for (const SevenDaysData& task : TaskWeek::Of(Record()))
            if (!task.IsMilestone() && Qel::QelMath::RandomRange(5) > 0)
                Weekly().SendClaim(task);
        Weekly().SendScoreReward();
        Kit::Frame::Run(0.01f); // what was paid counts for tasks, too
        Note();
    }
    void Note()
    {
        // AddWeek tells one played week from the next, even when the table's own week numbers come
        // round again.
        if (mWeeks.empty() || mWeeks.back().number != Record().AddWeek)
            mWeeks.push_back({Record().AddWeek, Record().Week, {}});
        for (const SevenDaysData& task : TaskWeek::Of(Record()))
            if (!task.IsMilestone() && task.IsSatisfyClaim())
                mWeeks.back().done[&task.Info()] = task.IsClaim();
    }

    struct Week
    {
        int number, ofTable;
        std::map<const QelSevenDaysTaskInfo*, bool> done; // and whether he took it in time
    };
    struct Sum
    {
        int gold = 0, diamonds = 0;
        int Add(int rewardId) // answers its points
        {
            int score = 0;
            for (const QelRewardData& reward : Rewards::Of(rewardId)) {
                gold += reward.pid == 20005 ? reward.count : 0;
                diamonds += reward.pid == 20006 ? reward.count : 0;
                score += reward.pid == 20019 ? reward.count : 0;
            }
            return score;
        }
    };
    // Goes through the weeks in the order they were played, as the special grand prizes are given
    // in that order, each of them once.
    Sum Due() const
    {
        Sum due;
        std::vector<int> grandPrizes = Weekly().Milestones().back().Info().SpecialRewards;
        for (const Week& week : mWeeks) {
            int score = 0;
            for (const auto& [task, isTaken] : week.done) {
                const int points = due.Add(task->Rewards);
                // Every finished task pays its goods, but its points count only if it was taken in
                // time. With 10 points taken and 10 left lying, the week stands at 10 for its
                // milestones.
                score += isTaken ? points : 0;
            }
            for (const SevenDaysData& milestone : Weekly().Milestones()) {
                if (score < milestone.Info().TaskCompleteValue)
                    continue;
                const bool isSpecial = milestone.IsGrandPrize() && !grandPrizes.empty();
                // A grand prize uses up the front of the list; when the list is empty, the
                // ordinary reward of the row takes its place.
                due.Add(isSpecial ? grandPrizes.front() : milestone.Info().Rewards);
                if (isSpecial)
                    grandPrizes.erase(grandPrizes.begin());
            }
        }
        return due;
    }

    std::vector<Week> mWeeks;
};

}

TEST_F(WeeklyTaskYearTest, EverythingEarnedIsPaidOnce)
{
    const Qel::QelSettingHelper::Step spareTheDisk(*Qel::QelGameEntryBase::Setting);
    // The same seed gives the same year in each run, so a failure can be repeated.
    Engine::SeedRandom(7);
    const float gold = Player().GetGold();
    const int diamonds = Player().GetProp(PropEnumType::Diamond);
    Note();
    for (int day = 0; day < 365; ++day) {
        setenv("TZ", day % 2 ? "Pacific/Kiritimati" : "America/Los_Angeles", 1); // the player travels
        const int mood = Qel::QelMath::RandomRange(10);
        if (mood == 0) { // days are left out, now and then more than a week
            ComeBackAfter(24 * Qel::QelMath::RandomRange(12));
        } else if (mood == 1) { // midnight in the middle of the game
            PlayTasks();
            // 12.5 and 11.5 hours make a day, with midnight inside the first stretch if it began
            // at noon. The second round of tasks falls on the new day.
            PlayOn(12.5);
            Note();
            PlayTasks();
            PlayOn(11.5);
        } else { // two visits
            PlayTasks();
            ComeBackAfter(3);
            Note();
            PlayTasks();
            // On half of all days he takes his rewards; otherwise they lie until a later day or
            // the end of the week.
            if (mood > 4)
                TakeAll();
            ComeBackAfter(21);
        }
        Note();
    }
    unsetenv("TZ");
    // More than a week away closes the last one, so that all it still owes is paid. The week that
    // begins now isn't noted, as nothing in it is taken.
    ComeBackAfter(8 * 24);
    Weekly().SendScoreReward();
    Kit::Frame::Run(0.01f);

    const Sum due = Due();
    EXPECT_EQ(Player().GetGold() - gold, due.gold);
    EXPECT_EQ(Player().GetProp(PropEnumType::Diamond) - diamonds, due.diamonds);
    EXPECT_GT(mWeeks.size(), 40u);
    for (std::size_t i = 1; i < mWeeks.size(); ++i) {
        // However long he was away, the numbers go up by one, and two weeks in a row don't come
        // from the same week of the table.
        EXPECT_EQ(mWeeks[i].number, mWeeks[i - 1].number + 1);
        EXPECT_NE(mWeeks[i].ofTable, mWeeks[i - 1].ofTable);
    }
    for (const auto& family : Qel::QelGameEntryBase::DataTable->All<QelElementDevelopSeriesInfo>())
        EXPECT_TRUE(family.UnlockId > 0 || QelElementDevelopService::Instance().GetGameIconStorageData(family.Id()))
            << "nobody has to be lucky, or pay, to win " << family.Id();
}
