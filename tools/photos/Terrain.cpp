/*
 * Answers how high the land is at a point and how much wood grows there, without storing a map:
 * each answer is worked out from noise and the settings. The constructor takes these from the
 * scene's "place" line, with the habits of that kind of land as defaults. Height first asks Inland
 * how far the point is from the water's edge, and from that chooses between bed, beach and full
 * relief.
 */
#include "tools/photos/Terrain.h"

#include "tools/photos/Noise.h"

#include <set>

namespace {
// What a kind of land is like where the scene doesn't say.
struct Habit
{
    const char* name;
    Terrain::Land kind;
    float shore, far, high, size, snow, woods;
    std::uint32_t rock, sand;
};

const Habit habits[] = {
    {"alps", Terrain::Land::Alps, 260, 3600, 2100, 1.35f, 0.40f, 0.9f, 0x7b7672, 0xb9ab92},
    {"hills", Terrain::Land::Hills, 160, 1800, 190, 3.4f, 9, 0.45f, 0x8a8070, 0xc9b78f},
    {"dunes", Terrain::Land::Dunes, 30, 900, 95, 2.1f, 9, 0, 0xd99a5b, 0xe8b273},
    {"karst", Terrain::Land::Karst, 190, 1500, 330, 1, 9, 0.95f, 0x8f8c7e, 0xb9ab86},
    {"volcano", Terrain::Land::Volcano, 300, 7000, 2600, 1, 0.52f, 0.9f, 0x6d6670, 0xb0a58f},
    {"canyon", Terrain::Land::Canyon, 120, 1500, 300, 2.6f, 9, 0, 0xc0663d, 0xd08a58},
    {"islands", Terrain::Land::Islands, 300, 1800, 150, 3.2f, 9, 0.9f, 0x8d8374, 0xf4dfb2},
    {"cliffs", Terrain::Land::Cliffs, 240, 900, 75, 5, 9, 0, 0xb8a990, 0xdfcc9f},
    {"fjord", Terrain::Land::Fjord, 140, 3200, 1150, 1.7f, 0.6f, 0.75f, 0x6f6d6c, 0xa49a86},
    {"plain", Terrain::Land::Plain, 60, 2600, 70, 7, 9, 0.2f, 0x8a8070, 0xc2a97c},
    {"clouds", Terrain::Land::Clouds, 0, 3000, 420, 2.6f, 9, 0, 0xffffff, 0xffffff},
    {"sea", Terrain::Land::Sea, 90000, 90000, 10, 1, 9, 0, 0x8a8070, 0xc2a97c},
    {"reef", Terrain::Land::Reef, 30, 60, 4, 6, 9, 0, 0xd8c8a0, 0xf0e0b4},
    {"terraces", Terrain::Land::Terraces, 60, 900, 150, 3, 9, 0, 0x8a6a44, 0xc9b78f},
    {"salt", Terrain::Land::Salt, 60, 2600, 34, 9, 9, 0, 0xc8b8b0, 0xf4f2f0},
    {"moon", Terrain::Land::Moon, 60, 1500, 60, 6, 9, 0, 0xa8a6ac, 0xb8b6bc},
    {"lava", Terrain::Land::Lava, 60, 1500, 60, 5, 9, 0, 0x2c2628, 0x2c2628},
    {"stacks", Terrain::Land::Stacks, 120, 900, 80, 1, 9, 0, 0xb0a08c, 0xdfcc9f},
    {"ice", Terrain::Land::Ice, 150, 1500, 120, 2.2f, 0, 0, 0x9fd2ea, 0xdff2fb},
};

const Habit& FindHabit(const std::string& kind)
{
    for (const Habit& habit : habits)
        if (kind == habit.name)
            return habit;
    // An unknown name gets the first row, so alps has to stay at the top of the table.
    return habits[0];
}
}

