#include "engine/motion/LooksRandom.h"

#include <cstdint>

namespace Engine {

float LooksRandom(float min, float max)
{
    static std::uint32_t state = 7;
    state = state * 747796405 + 2891336453;
    // Mixed once more: what flies in patterns looks like a machine.
    const std::uint32_t mixed = (state >> ((state >> 28) + 4) ^ state) * 277803737;
    return Lerp(min, max, float((mixed >> 22 ^ mixed) >> 8) / float(0xFFFFFF));
}

}
