/*
 * Draws all numbers from one shared generator, so every draw shifts those that follow.
 */
#include "engine/base/Random.h"

#include <algorithm>
#include <random>

namespace Engine {

namespace {

// The library's distributions differ between compilers; these few lines don't.
std::mt19937_64 sGenerator(std::random_device{}());

}

void SeedRandom(std::uint64_t seed)
{
    sGenerator.seed(seed);
}

int RandomInt(int min, int max)
{
    // Nothing is drawn here, so the sequence stays where it is.
    if (max <= min)
        return min;
    // Computed in 64 bits, as max - min can overflow an int.
    const std::uint64_t range = std::uint64_t(std::int64_t(max) - min);
    return int(min + std::int64_t(sGenerator() % range));
}

float Random01()
{
    // The top 24 bits fit a float exactly; dividing by 16777215 makes both 0 and 1 reachable.
    return float(sGenerator() >> 40) / float((1 << 24) - 1);
}

float RandomFloat(float min, float max)
{
    return std::clamp(min + (max - min) * Random01(), std::min(min, max), std::max(min, max));
}

}
