/*
 * Applies the order once, at the start: to the graphics below the node, or to a canvas on the node
 * itself.
 */
#include "framework/Toolbox/Util/Control/QelUIDepth.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/OrderedGraphic.h"
#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<QelUIDepth> sRegistered("QelUIDepth");

void QelUIDepth::OnStarted()
{
    if (!isUI) {
        // The graphics are looked up just this once, so ones added later keep their own order.
        for (Engine::OrderedGraphic* graphic : GetNode()->GetAllInChildren<Engine::OrderedGraphic>(true))
            graphic->SetSortingOrder(order);
        return;
    }
    auto* canvas = GetNode()->Get<Engine::Canvas>();
    if (!canvas) {
        canvas = GetNode()->Add<Engine::Canvas>();
        GetNode()->GetOrAdd<Engine::Raycaster>();
    }
    canvas->SetOverridesSorting(true);
    canvas->SetSortingOrder(order);
}

}
