/*
 * Shows one randomly chosen child as an effect, after switching off whichever was active.
 */
#include "game/Modules/UI/Game/View/QelGameVideoEffect.h"

#include "engine/scene/Node.h"
#include "framework/Util/QelMath.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelGameVideoEffect> sRegistered("QelGameVideoEffect");

void QelGameVideoEffect::PlayTransition()
{
    StopTransition();
    // The upper bound is exclusive: four children give 1, 2 or 3, and a single child gives
    // nothing.
    if (GetNode()->ChildCount() > 1)
        GetNode()->ChildAt(Qel::QelMath::RandomRange(1, GetNode()->ChildCount()))->SetActive(true);
}

void QelGameVideoEffect::StopTransition()
{
    for (Engine::Node* effect : GetNode()->Children())
        effect->SetActive(false);
}

}
