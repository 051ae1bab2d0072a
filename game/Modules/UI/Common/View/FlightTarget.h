#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Geometry.h"

namespace Engine {
class Node;
}

namespace Lumara {

// A picture into which copies of itself fly: coins into their purse, points into their star.
//
//     mTarget = FlightTarget(mImage_Icon->GetNode());
//     const float seconds = mTarget.Collect(cell->Position());
class FlightTarget
{
public:
    FlightTarget() = default;
    explicit FlightTarget(Engine::Node* icon);

    // From a place in the world. Answers how many seconds it takes; the action runs for each piece that arrives.
    float Collect(Engine::Vec2 from, const Engine::Action& onPiece = {}) const;

private:
    void Catch() const;

    Engine::Node* mIcon = nullptr;
    float mScale = 1; // at rest
};

}
