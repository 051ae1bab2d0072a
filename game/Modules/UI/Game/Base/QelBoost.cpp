/*
 * Turns a tap on a rocket or clock into its effect. The press checks reach and CanLaunch, starts
 * play, launches through the board's props from a point above the piece, and takes the piece off
 * its shelf in the same call. Both kinds share this path; a shuffle holds back the rocket but not
 * the clock.
 */
#include "game/Modules/UI/Game/Base/QelBoost.h"

#include "engine/motion/Skeleton.h"
#include "engine/scene/Node.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelBaseShelve.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelRocket> sRocket("QelRocket");
const Engine::RegisteredComponent<QelClock> sClock("QelClock");

constexpr int BoardClock = 2; // not the one that was taken along

}

void QelBoost::OnCreated()
{
    QelItem::OnCreated();
    mBody = GetNode()->Find("Info")->GetInChildren<Engine::Skeleton>(true);
}

void QelBoost::ShowRow()
{
    mBody->SetColor(IsBack() ? Behind : Engine::Color{});
}

void QelBoost::OnPointerDown(const Engine::PointerEvent&)
{
    if (!IsInReach() || !CanLaunch() || !QelGameService::Instance().BeginPlay())
        return;
    // Marked before the launch, so that nothing the launch sets off counts or takes this piece
    // again.
    SetIsUsed(true);
    Launch(GetNode()->Position() + Engine::Vec2{0, 50});
    Remove(true);
}

void QelBoost::Remove(bool)
{
    ShowEliminate();
    // In the back row the slot number means another row's slot, so the front map stays as it is.
    if (!IsBack() && Container())
        Container()->RemoveFrontGoods(Position());
    QelPoolPropManager::Instance().DisableObjPooling(GetNode());
}

bool QelRocket::CanLaunch() const
{
    return !QelGameService::Instance().IsShuffling();
}

void QelRocket::Launch(Engine::Vec2 from)
{
    QelGameService::Instance().mLevels->Props().LaunchRocket(from, 1, 0, 1);
}

void QelClock::Launch(Engine::Vec2 from)
{
    QelGameService::Instance().mLevels->Props().LaunchClock(from, BoardClock);
}

}