Terrain::Terrain(const Scene& scene) : mSeason(scene.One("season").noun)
{
    const SceneLine& line = scene.One("place");
    const Habit& habit = FindHabit(line.noun);
    mKind = habit.kind;
    mShore = line.Number("shore", habit.shore);
    mBank = line.Number("bank", 0);
    mFar = line.Number("far", habit.far);
    mHigh = line.Number("high", habit.high);
    mGap = line.Number("gap", 0);
    mOpen = line.Number("open", 0.5f);
    mArms = line.Number("arms", 0.55f);
    mSnow = line.Number("snow", habit.snow);
    mWoods = line.Number("woods", habit.woods);
    // Unlike the other settings, size multiplies the habit instead of replacing it: hills with
    // size=2 get 6.8.
    mSize = line.Number("size", 1) * habit.size;
    // The default stays at or below 210 * 7.31, about 1535, whatever the scene's seed.
    mSeed = line.Number("seed", static_cast<float>(scene.seed % 211)) * 7.31f;
    mRough = line.Number("rough", 1);
    mBare = line.Number("bare", 0);
    mSummit = line.Number("summit", 0);
    // The gap is a slope, x over z, so this is where it arrives at the far distance.
    mPeakX = mGap * mFar;
    mHasSpruce = IsMountain() || mSeason == "winter";
    mStep = line.Number("step", 5);
    mWet = line.Number("wet", 0);
    mLava = line.Number("lava", mKind == Land::Lava ? 1 : 0);
    const std::set<Land> dry = {Land::Clouds,   Land::Plain, Land::Dunes, Land::Canyon, Land::Reef,
                                Land::Terraces, Land::Salt,  Land::Moon,  Land::Lava};
    mHasWater = line.Number("water", dry.contains(mKind) ? 0 : 1) > 0;
    // Without water the near limit is 35% of the far one, up to 400: 315 for dunes, 400 for a
    // plain.
    mNear = mHasWater ? 1 : std::min(400.0f, mFar * 0.35f);
    mTint = line.Colour("tint", 0xffffff);
    mRock = line.Colour("rock", habit.rock);
    mSand = line.Colour("sand", habit.sand);
    mPool = line.Colour("pool", 0xffffff);
}

// Metres from the water's edge, negative on the water.
float Terrain::Inland(float x, float z) const
{
    // Far enough inland for the full relief everywhere.
    if (!mHasWater)
        return 500 + z;
    // Divides by z, which must not be 0. The same goes for mShore below; clouds have a shore of 0
    // but are dry by default and have returned already.
    const float side = std::fabs(x / z - mGap);
    float shore =
        mShore * (1 + 0.32f * Noise(x / mShore * 2.2f + mSeed, 3.1f) + 0.06f * Noise(x / mShore * 11 + mSeed, 8.1f));
    // Away from the gap the shore comes nearer: 200 m with arms 0.55 becomes 90 m from a slope of
    // 0.5 on.
    shore *= 1 - mArms * Smooth(0.12f, 0.5f, side);
    const float beyond = z - shore;
    if (mBank <= 0)
        return beyond;
    const float bank = mBank * (1 + 0.35f * Noise(x / mBank * 1.3f + mSeed, 1.7f) + 0.08f * Noise(x / mBank * 6, 2.2f));
    // Land lies on both sides of the water. With a bank of 20 and a shore of 200, z = 10 gives 6,
    // on land, and z = 100 gives -48, on water.
    return std::max(beyond, (bank - z) * 0.6f);
}

float Terrain::WoodsAt(float x, float z, float height) const
{
    if (mWoods <= 0 || height < 2.5f)
        return 0;
    // On mountains the woods thin out between 13% and 22% of the height, which for 2100 m is 273
    // to 462 m.
    const float line = IsMountain() ? 1 - Smooth(0.13f, 0.22f, height / mHigh + 0.04f * Noise(x / 90, z / 90)) : 1;
    // With woods 0.45 the cover is full only where the noise reaches 0.33, which leaves groves.
    return line * Smooth(0.42f, 0.6f, mWoods + 0.45f * Layers(x / 260 + mSeed, z / 260, 3));
}

float Terrain::Height(float x, float z, int detail) const
{
    const float inland = Inland(x, z);
    if (mKind == Land::Cliffs) {
        const float top = Shape(x, z, inland, detail);
        // Low ground is pushed under water, 0.3 becoming -0.2, so that the cliffs have no flat rim
        // at sea level.
        return top > 0.3f ? top : std::max(-6.0f, top - 0.5f);
    }
    if (mKind == Land::Stacks)
        return Stacks(x, z, detail);
    // The bed falls 0.09 per metre, from -0.09 at the edge to -14 some 156 m out.
    if (inland <= 0 || mKind == Land::Sea)
        return std::max(std::min(inland, -1.0f) * 0.09f, -14.0f);
    // The beach rises 0.1 per metre up to 1.4 at 14 m; the 0.02 keeps it above the water from the
    // start.
    float height = std::min(inland * 0.10f, 1.4f) + 0.02f;
    // Relief starts 4 m inland and beyond twice the bank's width, so the near bank stays low and
    // doesn't block the view.
    if (inland > 4 && (mBank <= 0 || z > mBank * 2))
        height += Shape(x, z, inland, detail);
    else if (mBank > 0 && z <= mBank * 2)
        height = std::min(inland * 0.12f, 0.7f) + 0.12f * (1 + Noise(x * 0.35f, z * 0.35f));
    return height;
}
