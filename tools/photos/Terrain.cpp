#include "tools/photos/Terrain.h"

#include "tools/photos/Noise.h"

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
    {"ice", Terrain::Land::Ice, 150, 1500, 120, 2.2f, 0, 0, 0x9fd2ea, 0xdff2fb},
};

const Habit& FindHabit(const std::string& kind)
{
    for (const Habit& habit : habits)
        if (kind == habit.name)
            return habit;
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
    mSize = line.Number("size", 1) * habit.size;
    mSeed = line.Number("seed", static_cast<float>(scene.seed % 211)) * 7.31f;
    mRough = line.Number("rough", 1);
    mBare = line.Number("bare", 0);
    mPeakX = mGap * mFar;
    mHasSpruce = mKind == Land::Alps || mKind == Land::Fjord || mKind == Land::Volcano || mSeason == "winter";
    mHasWater = line.Number("water", mKind == Land::Clouds || mKind == Land::Plain || mKind == Land::Dunes ||
                                             mKind == Land::Canyon || mKind == Land::Reef
                                         ? 0
                                         : 1) > 0;
    mNear = mHasWater ? 1 : std::min(400.0f, mFar * 0.35f);
    mTint = line.Colour("tint", 0xffffff);
    mRock = line.Colour("rock", habit.rock);
    mSand = line.Colour("sand", habit.sand);
}

// Metres from the water's edge, negative on the water.
float Terrain::Inland(float x, float z) const
{
    if (!mHasWater)
        return 500 + z;
    const float side = std::fabs(x / z - mGap);
    float shore =
        mShore * (1 + 0.32f * Noise(x / mShore * 2.2f + mSeed, 3.1f) + 0.06f * Noise(x / mShore * 11 + mSeed, 8.1f));
    shore *= 1 - mArms * Smooth(0.12f, 0.5f, side);
    const float beyond = z - shore;
    if (mBank <= 0)
        return beyond;
    const float bank = mBank * (1 + 0.35f * Noise(x / mBank * 1.3f + mSeed, 1.7f) + 0.08f * Noise(x / mBank * 6, 2.2f));
    return std::max(beyond, (bank - z) * 0.6f);
}

// Leaves the middle of the picture open: 0 in the opening, 1 beside it.
float Terrain::Valley(float x, float z) const
{
    // Near the eye the opening keeps its width, so that nobody looks out of a gorge.
    const float side = x / std::max(z, mNear) - mGap;
    return mOpen <= 0 ? 1 : Smooth(0, mOpen, std::sqrt(side * side + 0.004f));
}

float Terrain::Towers(float x, float z, int detail) const
{
    const float cell = 330 * mSize;
    const float px = x / cell + mSeed, pz = z / cell;
    float best = 0;
    for (int dz = -1; dz <= 1; ++dz)
        for (int dx = -1; dx <= 1; ++dx) {
            const float cx = std::floor(px) + dx, cz = std::floor(pz) + dz;
            const float chanceA = Noise(cx * 0.71f + 0.5f, cz * 0.53f + 0.2f),
                        chanceB = Noise(cx * 0.37f + 7.3f, cz * 0.91f + 3.7f);
            const float ox = px - (cx + 0.5f + chanceA * 0.4f), oz = pz - (cz + 0.5f + chanceB * 0.4f);
            const float radius = 0.30f + 0.10f * chanceB;
            const float away = std::sqrt(ox * ox + oz * oz) / radius + 0.10f * Noise(px * 9, pz * 9);
            if (away < 1)
                best = std::max(best, (1 - away * away * away) * (0.62f + 0.5f * chanceA));
        }
    return best * (1 + 0.10f * Layers(px * 8, pz * 8, std::min(detail, 5)));
}

float Terrain::Peaks(const Site& at) const
{
    const float foot = Smooth(0, 900, at.inland) * 34 * (1.2f + 1.4f * Layers(at.x / 420 + mSeed, at.z / 420, 3));
    const float valley = mKind == Land::Fjord ? Valley(at.x, at.z) * Smooth(0, 500, at.inland)
                                              : at.rise * at.rise * (0.34f + 0.66f * Valley(at.x, at.z));
    return foot + mHigh * valley * std::pow(Ridges(at.px, at.pz, at.detail) * 1.05f, 1.2f + mRough * 0.3f);
}

