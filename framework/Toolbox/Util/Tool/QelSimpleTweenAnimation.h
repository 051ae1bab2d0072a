#pragma once

#include "engine/time/Ease.h"

namespace Engine {
class Node;
}

namespace Qel {

// How a form would like to be opened and closed; one that moves in its own way derives from it.
class QelSimpleTweenAnimation
{
public:
    float time = 0.5f;
    Engine::Ease ease = Engine::Ease::OutBack;

    virtual ~QelSimpleTweenAnimation() = default;
    virtual void Init() {}
    virtual void Open(Engine::Node* node) { (void)node; }
    virtual void Close() {}
};

}
