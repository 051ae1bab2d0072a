#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Noise.h"
#include "tools/photos/Sprite.h"

// Paints dabs of colour on a sprite, measured in heights of the thing painted: 0,0 is its foot, 0,1 its top.
class Brush
{
public:
    Brush(const Light& light, float height, float halfWidth, std::uint32_t seed);

    void Dab(float x, float y, float length, float width, float angle, Pixel colour, float cover = 1);
    // A limb that gets thinner from one end to the other.
    void Limb(float x0, float y0, float x1, float y1, float width0, float width1, Pixel bark);
    // A ball of leaves lit from the sun's side; middle is the centre of the whole crown.
    void Tuft(float x, float y, float radius, float middleX, float middleY, float crown, Pixel dark, Pixel bright,
              int leaves, float leaf);
    // The colour of something with this colour that faces x, y and a bit towards us.
    Pixel Lit(Pixel colour, float x, float y) const;

    Sprite sprite;
    Dice dice;
    const Light& light;

private:
    float mHeight;
};