float Terrain::Hills(const Site& at) const
{
    const float rise = mKind == Land::Plain ? at.rise : Smooth(0, 500, at.inland);
    const int detail = std::min(at.detail, mKind == Land::Islands ? 7 : 5);
    return mHigh * rise * (0.25f + 0.75f * Valley(at.x, at.z)) *
           std::max(0.02f, 0.5f + 0.62f * Layers(at.px, at.pz, detail));
}

float Terrain::Seabed(const Site& at) const
{
    return mHigh * (0.3f + 0.7f * Valley(at.x, at.z)) * (0.5f + Layers(at.px, at.pz, 4));
}

float Terrain::Dunes(const Site& at) const
{
    const float bend = Noise(at.px * 0.6f, at.pz * 0.6f) * 0.8f;
    // The wind takes the edge off a crest.
    const auto blunt = [](float noise) { return 1 - std::sqrt(noise * noise + 0.0016f); };
    const float crest = blunt(Noise(at.px * 0.8f + bend, at.pz * 1.9f + bend));
    const float small = blunt(Noise(at.px * 2.6f + bend, at.pz * 5.2f));
    return mHigh * Smooth(0, 160, at.inland) * (0.10f + 0.90f * Smooth(10, mFar, at.z)) *
           (0.4f + 0.6f * Valley(at.x, at.z)) * (crest * crest * 0.85f + small * small * 0.12f);
}

float Terrain::Karst(const Site& at) const
{
    return Smooth(0, 60, at.inland) *
           (3 + mHigh * (0.15f + 0.85f * Valley(at.x, at.z)) * Towers(at.x, at.z, at.detail));
}

float Terrain::Cone(const Site& at) const
{
    const float dx = at.x - mPeakX, dz = at.z - mFar, away = std::sqrt(dx * dx + dz * dz) / (mHigh * 2.1f * mSize);
    const float gully = 0.035f * Layers(std::atan2(dz, dx) * 5 + mSeed, away * 1.5f, std::min(at.detail, 6)) *
                        Smooth(0.05f, 0.3f, away);
    const float cone = std::min(std::pow(std::max(0.0f, 1 - away), 2.3f), 0.86f + 0.02f * Noise(at.x * 0.004f, 2));
    return mHigh * std::max(0.0f, cone + gully * cone) +
           70 * Smooth(0, 900, at.inland) * (0.6f + Layers(at.x / 700 + mSeed, at.z / 700, 5));
}

float Terrain::Mesas(const Site& at) const
{
    const float height = Clamp01(0.42f + 0.85f * Layers(at.px * 0.75f, at.pz * 0.75f, 4)) *
                         (0.1f + 0.9f * Valley(at.x, at.z)) * Smooth(60, 500, at.inland - 500);
    const float steps = height * 4, whole = std::floor(steps);
    return mHigh * (whole + Smooth(0.42f, 0.62f, steps - whole) * 0.92f + (steps - whole) * 0.08f) / 4 +
           1.2f * Layers(at.x / 9, at.z / 9, std::min(at.detail, 4));
}

float Terrain::Headland(const Site& at) const
{
    const float edge = (at.x / at.z - mGap) * (mGap < 0 ? -1.0f : 1.0f);
    const float land = (edge - 0.06f) * at.z + 30 * Layers(at.z / 110 + mSeed, at.x / 110, 6) +
                       9 * Ridges(at.z / 26 + mSeed, at.x / 26, 4) - std::max(0.0f, mShore - at.z) * 0.6f;
    return Smooth(0, 6, land) * mHigh * (0.85f + 0.3f * Layers(at.x / 160, at.z / 160 + mSeed, 4)) *
           (0.55f + 0.45f * Smooth(60, 700, at.z));
}

float Terrain::Billows(const Site& at) const
{
    const float heap = 0.5f + 0.7f * Noise(at.px * 1.2f, at.pz * 1.2f);
    const float puff = std::fabs(Noise(at.px * 2.9f, at.pz * 2.9f)) +
                       0.5f * std::fabs(Noise(at.px * 6.1f + 3, at.pz * 6.1f)) +
                       0.22f * std::fabs(Noise(at.px * 13, at.pz * 13 + 5));
    return mHigh * (0.45f + 0.55f * Smooth(200, mFar, at.z)) * (0.5f * heap + 0.5f * puff * (0.5f + heap)) *
           (0.5f + 0.5f * Valley(at.x, at.z));
}

float Terrain::Icebergs(const Site& at) const
{
    const float sharp = Ridges(at.px * 1.6f, at.pz * 1.6f, std::min(at.detail, 6));
    return mHigh * Smooth(0, 25, at.inland) * (0.2f + 0.8f * Valley(at.x, at.z)) * std::max(0.0f, sharp * 1.9f - 0.55f);
}

