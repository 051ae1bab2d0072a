/*
 * Sends pooled effects across the board and reports their landing to the caller. Fly asks PlaceOf
 * for the aim on every step, so a flight follows a shelf or piece that moves, and asks once more
 * on landing. Fly and ShowEffect share CreateEffect; the first gives its effect back when the
 * tween completes, the second after a set time.
 */
#include "game/Modules/UI/Game/Base/BoardFlights.h"

#include "engine/draw/OrderedGraphic.h"
#include "engine/motion/Bow.h"
#include "engine/motion/NodeTweens.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

#include <cmath>

namespace Lumara {

using Engine::Ease;
using Engine::Node;
using Engine::Tween;
using Engine::Vec2;

Vec2 BoardFlights::PlaceOf(const QelGoodPostion& aim) const
{
    // A target piece goes before the shelf ids, and the aim is 80 above it. A shelf that is not on
    // the board gives the origin.
    if (aim.target)
        return aim.target->GetNode()->Position() + Vec2{0, 80};
    const auto shelf = mBoard.Containers().Get(aim.containerId);
    return shelf ? shelf->FindGoodPostion(aim.positionId) : Vec2{};
}

void BoardFlights::Fly(const Flight& flight, Vec2 from, const QelGoodPostion& aim, const Landing& land)
{
    Node* effect = CreateEffect(flight.key, from);
    // Without an effect the landing still happens, at once, so what the caller does there is not
    // lost.
    if (!effect) {
        land(aim, PlaceOf(aim));
        return;
    }
    if (flight.sound != SoundId::None)
        SoundExtension::PlaySound(flight.sound);
    ++mFlying;
    effect->SetScale(0.2f);
    const auto move = [this, effect, from, aim, bend = flight.bend](float t) {
        const Vec2 to = PlaceOf(aim);
        // The middle point of the bow lies 200 above the aim and bend to the left of the start.
        const Vec2 place = Engine::OnBow(from, {from.x - bend, to.y + 200}, to, t);
        const Vec2 way = place - effect->Position();
        // A step of almost no length has no usable direction, so the last turn stays. Taking off
        // 90 suits a picture whose head points up: flying straight up is 90 degrees and gives a
        // turn of 0.
        if (Dot(way, way) >= 1e-10f)
            effect->SetTurn(std::atan2(way.y, way.x) / Engine::DegreesToRadians - 90);
        effect->SetPosition(place);
    };
    Engine::Sequence(effect)
        .Append(Tween::FloatTo(
                    effect, [] { return 0.f; }, move, 1, Seconds)
                    .SetEase(Ease::InOutSine))
        .Join(Engine::ScaleTo(effect, 1, 0.3f).SetEase(Ease::OutBack))
        .SetReal()
        .OnComplete({this, [this, effect, aim, land] {
                         // The flight is counted out and its effect returned before land runs, so
                         // land sees IsAny without this flight and may start another.
                         --mFlying;
                         QelPoolPropManager::Instance().DisableObjPooling(effect);
                         land(aim, PlaceOf(aim));
                     }});
}

Node* BoardFlights::CreateEffect(const char* key, Vec2 pos) const
{
    Node* effect = QelPoolPropManager::Instance().GetObject(key, pos, QelGameService::Instance().mEffectLayer);
    if (!effect)
        return nullptr;
    for (auto* graphic : effect->GetAllInChildren<Engine::OrderedGraphic>(true))
        graphic->SetSortingOrder(mBoard.BaseSortingOrder() + 1);
    return effect;
}

Node* BoardFlights::ShowEffect(const char* key, Vec2 pos, float seconds) const
{
    Node* effect = CreateEffect(key, pos);
    if (effect) {
        // A pooled effect can still have the turn that an earlier flight gave it.
        effect->SetTurn(0);
        QelPoolPropManager::Instance().DisableObjectWithTime(effect, seconds);
    }
    return effect;
}

}
