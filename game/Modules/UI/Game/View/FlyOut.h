#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Geometry.h"
#include "engine/time/Ease.h"

namespace Lumara {

// Something that was earned on the board and flies to the bar that counts it.
//
//     FlyOut::Score.Launch(item.pos, mBar->Position(), {this, [this] { … }});
struct FlyOut
{
    const char* effect; // of the pool
    Engine::Ease ease;
    float trailAfter; // seconds until it draws its trail
    float restsFor;   // seconds at its aim, for the trail to catch up

    // From and to points of the world. The arrival always comes, unless the board is cleared before.
    void Launch(Engine::Vec2 from, Engine::Vec2 to, Engine::Action arrival) const;

    static const FlyOut Score, Clock, Freeze;
};

}