float Terrain::Shape(float x, float z, float inland, int detail) const
{
    const float wave = mHigh * mSize;
    const Site at{x, z, inland, x / wave + mSeed, z / wave, Smooth(0, std::max(60.0f, mFar - mShore), inland), detail};
    switch (mKind) {
    case Land::Alps:
    case Land::Fjord:
        return Peaks(at);
    case Land::Hills:
    case Land::Plain:
    case Land::Islands:
        return Hills(at);
    case Land::Reef:
        return Seabed(at);
    case Land::Dunes:
        return Dunes(at);
    case Land::Karst:
        return Karst(at);
    case Land::Volcano:
        return Cone(at);
    case Land::Canyon:
        return Mesas(at);
    case Land::Cliffs:
        return Headland(at);
    case Land::Clouds:
        return Billows(at);
    case Land::Ice:
        return Icebergs(at);
    case Land::Sea:
        break;
    }
    return 0;
}

float Terrain::WoodsAt(float x, float z, float height) const
{
    if (mWoods <= 0 || height < 2.5f)
        return 0;
    const float line = mKind == Land::Alps || mKind == Land::Fjord || mKind == Land::Volcano
                           ? 1 - Smooth(0.13f, 0.22f, height / mHigh + 0.04f * Noise(x / 90, z / 90))
                           : 1;
    return line * Smooth(0.42f, 0.6f, mWoods + 0.45f * Layers(x / 260 + mSeed, z / 260, 3));
}

// The tops of a wood seen from afar.
float Terrain::Canopy(float x, float z) const
{
    const float cell = 6.2f, px = x / cell, pz = z / cell;
    const float fx = std::floor(px), fz = std::floor(pz);
    float best = 0;
    for (int dz = 0; dz <= 1; ++dz)
        for (int dx = 0; dx <= 1; ++dx) {
            const float cx = fx + dx, cz = fz + dz;
            const float chance = Noise(cx * 0.77f + 0.3f, cz * 0.59f + 0.7f),
                        other = Noise(cx * 0.43f + 9.1f, cz * 0.87f + 4.2f);
            const float ox = px - cx - chance * 0.8f, oz = pz - cz - other * 0.8f;
            const float away = ox * ox + oz * oz;
            // Spruces are pointed, leafy trees are round.
            best = std::max(best, (mHasSpruce ? 1 - std::sqrt(away) * 1.9f : 1 - away * 1.9f) * (0.9f + other * 0.8f));
        }
    return std::max(0.0f, best);
}

float Terrain::Height(float x, float z, int detail) const
{
    const float inland = Inland(x, z);
    if (mKind == Land::Cliffs) {
        const float top = Shape(x, z, inland, detail);
        return top > 0.3f ? top : std::max(-6.0f, top - 0.5f);
    }
    if (inland <= 0 || mKind == Land::Sea)
        return std::max(std::min(inland, -1.0f) * 0.09f, -14.0f);
    float height = std::min(inland * 0.10f, 1.4f) + 0.02f;
    if (inland > 4 && (mBank <= 0 || z > mBank * 2))
        height += Shape(x, z, inland, detail);
    else if (mBank > 0 && z <= mBank * 2)
        height = std::min(inland * 0.12f, 0.7f) + 0.12f * (1 + Noise(x * 0.35f, z * 0.35f));
    const float woods = detail > 3 && z > 200 && z < 6000 ? WoodsAt(x, z, height) * Smooth(200, 420, z) : 0;
    return woods > 0 ? height + woods * (mHasSpruce ? 11 : 6.5f) * Canopy(x, z) : height;
}

Pixel Terrain::Leaves(float x, float z) const
{
    const float mottle = Noise(x / 8.1f, z / 8.1f), patch = Noise(x / 160 + 5, z / 160);
    if (mSeason == "spring")
        return Mix(Rgb(0x4f8a34), Mix(Rgb(0x8cbf4a), Rgb(0xf2b6c6), Smooth(0.25f, 0.5f, patch)),
                   Clamp01(0.5f + mottle));
    if (mSeason == "autumn") {
        const Pixel warm = Mix(Rgb(0xd8641f), Rgb(0xf0b030), Clamp01(0.5f + mottle * 1.3f));
        return Mix(warm, Mix(Rgb(0x9c2f1c), Rgb(0x5f7a2e), Smooth(-0.1f, 0.3f, patch)),
                   Smooth(0, 0.5f, patch * 0.8f + mottle * 0.6f));
    }
    if (mSeason == "winter")
        return Mix(Rgb(0x3e5a58), Rgb(0xeaf2fa), Clamp01(0.45f + mottle * 1.1f));
    return Mix(Rgb(0x24502a), Rgb(0x5a8a3a), Clamp01(0.45f + mottle * 0.7f + patch * 0.3f));
}

