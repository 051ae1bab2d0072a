#pragma once

#include "engine/base/Geometry.h"

#include <algorithm>

namespace Lumara {

// Fits the game to screens of any shape: 1080 x 1920 units can always be seen. A longer screen shows more of what lies
// above and below them, a wider one more of the sides.
class AdapterUi
{
public:
    static Engine::Vec2 CanvasFor(Engine::Vec2 screen)
    {
        constexpr float Width = 1080, Height = 1920;
        const float shape = std::max(screen.x, 1.0f) / std::max(screen.y, 1.0f);
        return shape < Width / Height ? Engine::Vec2{Width, Width / shape} : Engine::Vec2{Height * shape, Height};
    }
};

}
