#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"
#include "tools/photos/View.h"

// A rock face across the picture, with ledges, cracks and bushes. Where water falls over it, its edge is a little
// lower and the rock behind is hollow and wet.
class Cliff
{
public:
    Cliff(const SceneLine& line, const Scene& scene, const View& view);

    // The cliff that stands so far away, if there is one.
    static const SceneLine* Find(const Scene& scene, float z);

    // Height of its edge above its foot, so many metres to the side of the picture's middle.
    float Edge(float x) const;
    // The side that we see, with its foot in the middle of the picture.
    Sprite Paint(const Light& light, float scale) const;

private:
    struct Channel
    {
        float x, half;
    };

    // How near 0 to 1 a place is to falling water; reach widens the water's bed.
    float Water(float x, float reach) const;
    float Rock(float x, float up) const;
    // How much of a place so far under the edge bushes and moss have taken.
    float Green(float x, float up, float under, float flat) const;
    Pixel Colour(float x, float up, float green, float steep) const;

    // How far each place stands out, in metres, how green it is, and the height of the edge above it.
    struct Face
    {
        Grid<float> relief, green;
        std::vector<float> edge;
    };
    Face Carve(int width, int height, float scale) const;

    float mLeft, mRight, mHigh, mUnit, mSeed, mBushes;
    Pixel mRock, mLeaves[2];
    std::vector<Channel> mChannels;
};
