#pragma once

#include "tools/photos/Pixels.h"

// Turns linear light into the picture people see: glow around bright things, soft highlights, rich colours, darker
// corners, and a fine grain against bands in smooth skies.
class Film
{
public:
    Film(int width, int height, float glow, float rich);

    // Three bytes a pixel.
    void Develop(const Image& light, std::vector<std::uint8_t>& bytes);

private:
    void SpreadGlow(const Image& light);
    static void Blur(Image& picture, int radius);
    void DevelopRow(const Pixel* light, int row, int height, std::uint8_t* out);

    std::vector<std::uint16_t> mCurve;
    std::vector<std::uint16_t> mGrain;
    Image mGlow, mWideGlow;
    std::vector<Pixel> mGlowRow;
    std::vector<float> mCorner;
    std::vector<Pixel> mRow;
    std::vector<int> mIndex;
    float mGlowStrength, mRich;
};
