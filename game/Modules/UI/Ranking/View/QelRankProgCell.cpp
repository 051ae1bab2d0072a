/*
 * Draws the player's progress towards up to three boxes and lets him open those he has reached.
 * ShowView derives everything from the service's milestones and the invested score, and runs again
 * whenever either piece of news arrives. A tap either shows the contents through the callback from
 * SetClickAc or starts the opening, after which Claim asks the service for the reward.
 */
#include "game/Modules/UI/Ranking/View/QelRankProgCell.h"

#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/StageFill.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelRankProgCell> sRegistered("QelRankProgCell");

namespace {

// Shares of the bar's width, one for each box and unevenly spaced, so the array must match the
// number of boxes.
constexpr std::array<float, 3> FillAmounts = {0.28f, 0.58f, 1};

// The order is that of Idles in ShowBox, which is indexed by the state.
enum class BoxState
{
    Unreached,
    Ready,
    Claimed
};

const auto& Milestones()
{
    return QelRankingService::Instance().Milestones().All();
}

BoxState StateOf(const QelRankingGiftInfo& info)
{
    const RankingMilestones& milestones = QelRankingService::Instance().Milestones();
    // Asked first, so that an emptied box can't come out as Ready.
    if (milestones.IsClaimed(info))
        return BoxState::Claimed;
    return milestones.IsReached(info) ? BoxState::Ready : BoxState::Unreached;
}

}

void QelRankProgCell::OnCreated()
{
    mImg_Prop = Child("Track/mImg_Prop");
    // Must be measured before ShowView resizes this very node; later it would give the shrunken
    // width.
    mFullWidth = mImg_Prop->Size().x;
    for (std::size_t i = 0; i < mBoxes.size(); ++i) {
        const std::string box = "Track/mBox" + std::to_string(i);
        mBoxes[i] = {OnClick(box, [this, i] { OnClick_OpenRewardBox(i); })->GetNode(), Child(box + "/mImg_Claim"),
                     Child(box + "/mImg_Open"), Child<Engine::Text>(box + "/mTxt_Score"),
                     Child<Engine::Skeleton>(box + "/mSpine")};
    }
    Listen(MilestonesChanged, &QelRankProgCell::ShowView);
    Listen(RankingBegun, &QelRankProgCell::ShowView);
}

void QelRankProgCell::SetClickAc(QelRankingBubble::Show showBubble)
{
    // Taps on boxes that aren't Ready call this without a test, so it has to be set before they
    // can come.
    mShowBubbleAc = std::move(showBubble);
    ShowView();
}

float QelRankProgCell::CalculateStageFillAmount(int score, const std::vector<int>& stages)
{
    return StageFill(score, stages, FillAmounts);
}

void QelRankProgCell::ShowView()
{
    const auto& milestones = Milestones();
    std::vector<int> stages;
    for (std::size_t i = 0; i < mBoxes.size(); ++i) {
        // Boxes beyond the milestones are hidden, and milestones beyond the third box are neither
        // shown nor counted in the bar.
        const bool isThere = i < milestones.size();
        mBoxes[i].node->SetActive(isThere);
        if (!isThere)
            continue;
        stages.push_back(milestones[i]->GiftValue);
        ShowBox(mBoxes[i], *milestones[i]);
    }
    const int score = QelRankingService::Instance().RankingStorageData().UserInvestScore;
    // Only the width follows the score: 500 at a share of 0.58 becomes 290.
    mImg_Prop->SetSize({mFullWidth * CalculateStageFillAmount(score, stages), mImg_Prop->Size().y});
}

void QelRankProgCell::ShowBox(const Box& box, const QelRankingGiftInfo& info)
{
    static constexpr const char* Idles[] = {"Idle1", "Show", "Idle2"};
    const BoxState state = StateOf(info);
    const std::string idle = Idles[int(state)];
    box.score->SetText(std::to_string(info.GiftValue));
    box.check->SetActive(state == BoxState::Claimed);
    box.mark->SetActive(state == BoxState::Ready);
    // Setting the same loop again would restart it at each refresh. While the timer runs, Ready
    // boxes are left alone so that "Open" isn't cut short.
    if (box.figure->AnimationOn(0) != idle && !(mOpening.IsRunning() && state == BoxState::Ready))
        box.figure->SetAnimation(0, idle, true);
}

void QelRankProgCell::OnClick_OpenRewardBox(std::size_t index)
{
    constexpr float Pause = 1.5f, Opening = 0.5f;
    const auto& milestones = Milestones();
    if (index >= milestones.size())
        return;
    if (StateOf(*milestones[index]) != BoxState::Ready) {
        SoundExtension::PlayClick();
        return mShowBubbleAc(*milestones[index], mBoxes[index].node);
    }
    // Only Ready boxes come this far; the bubbles above aren't slowed by the pause.
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    mBoxes[index].figure->SetAnimation(0, "Open", false);
    // Nothing is claimed until the timer fires, so cancelling it leaves the box Ready. The index
    // is kept rather than the row, which Claim looks up afresh.
    mOpening = Engine::Timer::After(Opening, {this, [this, index] { Claim(index); }});
}

// Whoever leaves meanwhile finds it full when he comes back.
void QelRankProgCell::OnDisabled()
{
    mOpening.Cancel();
}

// The ranking may have begun anew while the box was opening.
void QelRankProgCell::Claim(std::size_t index)
{
    const auto& milestones = Milestones();
    if (index < milestones.size() && StateOf(*milestones[index]) == BoxState::Ready)
        QelRankingService::Instance().SendClaimReward(*milestones[index]);
    // Drawn even when nothing was claimed, so the box doesn't stay as the opening left it.
    ShowView();
}

}
