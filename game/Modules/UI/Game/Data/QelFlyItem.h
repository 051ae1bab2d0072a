#pragma once

#include "engine/base/Geometry.h"

namespace Lumara {

// Something on the board that earns score or time: where it was, and what.
struct QelFlyItem
{
    Engine::Vec2 pos;   // in the world
    int index = -1;     // the kind of good, counted from 1; for time 1 is the clock taken along, 2 one from the board
    int multiplier = 1; // of the score
};

}
