/*
 * Shows the tasks of the week day by day and times what follows a claim. OnInit finds the children
 * and wires the events once; each opening then paints the week through ShowWeek and schedules
 * PayNext. A claim goes to the service first, then its rewards fly, and PayNext runs when the
 * longest flight is over. PayNext lets the score bar celebrate a milestone and asks the service to
 * pay it afterwards. These waits share mNext, so a new claim can push a pending step back. Change
 * events lead back to ShowTasks, which reads the list from the service afresh.
 */
#include "game/Modules/UI/SevenDaysTask/View/QelSevenDaysTaskForm.h"

#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "framework/UI/QelScrollList.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Common/View/Countdown.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"
#include "game/Modules/UI/SevenDaysTask/Service/WeeklyPrizes.h"
#include "game/Modules/UI/SevenDaysTask/View/QelSevenDaysTaskCell.h"
#include "game/Modules/UI/SevenDaysTask/View/QelSevenDaysTaskSelectBtn.h"
#include "game/Modules/UI/SevenDaysTask/View/WeekScoreBar.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelSevenDaysTaskForm> sRegistered("QelSevenDaysTaskForm");

namespace {

QelSevenDaysTaskService& Weekly()
{
    return QelSevenDaysTaskService::Instance();
}

// What can be taken comes first, what was taken last.
int Rank(const SevenDaysData& task)
{
    // IsClaim is asked first, so a task that is both satisfied and taken gets 2 and not 0.
    return task.IsClaim() ? 2 : task.IsSatisfyClaim() ? 0 : 1;
}

}

void QelSevenDaysTaskForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    for (std::size_t i = 0; i < mDays.size(); ++i) {
        // The children are numbered from 0 and the days from 1: DaySeleBtn0 is the tab of day 1.
        mDays[i] = Child<QelSevenDaysTaskSelectBtn>("Content/BtnSeleBox/DaySeleBtn" + std::to_string(i));
        mDays[i]->SetData(int(i) + 1, {this, &QelSevenDaysTaskForm::OnClick_Scelect});
    }
    mList = Child<Qel::QelScrollList>("Content/Page/ScrollView");
    mList->FillWith(this, &QelSevenDaysTaskForm::ShowTask);
    mScoreBar = Child<WeekScoreBar>("Content/SorceBox");
    mTimesTF = Child<Countdown>("Content/Head/Clock/mTimesTF");
    mWinner = Child("Winner");
    mWinnerFigure = Child<Engine::Skeleton>("Winner/Keeper");
    mCommonTopCurrency = Child<QelCommonTopCurrency>("CommonTopCurrency");
    mCommonTopCurrency->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);
    ClosesWith("mBtn_Close");
    Listen(WeeklyTasksChanged, &QelSevenDaysTaskForm::OnChanged);
    Listen(WeeklyTaskAdvanced, &QelSevenDaysTaskForm::ShowTasks); // gold that is taken may count for another one
}

void QelSevenDaysTaskForm::OnOpen(const Engine::Value& userData)
{
    constexpr float Arrival = 0.5f;
    UGuiForm::OnOpen(userData);
    if (UIExtension::HasUIForm(UIFormId::SevenDaysTaskBubbleForm)) // it has led here
        UIExtension::CloseUIForm(UIFormId::SevenDaysTaskBubbleForm);
    // If the form was closed while the keeper was showing, the overlay may still be active from
    // then.
    mWinner->SetActive(false);
    ShowWeek();
    mNext = Delay(Arrival, &QelSevenDaysTaskForm::PayNext);
}

// --- What there is

void QelSevenDaysTaskForm::ShowWeek()
{
    // When the time runs out, UpdataTimes has to come first: ShowWeek then reads the new end time
    // and day from the service, and starts the clock again with this same callback.
    mTimesTF->Run(Weekly().EndTime(),
                  {Opening(),
                   [this] {
                       Weekly().UpdataTimes();
                       ShowWeek();
                       PayNext();
                   }},
                  TimeStyle::Short);
    mScoreBar->ShowView(GetNode()->Name());
    // No tab has the number 0, so the call below can't return early as a repeated choice, even if
    // the day is the one shown before. It also keeps the click sound for real taps.
    CurrDay = 0;
    OnClick_Scelect(Weekly().SevenDaysStorageData().CurrDay);
}

