#pragma once

#include "engine/base/Geometry.h"

#include <optional>

namespace Lumara {

// The settings of the effects with which a picture vanishes; each effect reads its own.
//
//     image->PlayTransitionOut(VideoTransitionType_Blinds, material, done, 1, false, {.Angle = 45, .BlindsCount = 6});
struct TransitionParams
{
    float Angle = 0; // blinds
    int BlindsCount = 10;
    std::optional<Engine::Vec2> Center; // circle; the middle where there is none
    float DiamondSize = 0.1f;
    float ZoomStrength = 1;
    float NoiseScale = 1; // dissolve
    std::optional<Engine::Color> EdgeColor;
    bool Clockwise = true;
};

}
