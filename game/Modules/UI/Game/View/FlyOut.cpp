/*
 * Flies a pooled effect from one point to another and tells the caller when it lands. The node
 * grows while it moves, draws its trail a little after the start and goes back to the pool after a
 * short rest. The presets differ in effect, easing and these two delays.
 */
#include "game/Modules/UI/Game/View/FlyOut.h"

#include "engine/motion/NodeTweens.h"
#include "engine/motion/Trail.h"
#include "engine/scene/Node.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Base/QelPoolPropManager.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

namespace Lumara {

const FlyOut FlyOut::Score{"Score_Move", Engine::Ease::InQuart, 0.2f, 0.1f};
const FlyOut FlyOut::Clock{"Clock_Move", Engine::Ease::InQuad, 0.1f, 0.3f};
const FlyOut FlyOut::Freeze{"Freeze_Move", Engine::Ease::InQuad, 0.1f, 0.3f};

static void SetTrails(const Engine::Node* effect, bool isOn)
{
    for (Engine::Trail* trail : effect->GetAllInChildren<Engine::Trail>(true))
        trail->SetIsEnabled(isOn);
}

void FlyOut::Launch(Engine::Vec2 from, Engine::Vec2 to, Engine::Action arrival) const
{
    constexpr float Seconds = 0.4f, GrowsFor = 0.3f;
    const QelGameService& game = QelGameService::Instance();
    Engine::Node* flying = QelPoolPropManager::Instance().GetObject(effect, from, game.mFlyGoods);
    // Without a node the arrival runs at once, because callers do their booking in it: LevelClock
    // adds the won seconds there.
    if (!flying)
        return arrival();
    if (game.mLevels)
        Qel::UIUtils::SetParticleOrder(flying, game.mLevels->BaseSortingOrder(), 1);
    SetTrails(flying, false);
    flying->SetScale(0);
    Engine::Sequence flight(flying);
    flight.Append(MoveTo(flying, to, Seconds).SetEase(ease));
    // Growing ends at 0.3 of 0.4 seconds, so it lands at full size.
    flight.Join(ScaleTo(flying, 1, GrowsFor).SetEase(Engine::Ease::Linear));
    flight.InsertCallback(trailAfter, {flying, [flying] { SetTrails(flying, true); }});
    flight.OnComplete({flying, [flying, arrival, rest = restsFor] {
                           QelPoolPropManager::Instance().DisableObjectWithTime(flying, rest);
                           arrival();
                       }});
}

}
