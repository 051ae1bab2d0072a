/*
 * Plays the entrance of the rocket and the clock, then sends them into the board.
 * SetActiveOutPropStatus decides which of them appear and remembers it, and has to come before
 * PlayAni, because OnOSPropAniComplete goes by the same two flags when it launches them. In
 * between, the clip changes the figures' animation through OnOSPropChangeAni.
 */
#include "game/Modules/UI/Game/View/QelGameAniLayer.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Skeleton.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelGameAniLayer> sRegistered("QelGameAniLayer");

void QelGameAniLayer::OnCreated()
{
    mTF_Rocket = Child("InfoLayer/Rocket1_Start");
    mTF_Clock = Child("InfoLayer/Clock1_Start");
    mSpineRocket = Child<Engine::Skeleton>("InfoLayer/Rocket1_Start/Info/Spine");
    mSpineClock = Child<Engine::Skeleton>("InfoLayer/Clock1_Start/Info/Spine");
    mAnimation = GetNode()->GetOrAdd<Engine::ClipPlayer>();
    SetActiveOutPropStatus(false, false);
}

void QelGameAniLayer::SetActiveOutPropStatus(bool isActiveRocket, bool isActiveClock)
{
    misActiveRocket = isActiveRocket;
    misActiveClock = isActiveClock;
    mTF_Rocket->SetActive(isActiveRocket);
    mTF_Clock->SetActive(isActiveClock);
}

void QelGameAniLayer::PlayAni()
{
    mAnimation->Play("GameForm_Prop");
}

bool QelGameAniLayer::IsPlaying() const
{
    return mAnimation->IsPlaying();
}

void QelGameAniLayer::OnOSPropChangeAni(const std::string& name)
{
    // Played once, without a loop, and set on both figures whether they are shown or not.
    for (Engine::Skeleton* figure : {mSpineRocket, mSpineClock})
        figure->SetAnimation(0, name, false);
}

void QelGameAniLayer::OnOSPropAniComplete()
{
    constexpr int Groups = 3, TakenAlong = 1;
    const QelGameService& game = QelGameService::Instance();
    QelWinningService& winning = QelWinningService::Instance();
    // Checked before any UseBoost, so no boost is used without a board to receive it.
    if (!game.mLevels || !(misActiveRocket || misActiveClock))
        return;
    if (misActiveRocket) {
        winning.UseBoost(PropEnumType::RocketItem);
        // After a reward video the rocket works with mRv_Mul as its multiplier, otherwise with 1.
        game.mLevels->Props().LaunchRocket(mTF_Rocket->Position(), Groups, 0.1f,
                                           winning.GetIsVideoReward() ? game.mRv_Mul : 1);
    }
    if (misActiveClock) {
        winning.UseBoost(PropEnumType::ClockItem);
        game.mLevels->Props().LaunchClock(mTF_Clock->Position(), TakenAlong);
    }
    // The rocket sets the wait even when the clock flies too: 2.5 with it, 1.3 for the clock
    // alone.
    game.mLevels->CheckGuide(misActiveRocket ? 2.5f : 1.3f);
    mTF_Rocket->SetActive(false);
    mTF_Clock->SetActive(false);
}

}
