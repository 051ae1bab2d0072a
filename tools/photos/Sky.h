#pragma once

#include "tools/photos/Light.h"

// Paints the sky, its stars and its clouds for a picture with the horizon at the given row.
class Sky
{
public:
    Sky(const Scene& scene, const Light& light, int width, int height, float horizon);

    // The open sky with stars, without the disc.
    Image PaintAir() const;
    // The clouds alone, to be laid over the air.
    Image PaintClouds() const;
    bool HasClouds() const { return !mLayers.empty(); }

private:
    struct Layer
    {
        std::string kind;
        float cover, size, seed, low, high;
        Pixel lit, dark;
    };

    float Density(const Layer& layer, float side, float up) const;
    Pixel CloudAt(const Layer& layer, float side, float up) const;
    void PaintStars(Image& picture) const;

    const Light& mLight;
    std::vector<Layer> mLayers;
    int mWidth, mHeight;
    float mHorizon;
    std::uint32_t mSeed;
    float mMilkyWay;
};
