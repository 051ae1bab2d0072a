#pragma once

#include "framework/Util/Control/QelGraphicRect.h"

#include <vector>

namespace Qel {

// Takes touches inside a shape with corners, given in its node's space: areaPolygon="0 0 100 0 50 80".
class QelUIPolygonButton : public QelGraphicRect
{
public:
    std::vector<float> areaPolygon;

    bool TakesPoint(Engine::Vec2 worldPoint) const override;

    static void Describe(auto& d)
    {
        d.template Base<Graphic>();
        d.Field("areaPolygon", &QelUIPolygonButton::areaPolygon);
    }
};

}
