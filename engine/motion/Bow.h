#pragma once

#include "engine/base/Geometry.h"

namespace Engine {

// Where something is that flies in a bow: from `start` (0) to `end` (1), drawn towards `bend` meanwhile.
inline Vec2 OnBow(Vec2 start, Vec2 bend, Vec2 end, float t)
{
    const float rest = 1 - t;
    return start * (rest * rest) + bend * (2 * t * rest) + end * (t * t);
}

}
