/*
 * Takes touches except within a circle, its edge included, measured in CircleParent or else its
 * own node; a Radius of 0 or less leaves no hole.
 */
#include "framework/Toolbox/Util/Control/QelCircleHollowQelGraphicRect.h"

#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<QelCircleHollowQelGraphicRect> sRegistered("QelCircleHollowQelGraphicRect");

bool QelCircleHollowQelGraphicRect::TakesPoint(Engine::Vec2 worldPoint) const
{
    const Engine::Node* space = CircleParent ? CircleParent.Get() : GetNode();
    return Radius <= 0 || Distance(space->ToLocal(worldPoint), Center) > Radius;
}

}
