/*
 * Draws one reward of a level from what the service and the level say about its track. SetData
 * binds the cell and sets the lock; ShowState derives the rest afresh, so it can be repeated after
 * any change. When a track is bought the cell redraws itself and plays the lock's animation,
 * without waiting for a new SetData.
 */
#include "game/Modules/UI/Permit/View/QelPermitRewardCell.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Skeleton.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelPermitRewardCell> sRegistered("QelPermitRewardCell");

void QelPermitRewardCell::OnCreated()
{
    mCommonPropAndAmount = Child<QelCommonPropAndAmount>("Prop");
    mPulse = Child<Engine::ClipPlayer>("Prop");
    mMask = Child("Mask");
    mCheck = Child("Check");
    mRedPoint = Child("RedPoint");
    mUnlock = Child<Engine::Skeleton>("Unlock");
    Listen(PermitBought, &QelPermitRewardCell::OnBought);
}

void QelPermitRewardCell::SetData(const QelPermitInfoData& info, PermitType track)
{
    mPermitInfoData = &info;
    mPermitType = track;
    const QelRewardDataList rewards = info.Reward(track);
    // Only the first reward is shown, and null stands for an empty list.
    mCommonPropAndAmount->SetRewardObj(rewards.empty() ? nullptr : &rewards.front(), GetNode()->Name());
    mUnlock->GetNode()->SetActive(QelPermitService::Instance().IsHavePermit(track));
    ShowState();
}

void QelPermitRewardCell::ShowState()
{
    const bool isCollected = mPermitInfoData->IsCollected(mPermitType);
    mMask->SetActive(isCollected);
    mCheck->SetActive(isCollected);
    const bool isWaiting = QelPermitService::Instance().CanCollect(*mPermitInfoData, mPermitType);
    mRedPoint->SetActive(isWaiting);
    mPulse->Stop();
    // Goes back to full size first, so that a reward which no longer waits doesn't keep a size
    // from the pulse.
    mPulse->GetNode()->SetScale(1);
    if (isWaiting)
        mPulse->Play("Pulse");
}

void QelPermitRewardCell::OnBought(PermitType track)
{
    // The news reaches the cells of all tracks, also those that have no level yet.
    if (!mPermitInfoData || track != mPermitType)
        return;
    ShowState();
    mUnlock->SetAnimation(0, "Show", false, {mUnlock, [lock = mUnlock] { lock->GetNode()->SetActive(false); }});
}

}
