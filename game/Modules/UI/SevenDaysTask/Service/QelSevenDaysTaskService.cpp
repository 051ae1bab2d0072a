/*
 * Runs the weekly tasks: it moves the stored record on at midnight or a new level, counts reported
 * progress into it and pays what is claimed. TaskWeek and WeeklyPrizes work out the record, while
 * this class adds rewards, statistics, the bubble, the red point and news for the views. Points
 * won by a claim come back as a TaskAdvanced report, so milestones advance by the same counting as
 * tasks.
 */
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelBubbleData.h"
#include "game/Modules/UI/SevenDaysTask/Service/WeeklyPrizes.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

using Week = QelSevenDaysStorageData;

const RegisteredFeature sFeature({.form = UIFormId::SevenDaysTaskForm,
                                  .isDue = [] { return QelSevenDaysTaskService::Instance().IsRunning(); },
                                  .start = [] { QelSevenDaysTaskService::Instance().OnInit(); }});

std::string KindOf(const SevenDaysData& task)
{
    return std::to_string(task.Info().TaskInfoId);
}

// Statistics want to know which tasks the player could have begun.
void TellOpened(Week& week)
{
    for (const SevenDaysData& task : TaskWeek::Of(week)) {
        bool& isCounted = week.TaskProgList[task.Info().Id()].IsCounted;
        // The exchange stands last, so a locked task stays unmarked and is sent once its day has
        // come. Fit carries the mark along and Begin clears it, so a task is sent once in a week.
        if (task.IsMilestone() || !task.IsUnlock() || std::exchange(isCounted, true))
            continue;
        QelAnalyticsService::Instance().SendTaskUnlock(KindOf(task), week.AddWeek, task.Info().Day,
                                                       Qel::QelTimeUtils::CurrentTimeMillis());
    }
}

}

void QelSevenDaysTaskService::InitData()
{
    TaskAdvanced.Add({this, &QelSevenDaysTaskService::AddSeveTaskProgress});
    QelCheckInService::Instance(); // hears of midnight first, and then knows whether a new week begins
    MidnightPassed.Add({this, &QelSevenDaysTaskService::UpdataTimes});
    PropChanged.Add({this, [this](PropEnumType kind) {
                         if (kind == PropEnumType::Level) // it may have opened the first week
                             UpdataTimes();
                     }});
    FamilyChanged.Add({this, [this](QelElementDevelopData*) { OnFamily(); }});
    // Comes last, since a new day pushes TaskAdvanced from here and the listener above has to
    // count that visit.
    UpdataTimes();
}

// --- What there is

bool QelSevenDaysTaskService::IsRunning() const
{
    return QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::SevenDaysTaskForm) &&
           QelCheckInService::Instance().IsNewWeek();
}

TaskWeek::Tasks QelSevenDaysTaskService::TasksOf(int day) const
{
    TaskWeek::Tasks tasks = TaskWeek::Of(*mWeek);
    // An exact match: Milestones() asks for -1, so milestone rows need precisely that Day to be
    // found, though IsMilestone takes whatever lies below 1.
    std::erase_if(tasks, [day](const SevenDaysData& task) { return task.Info().Day != day; });
    return tasks;
}

int QelSevenDaysTaskService::Score() const
{
    const TaskWeek::Tasks milestones = Milestones();
    return milestones.empty() ? 0 : milestones.back().GetTaskProgress();
}

int QelSevenDaysTaskService::ShowRedPointCount() const
{
    // All owed rewards count as one, because PayReissue hands them over in one go: three owed and
    // two due tasks make 3.
    return int(mWeek->ReissueReward.Count() > 0) +
           int(std::ranges::count_if(TaskWeek::Of(*mWeek), &SevenDaysData::IsDue));
}

bool QelSevenDaysTaskService::IsRestForTomorrow() const
{
    return mWeek->CurrDay < TaskWeek::Days && std::ranges::none_of(TaskWeek::Of(*mWeek), [](const SevenDaysData& task) {
               return !task.IsMilestone() && task.IsUnlock() && !task.IsClaim();
           });
}

void QelSevenDaysTaskService::Tell(bool isGrandPrize)
{
    QelRedPointService::Instance().SetRedPointCount(RedPointType::SevenDaysTaskService_RedPoint,
                                                    IsRunning() && ShowRedPointCount() > 0);
    WeeklyTasksChanged.Push(this, isGrandPrize);
}

// --- Days and weeks

void QelSevenDaysTaskService::UpdataTimes()
{
    if (!IsRunning())
        return;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    bool isNewDay = false;
    // Roll goes first: a week that begins clears the marks and sets the prize, and the other two
    // work on the week and day it leaves behind.
    mWeek.Change([&isNewDay](Week& week) {
        isNewDay = TaskWeek::Roll(week);
        week.GrandPrizeId = WeeklyPrizes::GrandPrize(week);
        TellOpened(week);
    });
    if (isNewDay) // at once: the visit is written down together with its day
        TaskAdvanced.PushNow(this, {CommonTaskType::Task_Obtain_DayChein, 1, false});
    Tell(false);
}

