#pragma once

#include "engine/base/Geometry.h"

namespace Engine {

// Chance for looks only. The game's own dice are left alone, so that an effect never changes what a seed deals.
float LooksRandom(float min, float max);
inline float LooksRandom(Vec2 range)
{
    return LooksRandom(range.x, range.y);
}

}
