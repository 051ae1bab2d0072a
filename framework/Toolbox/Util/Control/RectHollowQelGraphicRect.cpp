/*
 * Refuses a touch only inside an active hollow node's rectangle, after bringing the point into
 * that node's space.
 */
#include "framework/Toolbox/Util/Control/RectHollowQelGraphicRect.h"

#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<RectHollowQelGraphicRect> sRegistered("RectHollowQelGraphicRect");

bool RectHollowQelGraphicRect::TakesPoint(Engine::Vec2 worldPoint) const
{
    return !Hollow || !Hollow->IsActive() || !Hollow->GetRect().Has(Hollow->ToLocal(worldPoint));
}

}
