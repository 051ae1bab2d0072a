#pragma once

#include "framework/Util/Control/QelGraphicRect.h"

namespace Qel {

// Takes touches everywhere in its rectangle but in that of another node, while that one is switched on.
class RectHollowQelGraphicRect : public QelGraphicRect
{
public:
    Engine::Ref<Engine::Node> Hollow;

    bool TakesPoint(Engine::Vec2 worldPoint) const override;

    static void Describe(auto& d)
    {
        d.template Base<Graphic>();
        d.Field("hollow", &RectHollowQelGraphicRect::Hollow);
    }
};

}
