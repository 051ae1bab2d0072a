/*
 * Packs a color into 32 bits, red lowest, and inverts an affine map through its determinant.
 */
#include "engine/base/Geometry.h"

namespace Engine {

std::uint32_t Packed(const Color& color)
{
    // The cast cuts off, hence the half: 0.5 becomes 127.5 + 0.5, so 128.
    const auto byte = [](float f) { return std::uint32_t(std::clamp(f, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

Affine Affine::Inverse() const
{
    const float determinant = xx * yy - xy * yx;
    if (determinant == 0)
        return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {yy * f, -xy * f, -yx * f, xx * f, (xy * dy - yy * dx) * f, (yx * dx - xx * dy) * f};
}

}
