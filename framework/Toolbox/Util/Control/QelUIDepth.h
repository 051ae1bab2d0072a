#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// Gives an element, or the effects below it, a fixed place in the drawing order.
class QelUIDepth : public Engine::Component
{
public:
    int order = 0;
    bool isUI = true; // off: for sprites and particles

    void OnStarted() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("order", &QelUIDepth::order);
        d.Field("isUI", &QelUIDepth::isUI);
    }
};

}
