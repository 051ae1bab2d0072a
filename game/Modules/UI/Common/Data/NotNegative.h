#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Lumara {

// What the player has of anything: never below 0, and never more than can be written down.
inline int NotNegative(std::int64_t value)
{
    return int(std::clamp<std::int64_t>(value, 0, std::numeric_limits<int>::max()));
}

inline float NotNegative(float value)
{
    return std::clamp(value, 0.f, std::numeric_limits<float>::max());
}

}
