#include "framework/Toolbox/Util/Control/QelUIPolygonButton.h"

#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<QelUIPolygonButton> sRegistered("QelUIPolygonButton");

// A point is inside when a line from it to the right crosses the edge an odd number of times.
bool QelUIPolygonButton::TakesPoint(Engine::Vec2 worldPoint) const
{
    const Engine::Vec2 point = GetNode()->ToLocal(worldPoint);
    bool isInside = false;
    const std::size_t count = areaPolygon.size() / 2;
    const auto corner = [this](std::size_t i) { return Engine::Vec2{areaPolygon[2 * i], areaPolygon[2 * i + 1]}; };
    for (std::size_t i = 0; i < count; ++i) {
        const Engine::Vec2 a = corner(i), b = corner((i + 1) % count);
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            isInside = !isInside;
    }
    return isInside;
}

}
