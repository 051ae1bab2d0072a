/*
 * Counts a padlock down to zero, shows its progress on the skeleton, and opens the shelf beneath.
 * Merges come in through UpdateLockNum, a finished advertisement through OpenForAd and ClearLock,
 * and both end in Open. The padlock leaves the board's table at once but returns to the pool only
 * after its last animation. The node is used again, so Init has to restore whatever an earlier
 * opening changed.
 */
#include "game/Modules/UI/Game/Base/QelLockShelve.h"

#include "engine/draw/Graphic.h"
#include "engine/input/Button.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/Skeleton.h"
#include "engine/text/Text.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Game/Base/QelBaseShelve.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelLockShelve> sRegistered("QelLockShelve");

}

void QelLockShelve::OnCreated()
{
    const Engine::Node* lockNode = GetNode()->Find("ShelveNode/LockLayer");
    mCover = lockNode->Get<Engine::Graphic>();
    lockNode->Get<Engine::Button>()->onClick.Add(this, &QelLockShelve::OnLockClick);
    lockSkeleton = lockNode->GetInChildren<Engine::Skeleton>(true);
    mMarks = lockNode->Find("Marks");
    lockNumberLabel = mMarks->Find("LbBg/LbCnt")->Get<Engine::Text>();
}

void QelLockShelve::Init(int lockNumber, int adSort, QelBaseShelve* shelf)
{
    mLife = std::make_unique<Engine::Scope>();
    lockNum = currentLockNum = lockNumber;
    ADSort = adSort;
    baseShelve = shelf;
    // An opened padlock comes back from the pool at stage 3, with a faded cover that lets touches
    // through and with its marks hidden; this and the next lines undo that.
    StateProgress = 0;
    mCover->SetIsRayTarget(true);
    mCover->SetAlpha(1);
    mMarks->SetActive(true);
    lockNumberLabel->SetText(std::to_string(currentLockNum));
    lockSkeleton->SetAnimation(0, "Idle_1", true);
}

void QelLockShelve::OnPooled()
{
    // The pool ends the tweens of the root node, while the fade in Open runs on the cover below
    // it.
    Engine::Tween::KillAll(mCover);
    mLife.reset();
}

bool QelLockShelve::UpdateLockNum()
{
    if (currentLockNum <= 0)
        return false;
    --currentLockNum;
    lockNumberLabel->SetText(std::to_string(currentLockNum));
    if (currentLockNum > 0)
        ShowStage();
    else
        Open();
    return true;
}

bool QelLockShelve::ClearLock()
{
    if (currentLockNum <= 0)
        return false;
    // Leaves a single step, so the advertisement opens the lock by the same path as the last
    // merge.
    currentLockNum = 1;
    return UpdateLockNum();
}

// The bow comes out a little at 60 and at 30 percent, one stage a step.
void QelLockShelve::ShowStage()
{
    // With lockNum 10 the first stage comes at 6 left and the second at 3. With lockNum 3 there is
    // only the first, at 1 left (0.33), and the next step opens it.
    const float left = float(currentLockNum) / float(lockNum);
    if (left <= 0.6f && StateProgress == 0) {
        StateProgress = 1;
        lockSkeleton->SetAnimation(0, "Show_1", false);
        lockSkeleton->AddAnimation(0, "Idle_2", true);
        SoundExtension::PlaySound(SoundId::LockLoosens);
    } else if (left <= 0.3f && StateProgress == 1) {
        StateProgress = 2;
        lockSkeleton->SetAnimation(0, "Show_2", false);
        lockSkeleton->AddAnimation(0, "Idle_3", true);
    }
}

void QelLockShelve::Open()
{
    if (baseShelve)
        baseShelve->SetLockOpen();
    if (QelLevels* board = QelGameService::Instance().mLevels)
        board->ForgetLock(Index());
    StateProgress = 3;
    mCover->SetIsRayTarget(false); // the goods below can be taken while it still falls off
    mMarks->SetActive(false);
    Engine::FadeTo(mCover, 0, 0.4f);
    // Bound to mLife, which OnPooled resets: if the board is cleared during the animation, the
    // padlock isn't handed back later, when it may hang elsewhere.
    lockSkeleton->SetAnimation(0, "Show_3", false,
                               {mLife.get(), [this] { QelPoolPropManager::Instance().DisableObjPooling(GetNode()); }});
}

void QelLockShelve::OnLockClick()
{
    const QelGameService& game = QelGameService::Instance();
    if (game.current || game.IsShuffling() || !(game.IsReady() || game.IsPlaying()))
        return;
    SoundExtension::PlayClick();
    Rewards::ForVideo(ADSort, {mLife.get(), [this] { return OpenForAd(); }});
}

bool QelLockShelve::OpenForAd()
{
    // Asked again after the video, because the padlock may have opened or the game ended in the
    // meantime.
    if (currentLockNum <= 0 || QelGameService::Instance().IsOver())
        return false;
    QelGameService::Instance().BeginPlay();
    return ClearLock();
}

}