void QelSevenDaysTaskForm::OnClick_Scelect(int day)
{
    constexpr float Between = 0.07f;
    if (day == CurrDay)
        return;
    if (CurrDay > 0)
        SoundExtension::PlayClick();
    CurrDay = day;
    ShowTasks();
    mList->BackTop();
    float delay = 0;
    // The cells exist only after ShowTasks has filled the list. They arrive one after another: at
    // 0, 0.07, 0.14 seconds and so on.
    for (Qel::UICell* cell : mList->ListCells()) {
        static_cast<QelSevenDaysTaskCell*>(cell)->Arrive(delay);
        delay += Between;
    }
}

void QelSevenDaysTaskForm::ShowTasks()
{
    for (QelSevenDaysTaskSelectBtn* day : mDays)
        day->Refresh(CurrDay);
    mDataList = Weekly().TasksOf(CurrDay);
    // Ranks of 2, 1, 0, 1 become 0, 1, 1, 2. The sort is stable, so tasks of equal rank keep the
    // service's order and don't swap places on a refresh.
    std::ranges::stable_sort(mDataList, {}, Rank);
    // ShowTask looks up mDataList by index without a check, so the list must be complete before
    // the count is set.
    mList->SetChildCount(int(mDataList.size()));
    mList->RefreshViewItem();
}

void QelSevenDaysTaskForm::ShowTask(int index, QelSevenDaysTaskCell& cell)
{
    cell.SetData(mDataList[std::size_t(index)], GetNode()->Name(), {this, &QelSevenDaysTaskForm::OnClaim});
}

void QelSevenDaysTaskForm::OnChanged(bool isGrandPrize)
{
    ShowTasks();
    mScoreBar->ShowView(GetNode()->Name());
    if (isGrandPrize)
        ShowGrandPrize();
}

// --- What is taken

void QelSevenDaysTaskForm::OnClaim(const SevenDaysData& task, const RewardRow& places)
{
    // Copied before the claim is sent, because a refresh of the cells may replace the task behind
    // the reference.
    const QelRewardDataList rewards = task.GetRewardsData();
    if (!Weekly().SendClaim(task))
        return;
    SoundExtension::PlaySound(SoundId::TaskClaimed);
    float seconds = 0;
    // The shorter list decides: three rewards with two places give two flights.
    for (std::size_t i = 0; i < std::min(rewards.size(), places.Places().size()); ++i) {
        const Engine::Vec2 from = places.Places()[i]->Icon()->GetNode()->Position();
        const QelPropInfo* prop = rewards[i].PropInfo();
        // Points fly to the score bar, other props to the currency bar. A reward without a prop
        // row doesn't fly and adds no wait.
        const float flight = WeeklyPrizes::IsScore(rewards[i]) ? mScoreBar->Collect(from)
                             : prop ? mCommonTopCurrency->Collect(PropEnumType(prop->PropEnum), from)
                                    : 0;
        seconds = std::max(seconds, flight);
    }
    // The pending step may be an earlier PayNext or the payout that it scheduled. Either is
    // dropped, and PayNext looks for a due milestone again once the new flights have ended.
    mNext.Cancel();
    mNext = Delay(seconds, &QelSevenDaysTaskForm::PayNext);
}

void QelSevenDaysTaskForm::PayNext()
{
    // Without a milestone to celebrate the wait is 0, and the service is asked all the same.
    mNext = Delay(mScoreBar->Celebrate(), [] { Weekly().SendScoreReward(); });
}

// It is his already; the keeper only brings it.
void QelSevenDaysTaskForm::ShowGrandPrize()
{
    constexpr float Way = 0.4f, Large = 1.7f;
    Engine::Node* keeper = mWinnerFigure->GetNode();
    mWinner->SetActive(true);
    // The figure starts where the small keeper stands on the bar, then moves to the origin of its
    // parent while it grows from 1 to 1.7.
    keeper->SetPosition(mScoreBar->Keeper()->Position());
    keeper->SetScale(1);
    Play(LocalMoveTo(keeper, {}, Way)).SetEase(Engine::Ease::OutBack);
    Play(ScaleTo(keeper, Large, Way)).SetEase(Engine::Ease::OutBack);
    const auto onShown = [this, prize = Weekly().Milestones().back().GetRewardsData()] { // the week may turn meanwhile
        mWinner->SetActive(false);
        Rewards::Show(prize, {});
    };
    mWinnerFigure->SetAnimation(0, "Show", false, {Opening(), onShown});
}

}
