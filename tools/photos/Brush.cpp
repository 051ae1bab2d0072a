/*
 * Paints soft ellipses on a sprite and builds limbs and leaves from them. Limb and Tuft choose
 * places, sizes and colours, pass the colours through Lit, and hand the rest to Dab, which alone
 * writes pixels. Later dabs cover earlier ones, so the order of calls shapes the picture, and Tuft
 * also draws from the shared dice, so it shapes the random choices too.
 */
#include "tools/photos/Brush.h"

Brush::Brush(const Light& light_, float height, float halfWidth, std::uint32_t seed)
    : dice(seed), light(light_), mHeight(height)
{
    // The spare pixels and the extra height leave a margin for soft edges. With height 100 and
    // halfWidth 0.5 the foot is at 52, 105 and the top at row 5. The light is kept by reference
    // and must outlive the brush.
    const int width = static_cast<int>(height * halfWidth * 2) + 4;
    sprite.picture = Image(width, static_cast<int>(height * 1.06f) + 4);
    sprite.footX = width * 0.5f;
    sprite.footY = height * 1.04f + 1;
    sprite.scale = height;
}

Pixel Brush::Lit(Pixel colour, float x, float y) const
{
    // The 0.25 is the part that faces us. What turns away from the sun is clamped to 0 and keeps
    // just the shade.
    const float facing = x * light.toSun[0] + y * light.toSun[1] + 0.25f;
    Pixel lit = colour * (light.shade * (0.62f + 0.3f * y) + light.sun * (0.95f * Clamp01(facing)));
    lit[3] = 1;
    return lit;
}

void Brush::Dab(float x, float y, float length, float width, float angle, Pixel colour, float cover)
{
    // Rows grow downwards while y grows upwards, so y is flipped here and the sine below is
    // negated to match.
    const float px = sprite.footX + x * mHeight, py = sprite.footY - y * mHeight;
    const float a = std::max(0.55f, length * mHeight), b = std::max(0.55f, width * mHeight);
    // What is smaller than a pixel covers less of it.
    cover *= std::min(1.0f, length * mHeight / 0.55f) * std::min(1.0f, width * mHeight / 0.55f);
    const float cosine = std::cos(angle), sine = -std::sin(angle), reach = std::max(a, b) + 1;
    Image& picture = sprite.picture;
    for (int row = std::max(0, static_cast<int>(py - reach));
         row < std::min(picture.h, static_cast<int>(py + reach) + 1); ++row)
        for (int column = std::max(0, static_cast<int>(px - reach));
             column < std::min(picture.w, static_cast<int>(px + reach) + 1); ++column) {
            const float dx = column + 0.5f - px, dy = row + 0.5f - py;
            const float along = (dx * cosine + dy * sine) / a, across = (dy * cosine - dx * sine) / b;
            // Fades over about one pixel: half cover on the outline, none half a pixel outside a
            // round dab.
            const float part =
                Clamp01((1 - std::sqrt(along * along + across * across)) * std::min(a, b) + 0.5f) * cover;
            if (part <= 0)
                continue;
            Pixel& below = picture.At(column, row);
            below = WithCover(colour, part) + below * (1 - part);
        }
}

void Brush::Limb(float x0, float y0, float x1, float y1, float width0, float width1, Pixel bark)
{
    const float length = std::hypot(x1 - x0, y1 - y0), angle = std::atan2(y1 - y0, x1 - x0);
    // At least one step, so a limb without length doesn't divide by zero. Length 0.3 with width1
    // 0.02 gives 27 steps, thus 28 dabs in each pass.
    const int steps = std::max(1, static_cast<int>(length / std::max(0.0015f, width1 * 0.55f)));
    const float side = light.toSun[0] < 0 ? -0.45f : 0.45f;
    // First all of the bark, then all of the light on it, or each dab would bite into the one before.
    for (const bool isLight : {false, true})
        for (int i = 0; i <= steps; ++i) {
            const float t = static_cast<float>(i) / steps, width = Mix(width0, width1, t);
            const float x = Mix(x0, x1, t), y = Mix(y0, y1, t);
            if (isLight)
                Dab(x + side * width, y, width * 1.2f, width * 0.45f, angle, Lit(bark * 1.25f, side * 2, 0.2f), 0.8f);
            else
                Dab(x, y, width * 1.4f, width, angle, Lit(bark, 0, 0.1f));
        }
}

void Brush::Tuft(float x, float y, float radius, float middleX, float middleY, float crown, Pixel dark, Pixel bright,
                 int leaves, float leaf)
{
    for (int i = 0; i < leaves; ++i) {
        // The square root spreads leaves evenly over the disc; without it they would crowd in the
        // middle.
        const float turn = dice.Roll(0, 6.2832f), away = std::sqrt(dice.Roll()) * radius;
        const float dx = std::cos(turn) * away, dy = std::sin(turn) * away * 0.85f;
        // Later dabs lie on top and catch more light.
        const float top = static_cast<float>(i) / leaves;
        // Leaves take their direction partly from the whole crown and partly from their own tuft,
        // so both shading scales show. Crown and radius must not be zero.
        const float nx = 0.55f * (x + dx - middleX) / crown + 0.6f * dx / radius;
        const float ny = 0.55f * (y + dy - middleY) / crown + 0.6f * dy / radius;
        const Pixel colour = Mix(dark, bright, Clamp01(0.25f + 0.35f * top + dice.Roll(-0.25f, 0.45f)));
        Dab(x + dx, y + dy, leaf * dice.Roll(0.7f, 1.4f), leaf * dice.Roll(0.45f, 0.8f), dice.Roll(0, 3.14f),
            Lit(colour, nx, ny) * (0.62f + 0.38f * top));
    }
}
