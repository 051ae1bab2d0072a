#pragma once

#include "engine/base/Enum.h"

namespace Engine {

enum class Ease
{
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    OutCubic,
    InQuart,
    OutExpo,
    OutSine,
    InOutSine,
    InBack,
    OutBack,
};
ENUM_NAMES(Ease, Linear, InQuad, OutQuad, InOutQuad, OutCubic, InQuart, OutExpo, OutSine, InOutSine, InBack, OutBack)

inline constexpr Ease DefaultEase = Ease::OutQuad;
inline constexpr float DefaultOvershoot = 1.70158f;

// The way done, from 0 to 1, at the part t of the time. The back eases go beyond both ends.
float Eased(Ease ease, float t, float overshoot = DefaultOvershoot);

}
