/*
 * Keeps the arithmetic of a task week on the player's record. Roll compares the record with
 * today's midnight: it begins the first week, moves the day on, or sets aside what was earned and
 * begins the next week. Roll and Begin pass the record through Fit, so that counting finds an
 * entry for every row of the table.
 */
#include "game/Modules/UI/SevenDaysTask/Service/TaskWeek.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelSevenDaysStorageData.h"
#include "game/Modules/UI/SevenDaysTask/Service/WeeklyPrizes.h"
#include "kit/Tables.h"

#include <limits>

namespace Lumara {

namespace {

const std::vector<QelSevenDaysTaskInfo>& Rows()
{
    return Qel::QelGameEntryBase::DataTable->All<QelSevenDaysTaskInfo>();
}

int WeeksInTable()
{
    // Starts at 1, so that Begin's modulo has no zero to divide by when the table is empty.
    int weeks = 1;
    for (const QelSevenDaysTaskInfo& row : Rows())
        weeks = std::max(weeks, row.Week);
    return weeks;
}

}

TaskWeek::Tasks TaskWeek::Of(const Record& week)
{
    Tasks tasks;
    for (const QelSevenDaysTaskInfo& row : Rows()) {
        const SevenDaysData task(row, week);
        if (task.IsMilestone() || row.Week == week.Week)
            tasks.push_back(task);
    }
    return tasks;
}

// --- Days and weeks

bool TaskWeek::Roll(Record& week)
{
    const std::int64_t today = Days::Midnight();
    if (week.Week == 0) {
        week.AddWeek = QelCheckInService::Instance().CheckInData().Week;
        Begin(week, today);
        WeeklyPrizes::SetFirst(week, week.AddWeek);
        return true;
    }
    Fit(week);
    // Counted from the first midnight: the start gives 1, six days later 7, and seven days later
    // 8, which ends the week. Before :: the name Days means the one from Data/Days.h; alone it is
    // the 7 of this class.
    const std::int64_t day = (today - week.ActivityStartTime) / Days::Day + 1;
    if (day > Days) {
        SetAside(week);
        ++week.AddWeek;
        Begin(week, today);
        return true;
    }
    // A clock that was set back doesn't take days away.
    if (day <= week.CurrDay)
        return false;
    week.CurrDay = int(day);
    week.DayReceiveTime = today;
    return true;
}

void TaskWeek::Begin(Record& week, std::int64_t today)
{
    constexpr std::int64_t LastSecond = 1000;
    week.ActivityStartTime = week.DayReceiveTime = today;
    week.ActivityEndTimer = today + Days::Week - LastSecond;
    week.ActivityLastTime = Qel::QelTimeUtils::CurrentTimeMillis();
    // With four weeks in the table 0 becomes 1, 1 becomes 2, and 4 becomes 1 again.
    week.Week = week.Week % WeeksInTable() + 1;
    week.CurrDay = 1;
    week.ClaimListById.Clear();
    week.GrandPrizeId = WeeklyPrizes::Next(week);
    week.TaskProgList.Clear();
    Fit(week);
}

// What was done is the player's, whether or not he took it in time. Only its points are lost with the week.
void TaskWeek::SetAside(Record& week)
{
    // Opens the days the player didn't see, so a day 6 task finished ahead on day 4 is owed as
    // well.
    week.CurrDay = Days;
    for (const SevenDaysData& task : Of(week)) {
        if (!task.IsDue())
            continue;
        week.ReissueReward.Add(task.RewardId());
        Take(week, task);
    }
}

// To the table, which may be another one since the last start.
void TaskWeek::Fit(Record& week)
{
    if (week.Week > WeeksInTable())
        week.Week = 1;
    decltype(week.TaskProgList) tasks;
    for (const QelSevenDaysTaskInfo& row : Rows()) {
        QelTaskStorageData& record = tasks[row.Id()] = week.TaskProgList.Get(row.Id());
        record.TaskId = row.Id();
        record.TaskType = row.TaskInfoId;
        record.TaskProgTager = row.TaskCompleteValue;
        // A finished task stays finished when the table raises its target, and a progress of 5 is
        // enough once the target drops to 5.
        record.isComp |= record.TaskProgValue >= record.TaskProgTager;
    }
    week.TaskProgList = std::move(tasks);
}

// --- Counting

std::vector<int> TaskWeek::Count(Record& week, const TaskProgData& report)
{
    std::vector<int> done;
    for (auto& [id, task] : week.TaskProgList) {
        if (task.TaskType != int(report.TaskType))
            continue;
        // A reset starts unfinished tasks again and leaves finished ones alone; AddCount isn't
        // read then.
        if (report.ProgressReset) {
            task.TaskProgValue = task.isComp ? task.TaskProgValue : 0;
            continue;
        }
        const std::int64_t value = std::int64_t(task.TaskProgValue) + report.AddCount;
        task.TaskProgValue = int(std::min<std::int64_t>(value, std::numeric_limits<int>::max()));
        if (task.isComp || task.TaskProgValue < task.TaskProgTager)
            continue;
        task.isComp = true;
        done.push_back(id);
    }
    return done;
}

// --- Paying

void TaskWeek::Take(Record& week, const SevenDaysData& task)
{
    week.ClaimListById.Add(task.Info().Id());
    // The usual grand prize can come week after week, so the list is searched first and holds it
    // once.
    if (task.IsGrandPrize() && !week.ClaimListBySpecialRewardsId.Contains(week.GrandPrizeId))
        week.ClaimListBySpecialRewardsId.Add(week.GrandPrizeId);
}

int TaskWeek::TakeScore(QelRewardDataList& rewards)
{
    int score = 0;
    std::erase_if(rewards, [&score](const QelRewardData& reward) {
        const bool isScore = WeeklyPrizes::IsScore(reward);
        score += isScore ? reward.count : 0;
        return isScore;
    });
    return score;
}

}
