#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

namespace Engine {

// Where something stands in room that it doesn't fill: words in their rectangle, children in their group.
enum class Alignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight
};
ENUM_NAMES(Alignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// The part of the spare room that comes before it, from the left and from the top.
inline Vec2 Lead(Alignment alignment)
{
    return {float(int(alignment) % 3) / 2, float(int(alignment) / 3) / 2};
}

}
