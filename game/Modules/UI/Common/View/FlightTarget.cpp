/*
 * Sends six clones of an icon from a starting point back to the icon: each scatters aside, waits
 * its turn and flies in. On arrival the clone is destroyed, the icon pulses through Catch and the
 * caller's action runs.
 */
#include "game/Modules/UI/Common/View/FlightTarget.h"

#include "engine/base/Random.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"

using Engine::Vec2;

namespace Lumara {

FlightTarget::FlightTarget(Engine::Node* icon) : mIcon(icon), mScale(icon->Scale().x) {}

float FlightTarget::Collect(Vec2 from, const Engine::Action& onPiece) const
{
    constexpr int Pieces = 6;
    constexpr float Scatter = 0.16f, Flight = 0.34f, Between = 0.03f;
    for (int i = 0; i < Pieces; ++i) {
        Engine::Node* piece = mIcon->Clone(mIcon->Parent());
        piece->SetPosition(from);
        const Vec2 aside{Engine::RandomFloat(-90, 90), Engine::RandomFloat(-70, 70)};
        Engine::Sequence way(piece);
        way.Append(MoveTo(piece, from + aside, Scatter).SetEase(Engine::Ease::OutQuad));
        // The first piece waits 0 s and the last 0.15 s, so they land one by one.
        way.AppendInterval(float(i) * Between);
        way.Append(MoveTo(piece, mIcon->Position(), Flight).SetEase(Engine::Ease::InQuad));
        way.OnComplete({mIcon, [target = *this, piece = Engine::Ref(piece), onPiece] {
                            if (piece)
                                piece->Destroy();
                            target.Catch();
                            onPiece();
                        }});
    }
    // 0.16 + 0.34 + 0.03 * 6 = 0.68 s, just after the last piece lands at 0.65 s.
    return Scatter + Flight + Between * Pieces;
}

void FlightTarget::Catch() const
{
    // Pieces land faster than the 0.15 s pulse ends. The old pulse is stopped and the new one
    // starts from the resting scale, so they do not add up.
    Engine::Tween::KillAll(mIcon);
    mIcon->SetScale(mScale * 1.3f);
    ScaleTo(mIcon, mScale, 0.15f);
}

}
