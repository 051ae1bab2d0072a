#pragma once

#include "tools/photos/Scene.h"

// The shape and the colours of the land of a scene.
class Terrain
{
public:
    enum class Land
    {
        Alps,
        Hills,
        Dunes,
        Karst,
        Volcano,
        Canyon,
        Islands,
        Cliffs,
        Fjord,
        Plain,
        Clouds,
        Sea,
        Reef,
        Ice,
        Terraces,
        Salt,
        Moon,
        Lava,
        Stacks
    };

    explicit Terrain(const Scene& scene);

    // Height above the water; below 0 is the bed. More detail adds smaller bumps.
    float Height(float x, float z, int detail) const;
    // The colour of the ground itself; steep is 0 on flat ground and 1 on a wall.
    Pixel Ground(float x, float z, float height, float steep) const;
    // The towers of karst have bumps and hollows that the land's height can't tell: how much light each gets.
    float Rugged(float x, float z, float height, float steep) const;
    // How much of the sky a field or a flat under water mirrors here, and how the ground glows by itself.
    float Wet(float x, float z, float height, float steep) const;
    Pixel Ember(float x, float z, float height) const;
    // The colour of that water.
    Pixel Pool() const { return mPool; }
    // How densely trees stand there, 0 to 1; which ones, and how high they grow.
    float WoodsAt(float x, float z, float height) const;
    Pixel Leaves(float x, float z) const;
    const char* Tree() const { return mHasSpruce ? "pine" : "oak"; }
    float TreeHeight() const { return mHasSpruce ? 22 : 14; }
    bool IsSnowy() const { return mSeason == "winter"; }
    // No land is higher than this.
    float Highest() const { return mHigh * 1.7f + 150; }
    bool HasWater() const { return mHasWater; }
    bool IsCloud() const { return mKind == Land::Clouds; }
    // Fields in steps have edges all over, which would fray if each pixel saw a single place of the land.
    int LooksPerPixel() const { return mKind == Land::Terraces ? 4 : 1; }

private:
    float Inland(float x, float z) const;
    // A place, its distance from the water, the same place in mountain widths, and how far the land has risen there.
    struct Site
    {
        float x, z, inland, px, pz, rise;
        int detail;
    };

    float Shape(float x, float z, float inland, int detail) const;
    float Peaks(const Site& at) const;
    float Hills(const Site& at) const;
    float Seabed(const Site& at) const;
    float Dunes(const Site& at) const;
    float Karst(const Site& at) const;
    float Cone(const Site& at) const;
    float Mesas(const Site& at) const;
    float Headland(const Site& at) const;
    float Billows(const Site& at) const;
    float Icebergs(const Site& at) const;
    float Steps(const Site& at) const;
    float Stacks(float x, float z, int detail) const;
    float Crater(float x, float z) const;
    float Valley(float x, float z) const;
    float Towers(float x, float z, int detail) const;
    bool IsMountain() const { return mKind == Land::Alps || mKind == Land::Fjord || mKind == Land::Volcano; }
    Pixel Cover(float x, float z, float height, float steep) const;
    Pixel Grass(float x, float z) const;

    Land mKind;
    std::string mSeason;
    float mShore, mBank, mFar, mHigh, mGap, mOpen, mArms, mSnow, mWoods, mSize, mSeed, mRough, mPeakX, mBare, mNear,
        mSummit, mStep, mWet, mLava;
    bool mHasWater, mHasSpruce;
    Pixel mTint, mRock, mSand, mPool;
};
