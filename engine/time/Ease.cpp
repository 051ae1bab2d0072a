/*
 * Computes each easing curve straight from t, without clamping it or keeping any state.
 */
#include "engine/time/Ease.h"

#include <cmath>

namespace Engine {

float Eased(Ease ease, float t, float overshoot)
{
    constexpr float Pi = 3.14159265f;
    const float left = 1 - t;
    switch (ease) {
    case Ease::Linear:
        return t;
    case Ease::InQuad:
        return t * t;
    case Ease::OutQuad:
        return 1 - left * left;
    case Ease::InOutQuad:
        return t < 0.5f ? 2 * t * t : 1 - 2 * left * left;
    case Ease::OutCubic:
        return 1 - left * left * left;
    case Ease::InQuart:
        return t * t * t * t;
    case Ease::OutExpo:
        // The formula would stop at about 0.999, so the end is set to exactly 1.
        return t >= 1 ? 1 : 1 - std::exp2(-10 * t);
    case Ease::OutSine:
        return std::sin(t * Pi / 2);
    case Ease::InOutSine:
        return (1 - std::cos(t * Pi)) / 2;
    case Ease::InBack:
        // Dips below 0 first: at t = 0.5 the default overshoot gives about -0.088.
        return t * t * ((overshoot + 1) * t - overshoot);
    case Ease::OutBack:
        return 1 - left * left * ((overshoot + 1) * left - overshoot);
    }
    return t;
}

}
