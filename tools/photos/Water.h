#pragma once

#include "tools/photos/Plate.h"

// Moving water that mirrors what stands around it. Its waves come back to where they were after each loop.
class Water
{
public:
    Water(const Scene& scene, const View& view, float loop);

    // The colours of one row of water at a moment, between two columns; turn runs from 0 to 1 in a loop.
    void PaintRow(int row, int from, int to, float turn, const Plate& plate, const Light& light, const Image& mirror,
                  Pixel* out);

private:
    static constexpr int Waves = 8;
    struct RowWave
    {
        float strength, cycles;
    };

    // A cell of the mirror, and the parts that its neighbours to the right and below have.
    struct Place
    {
        int cell;
        float right, low;
    };

    View mView;
    int mFirst;
    // Parts of a turn, a whole one being 65536, so that they wrap by themselves.
    std::vector<std::uint16_t> mPhases;
    std::vector<RowWave> mRowWaves;
    std::vector<float> mSlope, mCross;
    std::vector<Place> mPlaces;
    float mRough, mMirror, mGlow;
    Pixel mDeep, mShallow;
    bool mHasShallows;
};
