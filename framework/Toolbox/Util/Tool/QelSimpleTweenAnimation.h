#pragma once

#include "engine/time/Ease.h"
#include "framework/Util/QelDebug.h"

namespace Engine {
class Node;
}

namespace Qel {

// How a form would like to be opened and closed.
class IAnimationConfig
{
public:
    virtual ~IAnimationConfig() = default;
    virtual void Init() = 0;
    virtual void Open(Engine::Node* node) = 0;
    virtual void Close() = 0;
};

// Knows the pace alone; one that also moves something derives from it.
class QelSimpleTweenAnimation : public IAnimationConfig
{
public:
    float time = 0.5f;
    Engine::Ease ease = Engine::Ease::OutBack;

    void Init() override {}
    void Open(Engine::Node*) override { QelDebug::Log("Open In QelSimpleTweenAnimation"); }
    void Close() override {}
};

}
