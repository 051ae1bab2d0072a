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
    // The glow as wide as the picture.
    Image mGlowRows;
    std::vector<float> mCorner;
    // Where each colour of a row stands on the curve, four pixels in each.
    std::vector<std::int32_t __attribute__((vector_size(64)))> mIndex;
    float mGlowStrength, mRich;
};