Pixel Terrain::Grass(float x, float z) const
{
    const float mottle = Layers(x / 14, z / 14, 3), patch = Noise(x / 120 + 9, z / 120);
    if (mSeason == "winter")
        return Mix(Rgb(0xe6eefa), Rgb(0xffffff), Clamp01(0.5f + mottle));
    if (mSeason == "autumn")
        return Mix(Rgb(0xa88a3c), Rgb(0xd8b45c), Clamp01(0.5f + mottle * 0.8f + patch * 0.3f));
    if (mSeason == "spring")
        return Mix(Rgb(0x66a838), Rgb(0xa6d45a), Clamp01(0.5f + mottle * 0.6f + patch * 0.5f));
    return Mix(Rgb(0x4f8a34), Rgb(0x8fb648), Clamp01(0.45f + mottle * 0.7f + patch * 0.4f));
}

Pixel Terrain::Ground(float x, float z, float height, float steep) const
{
    Pixel ground = Cover(x, z, height, steep);
    // Close to the eye the ground shows its grain; sand lies in ripples.
    if (z < 90 && !IsCloud()) {
        const float near = Smooth(90, 25, z);
        const float grain = mKind == Land::Dunes ? 0.10f * std::sin(z * 5.2f + 3 * Noise(x * 0.35f, z * 0.5f))
                                                 : 0.32f * Layers(x * 2.1f, z * 2.1f, 3);
        ground *= 1 + near * grain;
    }
    return ground;
}

Pixel Terrain::Cover(float x, float z, float height, float steep) const
{
    if (mKind == Land::Clouds)
        return mTint;
    if (mKind == Land::Dunes || mKind == Land::Reef)
        return Mix(mSand, mRock, Clamp01(0.3f + 0.5f * Noise(x / 60, z / 60) + steep * 0.4f)) * mTint;
    if (mKind == Land::Canyon) {
        const float band =
            Noise(3.1f, height / 11 + 0.2f * Noise(x / 200, z / 200)) + 0.5f * Noise(9.1f, height / 3.4f);
        return Mix(Mix(mRock, Rgb(0xe8a878), Smooth(0.0f, 0.7f, band)), Rgb(0x8a3f2a), Smooth(0.1f, 0.7f, -band)) *
               mTint;
    }
    if (mKind == Land::Ice)
        return Mix(mRock, Rgb(0xf4fbff), Smooth(0.75f, 0.2f, steep) * 0.8f + 0.2f * Noise(x / 20, height / 4)) * mTint;
    const float woods = WoodsAt(x, z, height) * (1 - Smooth(0.86f, 0.96f, steep));
    const float grain = Layers(x / 30, height / 12 + z / 30, 4);
    Pixel rock = mRock * (0.82f + 0.45f * grain + 0.16f * Noise(x / 90, height / 5));
    if (mKind == Land::Cliffs)
        rock *= 0.92f + 0.30f * Noise(x / 150 + 3, height / 2.4f) + 0.30f * Layers((x + z) / 7, height / 4, 4);
    const float rocky =
        mKind == Land::Cliffs ? Smooth(0.25f, 0.5f, steep) : Smooth(0.45f, 0.7f, steep + 0.25f * grain + mBare);
    Pixel ground = Mix(Grass(x, z), rock, rocky);
    ground = Mix(ground, Leaves(x, z), woods);
    const float beach = mHasWater && mSeason != "winter" ? 1 - Smooth(0.5f, 1.6f, height + 0.4f * grain) : 0;
    ground = Mix(ground, mSand, beach * (1 - woods));
    const float snowAt = height / mHigh + 0.16f * grain - Smooth(0.55f, 0.85f, steep) * 0.30f;
    const float line = mSeason == "winter" ? std::min(mSnow, 0.02f) - 0.02f : mSnow;
    ground = Mix(ground, Rgb(0xf3f7ff), Smooth(line, line + 0.09f, snowAt) * (1 - woods * 0.65f));
    return ground * mTint;
}
