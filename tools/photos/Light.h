#pragma once

#include "tools/photos/Scene.h"

// The light of an hour: the colours of the sky, where the sun or moon stands, and what it does to the ground.
// Places in the sky are counted in picture widths: sideways from the middle and up from the horizon.
struct Light
{
    explicit Light(const SceneLine& hour);

    // The sky without sun disc, stars and clouds.
    Pixel Sky(float side, float up) const;
    // What far things fade into.
    Pixel Haze(float side) const { return Sky(side, 0.03f); }
    // How strongly a surface that looks along x, y (up), z (away from us) is lit.
    Pixel On(float x, float y, float z, float shadow = 1) const;

    // Things are drawn facing the sun: 1 where that is to the right, -1 to the left.
    float Forward() const { return toSun[0] < 0 ? -1.0f : 1.0f; }

    Pixel top, middle, low, glow;
    Pixel sun, shade;
    float sunSide = 0, sunUp = 0;
    float stars = 0, lamps = 0;
    bool isMoon = false;
    float toSun[3] = {0, 1, 0};
    float haze = 1;
};
