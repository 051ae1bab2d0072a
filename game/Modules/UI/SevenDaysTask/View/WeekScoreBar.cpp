/*
 * Draws the points of the week, their milestones and a hint, reading the service anew each time.
 * ShowView repaints milestones and hint at once, but leaves score and fill alone while mArriving
 * counts flights. Collect raises that count, and its timer lowers it again and moves the bar when
 * the points land. Celebrate only animates a prize and answers how long that takes; paying it out
 * is left to the caller.
 */
#include "game/Modules/UI/SevenDaysTask/View/WeekScoreBar.h"

#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "engine/time/Timer.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Common/View/StageFill.h"
#include "game/Modules/UI/Ranking/View/QelRankingBubble.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<WeekScoreBar> sRegistered("WeekScoreBar");

namespace {

// Four stops for the cells and a full bar for the grand prize.
constexpr std::array<float, 5> Stops = {0.23f, 0.42f, 0.61f, 0.8f, 1}; // of the milestones, on the bar
constexpr float FillTime = 0.3f;

// Const, because the bar only reads the week.
const QelSevenDaysTaskService& Weekly()
{
    return QelSevenDaysTaskService::Instance();
}

}

void WeekScoreBar::OnCreated()
{
    for (std::size_t i = 0; i < mMilestones.size(); ++i) {
        const std::string cell = "Track/Cell" + std::to_string(i);
        mMilestones[i] = {Child(cell), Child(cell + "/CheckImage"), Child(cell + "/E_UI_Task_2"),
                          Child<Engine::Text>(cell + "/Score"), Child<QelCommonPropAndAmount>(cell + "/Prize")};
    }
    mFill = Child<Engine::Image>("Track/Fill");
    mScore = Child<Engine::Text>("Track/Score_Curr");
    mStar = FlightTarget(Child("Track/mImg_Icon"));
    mKeeper = Child<Engine::Skeleton>("GrandPrizeBtn/Keeper");
    mLastScore = Child<Engine::Text>("GrandPrizeBtn/Score4");
    mTip = Child<Qel::QelUILocalization>("Tip/Text");
    mBubble = Child<QelRankingBubble>("Bubble");
    OnClick("GrandPrizeBtn", &WeekScoreBar::OnClick_GrandPrize);
}

// Or the sparks would fly again when the week is opened the next time.
void WeekScoreBar::OnDisabled()
{
    for (const Milestone& milestone : mMilestones)
        milestone.sparks->SetActive(false);
}

const Engine::Node* WeekScoreBar::Keeper() const
{
    return mKeeper->GetNode();
}

void WeekScoreBar::ShowView(const std::string& owner)
{
    ShowMilestones(owner);
    ShowTip();
    if (mArriving == 0)
        ShowScore(0);
}

void WeekScoreBar::ShowMilestones(const std::string& owner)
{
    const TaskWeek::Tasks milestones = Weekly().Milestones();
    for (std::size_t i = 0; i < mMilestones.size(); ++i) {
        const Milestone& shown = mMilestones[i];
        // With five milestones all four cells show; with three, only cells 0 and 1 do.
        shown.node->SetActive(i + 1 < milestones.size()); // the last one is the grand prize
        if (i + 1 >= milestones.size())
            continue;
        const QelRewardDataList rewards = milestones[i].GetRewardsData();
        // A cell has room for one prize, so only the first reward is shown, and null stands for
        // none.
        shown.prize->SetRewardObj(rewards.empty() ? nullptr : &rewards.front(), owner);
        shown.score->SetText(std::to_string(milestones[i].Info().TaskCompleteValue));
        shown.check->SetActive(milestones[i].IsClaim());
    }
    if (milestones.empty())
        return;
    mLastScore->SetText(std::to_string(milestones.back().Info().TaskCompleteValue));
    const std::string idle = milestones.back().IsClaim() ? "Idle_2" : "Idle_1";
    // Set only on a change, or each ShowView would start the loop from its beginning.
    if (mKeeper->AnimationOn(0) != idle)
        mKeeper->SetAnimation(0, idle, true);
}

// --- Points

void WeekScoreBar::ShowScore(float seconds)
{
    std::vector<int> stages;
    for (const SevenDaysData& milestone : Weekly().Milestones())
        stages.push_back(milestone.Info().TaskCompleteValue);
    mScore->SetText(std::to_string(Weekly().Score()));
    // A fill that is still running would go on overwriting the amount set below.
    Engine::Tween::KillAll(mFill);
    const float part = StageFill(Weekly().Score(), stages, Stops);
    if (seconds > 0)
        FillTo(mFill, part, seconds);
    else
        mFill->SetFillAmount(part);
}

float WeekScoreBar::Collect(Engine::Vec2 from)
{
    // Counted before the flight starts, so that a ShowView in between doesn't move the bar ahead
    // of the points.
    ++mArriving;
    const float flight = mStar.Collect(from, {this, [] { SoundExtension::PlaySound(SoundId::PointArrives); }});
    Engine::Timer::After(flight, {this, [this] {
                                      --mArriving;
                                      // Every landing shows the service's whole score, not a share
                                      // of it.
                                      ShowScore(FillTime);
                                  }});
    // A flight of 0.6 seconds answers 0.9, which includes the fill.
    return flight + FillTime;
}

float WeekScoreBar::Celebrate()
{
    constexpr float Swing = 0.1f, Angle = -25;
    constexpr int Swings = 6;
    const TaskWeek::Tasks milestones = Weekly().Milestones();
    // If none is due, this is the size of the list. The test below catches that, and also index 4,
    // the grand prize, which has no cell to swing.
    const auto next = std::size_t(std::ranges::find_if(milestones, &SevenDaysData::IsDue) - milestones.begin());
    if (next >= std::min(mMilestones.size(), milestones.size()))
        return 0;
    Engine::Node* icon = mMilestones[next].prize->Icon()->GetNode();
    // A swing that was cut short would leave the icon tilted, and the new one would start from
    // there.
    Engine::Tween::KillAll(icon);
    icon->SetTurn(0);
    // Back and forth an even number of times ends at 0 again; an odd number would end at -25.
    TurnTo(icon, Angle, Swing).SetEase(Engine::Ease::OutQuad).SetLoops(Swings, Engine::LoopMode::BackAndForth);
    // Off and on again, so that sparks which are already active start over.
    mMilestones[next].sparks->SetActive(false);
    mMilestones[next].sparks->SetActive(true);
    return Swing * Swings;
}

// --- What comes next

void WeekScoreBar::ShowTip()
{
    const TaskWeek::Tasks milestones = Weekly().Milestones();
    const auto next = std::ranges::find_if_not(milestones, &SevenDaysData::IsSatisfyClaim);
    // The order matters: something to take comes before any other hint, and the test for the end
    // must precede the last branch, which reads next. A goal of 50 with a progress of 35 gives 15.
    if (Weekly().ShowRedPointCount() > 0)
        mTip->SetKey("SevenDaysTask_Ready");
    else if (next == milestones.end())
        mTip->SetKey("SevenDaysTask_Won");
    else if (Weekly().IsRestForTomorrow())
        mTip->SetKey("SevenDaysTask_Tomorrow");
    else
        mTip->SetKey("SevenDaysTask_Next", next->Info().TaskCompleteValue - next->GetTaskProgress());
}

void WeekScoreBar::OnClick_GrandPrize()
{
    const TaskWeek::Tasks milestones = Weekly().Milestones();
    if (milestones.empty())
        return;
    SoundExtension::PlayClick();
    mBubble->SetRewards(milestones.back().GetRewardsData(), mKeeper->GetNode(), GetNode()->Name());
}

}
