/*
 * Turns one line of a scene into the light of the whole picture. The constructor picks a preset
 * hour, lets the line replace single values, and derives the direction to the sun. Sky and On then
 * only read these results, so the background and the lit surfaces agree.
 */
#include "tools/photos/Light.h"

namespace {
// The rows below are filled by position, so a new field or a changed order here needs the same
// change in each row.
struct Hour
{
    const char* name;
    std::uint32_t top, middle, low, glow;
    std::uint32_t sun;
    float sunStrength;
    std::uint32_t shade;
    float shadeStrength;
    float sunUp, stars, lamps;
};

const Hour hours[] = {
    {"dawn", 0x4a69b4, 0xe3a0bc, 0xffd2a6, 0xffab62, 0xffbe92, 1.15f, 0x9aa2d4, 0.72f, 0.03f, 0.15f, 0.5f},
    {"morning", 0x3f86cf, 0x8fc3e8, 0xfbe6cb, 0xffe2a8, 0xffe3b8, 1.5f, 0x9fbfe6, 0.62f, 0.34f, 0, 0},
    {"noon", 0x1f6fc4, 0x5fafe8, 0xcfeaf6, 0xffffff, 0xfff6e2, 1.75f, 0xa5c8ee, 0.68f, 0.80f, 0, 0},
    {"golden", 0x3f7cc8, 0xf2bfa6, 0xffd98e, 0xffc168, 0xffc27a, 1.7f, 0x98a0cc, 0.55f, 0.17f, 0, 0.15f},
    {"sunset", 0x33407f, 0xc8668a, 0xffa765, 0xff8338, 0xff9a62, 1.25f, 0x7f78b4, 0.55f, 0.06f, 0.05f, 0.55f},
    {"dusk", 0x141d4d, 0x54488f, 0xe88f86, 0xe8705a, 0xc890b4, 0.50f, 0x6a74bc, 0.58f, -0.05f, 0.45f, 1},
    {"night", 0x050a22, 0x0d1f4a, 0x28497c, 0x5f86b8, 0xa8c4f0, 0.42f, 0x42609f, 0.40f, 0.62f, 1, 1},
    {"grey", 0x7d93a8, 0xa9bac6, 0xd5dbdb, 0xe8e8e0, 0xe8eaec, 0.55f, 0xb0bcc8, 0.85f, 0.5f, 0, 0.2f},
};

const Hour& FindHour(const SceneLine& line)
{
    for (const Hour& hour : hours)
        if (line.noun == hour.name)
            return hour;
    // An unknown word counts as noon, found by its place in the table. Rows put before noon would
    // change this fallback.
    return hours[2];
}
}

Light::Light(const SceneLine& line)
{
    const Hour& hour = FindHour(line);
    top = line.Colour("top", hour.top);
    middle = line.Colour("middle", hour.middle);
    low = line.Colour("low", hour.low);
    glow = line.Colour("glow", hour.glow);
    // "bright" scales the sun but leaves the shade alone, so it changes the contrast as well:
    // golden with 0.5 gives a sun of 0.85.
    sun = line.Colour("light", hour.sun) * (hour.sunStrength * line.Number("bright", 1));
    shade = line.Colour("shade", hour.shade) * hour.shadeStrength;
    sunSide = line.Number("sun", 0.18f);
    sunUp = line.Number("up", hour.sunUp);
    stars = line.Number("stars", hour.stars);
    lamps = line.Number("lamps", hour.lamps);
    haze = line.Number("haze", 1);
    isMoon = line.noun == std::string("night");
    // The ground is lit more from the side than the disc in the picture would do, which shows its shape.
    const float side = sunSide < 0 ? -0.75f : 0.75f, height = 0.32f + std::max(0.0f, sunUp) * 0.9f, front = -0.28f;
    // Makes the direction one unit long, as On needs. The height is at least 0.32 even with the
    // sun below the horizon, so the length can't be zero. Front is negative because z points away
    // from us and the light has to fall on the sides we see.
    const float length = std::sqrt(side * side + height * height + front * front);
    toSun[0] = side / length;
    toSun[1] = height / length;
    toSun[2] = front / length;
}

Pixel Light::Sky(float side, float up) const
{
    const float height = std::max(0.0f, up) / 0.8f;
    // The two blends overlap between 0.18 and 0.42, so the middle colour passes into the top one
    // without a visible band.
    Pixel colour = Mix(low, middle, Smooth(-0.12f, 0.42f, height));
    colour = Mix(colour, top, Smooth(0.18f, 1.05f, height));
    // The glow stays at the horizon when the sun sinks further, as at dusk with -0.05. A low sun
    // gets a flatter glow, because height counts 1.7 times.
    const float dx = side - sunSide, dy = (up - std::max(sunUp, -0.02f)) * (sunUp < 0.2f ? 1.7f : 1.0f);
    const float far = std::sqrt(dx * dx + dy * dy);
    const float near = 0.55f * std::exp(-far * 9) + 0.4f * std::exp(-far * 3.2f);
    const float strength = isMoon ? 0.35f : 1;
    return Mix(colour, glow * 1.25f, Clamp01(near * strength));
}

Pixel Light::On(float x, float y, float z, float shadow) const
{
    const float facing = x * toSun[0] + y * toSun[1] + z * toSun[2];
    // The normal should have length one. Shade gives 1 for ground facing up, 0.72 for a wall and
    // 0.44 for an underside. A shadow of 0 takes away the sun but not the shade.
    return shade * (0.72f + 0.28f * y) + sun * (std::max(0.0f, facing) * shadow);
}
