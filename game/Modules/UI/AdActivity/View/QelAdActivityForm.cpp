/*
 * Shows the steps in a fixed row of cells and moves them along when one is taken. LadderChanged
 * refreshes only numbers and the prize, LadderClimbed plays the movement and then fills the cells
 * anew, and LadderSkipped closes the form. The cells change their order with each climb while
 * mSlots stays as it was, so a cell's index always tells its place.
 */
#include "game/Modules/UI/AdActivity/View/QelAdActivityForm.h"

#include "engine/base/Format.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "framework/UI/QelUILocalization.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/AdActivity/View/QelAdActivityCell.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/Countdown.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelAdActivityForm> sRegistered("QelAdActivityForm");

QelAdActivityService& Ladder()
{
    return QelAdActivityService::Instance();
}

}

void QelAdActivityForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("Content/mBtn_Close");
    mTxt_Time = Child<Countdown>("Content/Clock/mTxt_Time");
    mTxt_Prog = Child<Qel::QelUILocalization>("Content/House/Points/mTxt_Prog");
    mBtn_ClaimPrize = OnClick("Content/House/mBtn_ClaimPrize", &QelAdActivityForm::OnClick_ClaimPrize)->GetNode();
    mPropList = RewardRow(Child("Content/House/Layout"));
    mSpineA = Child<Engine::Skeleton>("Content/SpineA");
    mSpineB = Child("Content/SpineB");
    mAdActivityCells = Child("Content/ListLayout")->GetAllInChildren<QelAdActivityCell>(true);
    // The places are noted before any movement shifts the cells; ShowCells and OnClimbed lead them
    // back to these.
    for (const QelAdActivityCell* cell : mAdActivityCells)
        mSlots.push_back(cell->GetNode()->AnchoredPosition());
    Listen(LadderChanged, &QelAdActivityForm::OnChanged);
    Listen(LadderClimbed, &QelAdActivityForm::OnClimbed);
    Listen(LadderSkipped, [this] { CloseWithClip(); });
}

void QelAdActivityForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    ShowCells();
    ShowPrize();
    mTxt_Time->Run(Ladder().AdActivityStorageData().ActivityEndTimer, {Opening(), [this] { CloseWithClip(); }},
                   TimeStyle::Short);
    mSpineB->SetActive(QelPlayerService::Instance().IsB()); // the monkey's friend
    Ladder().OpenInitNoAdsForm();
}

void QelAdActivityForm::ShowCells()
{
    const std::vector<QelAdActivityData> steps = Ladder().AdActivityDatas();
    for (std::size_t i = 0; i < mAdActivityCells.size(); ++i) {
        Engine::Node* cell = mAdActivityCells[i]->GetNode();
        // A climb leaves cells moved and one shrunk to 0, so place and scale are restored before
        // new data is shown. Cells beyond the steps left are hidden, and steps beyond the cells
        // wait for a later climb.
        cell->SetAnchoredPosition(mSlots[i]);
        cell->SetScale(1);
        cell->SetActive(i < steps.size());
        if (i < steps.size())
            mAdActivityCells[i]->SetData(steps[i], GetNode()->Name());
    }
}

void QelAdActivityForm::ShowPrize()
{
    const std::optional<QelAdActivityData> prize = Ladder().AdActivityDataPrize();
    if (!prize)
        return;
    mPropList.Show(prize->Rewards(), GetNode()->Name());
    mTxt_Prog->SetKey("", Engine::Format("{0}/{1}", Ladder().AdActivityStorageData().Score, prize->Info().Prog));
    Qel::UIUtils::SetGray(mBtn_ClaimPrize, !Ladder().CanClaimPrize());
}

void QelAdActivityForm::OnChanged()
{
    // The cells aren't given new steps here, as that would make them jump before OnClimbed can
    // move them.
    ShowPrize();
    for (QelAdActivityCell* cell : mAdActivityCells)
        cell->ShowVideos();
}

// The step that was taken goes, the others come down to the monkey, and the next one appears above.
void QelAdActivityForm::OnClimbed()
{
    constexpr float Way = 0.3f, Pause = 0.1f;
    // With the last step and the prize both taken, or the time over, there is nothing to move on
    // to.
    if (!Ladder().IsRunning())
        return CloseWithClip();
    QelCommonService::Instance().IsTouchEndSimple(ClickPause);
    mSpineA->SetAnimation(0, "Joy", false);
    mSpineA->AddAnimation(0, "Idle", true);
    Play(Engine::ScaleTo(mAdActivityCells.front()->GetNode(), 0, Way));
    for (std::size_t i = 1; i < mAdActivityCells.size(); ++i)
        Play(Engine::AnchoredMoveTo(mAdActivityCells[i]->GetNode(), mSlots[i - 1], Way)
                 .SetDelay(float(i - 1) * Pause)
                 .SetEase(Engine::Ease::OutQuad));
    // Waits until the last cell has arrived. With 4 cells its move starts at 0.2 and ends at 0.5
    // seconds, and this runs at 0.7.
    Delay(Way + float(mAdActivityCells.size()) * Pause, [this] {
        // The shrunk cell goes to the back to be used again. The others now have the index of the
        // place they moved to, so ShowCells doesn't visibly shift them.
        std::rotate(mAdActivityCells.begin(), mAdActivityCells.begin() + 1, mAdActivityCells.end());
        ShowCells();
        Engine::Node* newest = mAdActivityCells.back()->GetNode();
        newest->SetScale(0);
        Play(Engine::ScaleTo(newest, 1, Way).SetEase(Engine::Ease::OutBack));
    });
}

void QelAdActivityForm::OnClick_ClaimPrize()
{
    // The grey button still gets here, so the prize is checked again, and before TakeClick is
    // asked.
    if (!Ladder().CanClaimPrize() || !TakeClick())
        return;
    Ladder().ClaimPrizeReward();
    CloseWithClip();
}

}
