#pragma once

#include <cmath>

namespace Engine {

// Where something stands that a spring draws home to 0 without swinging, `seconds` after it stood at `way` and moved at
// `velocity`, which is brought up to date. Worked out exactly, so it is the same at any frame rate. After 5 / rate
// seconds hardly anything is left of the way.
inline float DrawnHome(float way, float& velocity, float rate, float seconds)
{
    const float rest = std::exp(-rate * seconds), push = velocity + rate * way;
    velocity = (velocity - rate * push * seconds) * rest;
    return (way + push * seconds) * rest;
}

}