// The player may have won the grand prize's family elsewhere.
void QelSevenDaysTaskService::OnFamily()
{
    const int prize = WeeklyPrizes::GrandPrize(*mWeek);
    if (mWeek->Week == 0 || prize == mWeek->GrandPrizeId)
        return;
    mWeek.Change([prize](Week& week) { week.GrandPrizeId = prize; });
    Tell(false);
}

// --- Counting

void QelSevenDaysTaskService::AddSeveTaskProgress(const TaskProgData& report)
{
    if (mWeek->Week == 0 || !IsRunning())
        return;
    std::vector<int> done;
    mWeek.Change([&](Week& week) { done = TaskWeek::Count(week, report); });
    // Count also advances rows of other weeks, since the record holds the whole table. Of lists
    // just this week's tasks and the milestones, so finished ids from elsewhere open no bubble.
    // When nothing is finished, no list is built.
    for (const SevenDaysData& task : done.empty() ? TaskWeek::Tasks() : TaskWeek::Of(*mWeek)) {
        if (std::ranges::find(done, task.Info().Id()) != done.end() && !task.IsMilestone())
            OnDone(task, report.AddCount);
    }
    WeeklyTaskAdvanced.Push(this, report.TaskType);
    if (!done.empty())
        Tell(false);
}

void QelSevenDaysTaskService::OnDone(const SevenDaysData& task, int lastStep)
{
    constexpr int InTime = 1, TooEarly = 2; // for its day
    if (task.IsUnlock() && !UIExtension::HasUIForm(UIFormId::SevenDaysTaskForm) &&
        !UIExtension::HasUIForm(UIFormId::SevenDaysTaskBubbleForm)) // one at a time
        UIExtension::OpenUIForm(UIFormId::SevenDaysTaskBubbleForm, QelBubbleData{task, lastStep});
    QelAnalyticsService::Instance().SendTaskComplete(KindOf(task), mWeek->AddWeek, task.Info().Day,
                                                     task.IsUnlock() ? InTime : TooEarly);
}

// --- Paying

bool QelSevenDaysTaskService::SendClaim(const SevenDaysData& task)
{
    // The task reads the live record, so a view that holds an old one can't have it paid twice:
    // after Take it is no longer due.
    if (!IsRunning() || !task.IsDue())
        return false;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    QelRewardDataList rewards = task.GetRewardsData();
    // The claim must be on record before Rewards::Add. Should adding the grand prize's family
    // raise FamilyChanged, OnFamily then finds the milestone claimed and keeps GrandPrizeId;
    // without the claim it would move on to another prize.
    mWeek.Change([&task](Week& week) { TaskWeek::Take(week, task); });
    // Points are no goods: of 50 coins and 20 points, the 20 go to the milestones through
    // AddSeveTaskProgress and the coins alone reach Rewards::Add.
    const int score = TaskWeek::TakeScore(rewards);
    if (score > 0) // at once: it is written down together with the claim
        TaskAdvanced.PushNow(this, {CommonTaskType::Task_SevenDaysTaskScore_Amout, score, false});
    Rewards::Add(rewards, UIFormId::SevenDaysTaskForm);
    if (task.IsMilestone())
        QelAnalyticsService::Instance().SendTaskMilestone(mWeek->AddWeek, task.Info().Id());
    else
        QelAnalyticsService::Instance().SendTaskClaim(KindOf(task), mWeek->AddWeek, task.Info().Day);
    Tell(task.IsGrandPrize());
    return true;
}

void QelSevenDaysTaskService::SendScoreReward()
{
    if (mWeek->ReissueReward.Count() > 0)
        return PayReissue();
    const TaskWeek::Tasks milestones = Milestones();
    const auto next = std::ranges::find_if(milestones, &SevenDaysData::IsDue);
    if (next == milestones.end())
        return;
    // Fetched apart from SendClaim, which strips the points from a list of its own. With three
    // plain milestones due they are shown one after another; the grand prize ends the chain.
    const QelRewardDataList rewards = next->GetRewardsData();
    if (SendClaim(*next) && !next->IsGrandPrize()) // that one has a show of its own
        Rewards::Show(rewards, {}, {this, &QelSevenDaysTaskService::SendScoreReward});
}

// Doesn't ask IsRunning, so what an earlier week owes can be paid while a check-in has its turn.
void QelSevenDaysTaskService::PayReissue()
{
    QelRewardDataList rewards;
    // WorthGiving is asked now and not when the week was set aside, since the player may have won
    // the family in between.
    for (const int id : mWeek->ReissueReward)
        rewards = QelCommonService::MergeRewardRun(rewards, Rewards::Of(WeeklyPrizes::WorthGiving(id)));
    TaskWeek::TakeScore(rewards); // its week is over
    {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        mWeek.Change([](Week& week) { week.ReissueReward.Clear(); });
        Rewards::Add(rewards, UIFormId::SevenDaysTaskForm);
    }
    Tell(false);
    Rewards::Show(rewards, UIFormId::SevenDaysTaskForm, {this, &QelSevenDaysTaskService::SendScoreReward});
}

}
