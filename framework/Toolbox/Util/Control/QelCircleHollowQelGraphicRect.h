#pragma once

#include "framework/Util/Control/QelGraphicRect.h"

namespace Qel {

// Takes touches everywhere in its rectangle but in a round hole, which lets them through to what lies below.
class QelCircleHollowQelGraphicRect : public QelGraphicRect
{
public:
    Engine::Ref<Engine::Node> CircleParent; // whose space the circle is given in; without one its own node's
    Engine::Vec2 Center;
    float Radius = 0; // without one there is no hole

    bool TakesPoint(Engine::Vec2 worldPoint) const override;

    static void Describe(auto& d)
    {
        d.template Base<Graphic>();
        d.Field("circleParent", &QelCircleHollowQelGraphicRect::CircleParent);
        d.Field("center", &QelCircleHollowQelGraphicRect::Center);
        d.Field("radius", &QelCircleHollowQelGraphicRect::Radius);
    }
};

}
