#pragma once

#include "tools/photos/Scene.h"

// The shape and the colours of the land of a scene.
class Terrain
{
public:
    explicit Terrain(const Scene& scene);

    // Height above the water; below 0 is the bed. More detail adds smaller bumps.
    float Height(float x, float z, int detail) const;
    // The colour of the ground itself; steep is 0 on flat ground and 1 on a wall.
    Pixel Ground(float x, float z, float height, float steep) const;
    bool IsSnowy() const { return mSeason == "winter"; }
    bool HasWater() const { return mHasWater; }
    bool IsCloud() const { return mKind == "clouds"; }

private:
    float Inland(float x, float z) const;
    float Shape(float x, float z, float inland, int detail) const;
    float Valley(float x, float z) const;
    float Towers(float x, float z, int detail) const;
    float Canopy(float x, float z) const;
    float WoodsAt(float x, float z, float height) const;
    Pixel Cover(float x, float z, float height, float steep) const;
    Pixel Leaves(float x, float z) const;
    Pixel Grass(float x, float z) const;

    std::string mKind, mSeason;
    float mShore, mBank, mFar, mHigh, mGap, mOpen, mArms, mSnow, mWoods, mSize, mSeed, mRough, mPeakX, mBare, mNear;
    bool mHasWater, mHasSpruce;
    Pixel mTint, mRock, mSand;
};
