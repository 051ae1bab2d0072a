/*
 * Works out how high the land is at a point. Shape gathers the point, its scaled coordinates and
 * the distance from the shore in a Site and picks the formula for the kind of land. Many formulas
 * multiply mHigh by noise, by Valley, which keeps the view open, and by a ramp over inland, so
 * that land starts low at the shore. Stacks stands outside that choice and also returns depths
 * below 0. detail limits the layers of noise where a formula passes it on.
 */
#include "tools/photos/Noise.h"
#include "tools/photos/Terrain.h"

// Leaves the middle of the picture open: 0 in the opening, 1 beside it.
float Terrain::Valley(float x, float z) const
{
    // Near the eye the opening keeps its width, so that nobody looks out of a gorge.
    const float side = x / std::max(z, mNear) - mGap;
    // The 0.004 rounds the bottom: in the middle the root is 0.063, not 0. With mOpen 0.4 and mGap
    // 0, x 100 at z 500 gives 0.21, about half-way up the side.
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
            // The chances depend on the cell alone, so points in neighbouring cells agree on where
            // a tower stands. It can reach over the edge of its cell; hence the search through
            // nine.
            const float chanceA = Noise(cx * 0.71f + 0.5f, cz * 0.53f + 0.2f),
                        chanceB = Noise(cx * 0.37f + 7.3f, cz * 0.91f + 3.7f);
            const float ox = px - (cx + 0.5f + chanceA * 0.4f), oz = pz - (cz + 0.5f + chanceB * 0.4f);
            const float radius = 0.30f + 0.10f * chanceB;
            const float plain = std::sqrt(ox * ox + oz * oz) / radius;
            if (plain > 1.2f)
                continue;
            const float away = plain + 0.10f * Noise(px * 9, pz * 9);
            // The cube keeps the top broad and the walls steep: 0.5 gives 0.875, but 0.9 just
            // 0.271. Towers that overlap do not add up; the higher one wins.
            if (away < 1)
                best = std::max(best, (1 - away * away * away) * (0.62f + 0.5f * chanceA));
        }
    return best * (1 + 0.10f * Layers(px * 8, pz * 8, std::min(detail, 5)));
}

// The nearest of the round hollows that are dealt out over the land: how deep it is here, negative on its rim.
float Terrain::Crater(float x, float z) const
{
    const float fx = std::floor(x), fz = std::floor(z);
    float depth = 0;
    for (int dz = -1; dz <= 1; ++dz)
        for (int dx = -1; dx <= 1; ++dx) {
            const float cx = fx + dx, cz = fz + dz, chance = Noise(cx * 0.71f + mSeed, cz * 0.53f + 0.2f),
                        other = Noise(cx * 0.37f + 7.3f, cz * 0.91f + mSeed);
            const float ox = x - cx - 0.5f - chance * 0.35f, oz = z - cz - 0.5f - other * 0.35f;
            const float away = std::sqrt(ox * ox + oz * oz) / (0.30f + 0.16f * other);
            // At 1.6 the rim is down to exp(-7.9), less than a thousandth, so the cut leaves no
            // edge.
            if (away < 1.6f)
                depth += (0.5f + chance * 0.5f) *
                         (Smooth(1, 0.45f, away) - 0.45f * std::exp(-(away - 1.05f) * (away - 1.05f) * 26));
        }
    return depth;
}

float Terrain::Peaks(const Site& at) const
{
    const float foot = Smooth(0, 900, at.inland) * 34 * (1.2f + 1.4f * Layers(at.x / 420 + mSeed, at.z / 420, 3));
    const float valley = mKind == Land::Fjord ? Valley(at.x, at.z) * Smooth(0, 500, at.inland)
                                              : at.rise * at.rise * (0.34f + 0.66f * Valley(at.x, at.z));
    const float massif = Massif(at.px, at.pz, at.detail);
    float height = valley * std::pow(massif * 1.3f, 1.2f + mRough * 0.3f);
    if (mSummit > 0) {
        // One mountain of its own closes the valley; its ridges run down from the top.
        const float dx = at.x - mPeakX, dz = at.z - mFar, far = std::sqrt(dx * dx + dz * dz) + 1;
        // dx / far and dz / far give a direction, so the noise stays the same along a ray and the
        // ridges run straight down. The 1 added to far prevents a division by 0 at the top.
        const float away = far / (mHigh * 0.74f) * (1 - 0.45f * Layers(dx / far * 1.7f + mSeed, dz / far * 1.7f, 2));
        if (away < 1)
            height += mSummit * std::pow(1 - away, 1.4f) * (0.85f + 0.55f * massif);
    }
    return foot + mHigh * height;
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
    // Crests lie where the noise crosses 0, and are blunted there to 0.96. z runs faster than x,
    // so they are long across the picture and close behind each other.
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
    // The gullies follow the angle round the peak and would crowd together at the top, so they
    // fade out towards it.
    const float gully = 0.035f * Layers(std::atan2(dz, dx) * 5 + mSeed, away * 1.5f, std::min(at.detail, 6)) *
                        Smooth(0.05f, 0.3f, away);
    // The cut at about 0.86 flattens the top, roughly within away 0.063. Ember lets the crater
    // glow from 0.80 to 0.86 of mHigh, so the two must fit.
    const float cone = std::min(std::pow(std::max(0.0f, 1 - away), 2.3f), 0.86f + 0.02f * Noise(at.x * 0.004f, 2));
    return mHigh * std::max(0.0f, cone + gully * cone) +
           70 * Smooth(0, 900, at.inland) * (0.6f + Layers(at.x / 700 + mSeed, at.z / 700, 5));
}

float Terrain::Mesas(const Site& at) const
{
    const float height = Clamp01(0.42f + 0.85f * Layers(at.px * 0.75f, at.pz * 0.75f, 4)) *
                         (0.1f + 0.9f * Valley(at.x, at.z)) * Smooth(60, 500, at.inland - 500);
    const float steps = height * 4, whole = std::floor(steps);
    // Four storeys, with a steep wall between 0.42 and 0.62 of each and gentle ground otherwise.
    // Height 0.6 is 2.4 steps and gives 2.032 / 4 = 0.508; 0.7 is 2.8 steps and gives 2.984 / 4 =
    // 0.746.
    return mHigh * (whole + Smooth(0.42f, 0.62f, steps - whole) * 0.92f + (steps - whole) * 0.08f) / 4 +
           1.2f * Layers(at.x / 9, at.z / 9, std::min(at.detail, 4));
}

float Terrain::Headland(const Site& at) const
{
    // The sign puts the land on the outer side of the gap: x / z of -0.5 with mGap -0.2 gives 0.3,
    // just like 0.5 with 0.2.
    const float edge = (at.x / at.z - mGap) * (mGap < 0 ? -1.0f : 1.0f);
    const float land = (edge - 0.06f) * at.z + 30 * Layers(at.z / 110 + mSeed, at.x / 110, 6) +
                       9 * Ridges(at.z / 26 + mSeed, at.x / 26, 4) - std::max(0.0f, mShore - at.z) * 0.6f;
    return Smooth(0, 6, land) * mHigh * (0.85f + 0.3f * Layers(at.x / 160, at.z / 160 + mSeed, 4)) *
           (0.55f + 0.45f * Smooth(60, 700, at.z));
}

float Terrain::Billows(const Site& at) const
{
    const float heap = 0.5f + 0.7f * Noise(at.px * 1.2f, at.pz * 1.2f);
    // The absolute value folds the noise into round lumps with sharp creases between them.
    const float puff = std::fabs(Noise(at.px * 2.9f, at.pz * 2.9f)) +
                       0.5f * std::fabs(Noise(at.px * 6.1f + 3, at.pz * 6.1f)) +
                       0.22f * std::fabs(Noise(at.px * 13, at.pz * 13 + 5));
    return mHigh * (0.45f + 0.55f * Smooth(200, mFar, at.z)) * (0.5f * heap + 0.5f * puff * (0.5f + heap)) *
           (0.5f + 0.5f * Valley(at.x, at.z));
}

float Terrain::Icebergs(const Site& at) const
{
    const float sharp = Ridges(at.px * 1.6f, at.pz * 1.6f, std::min(at.detail, 6));
    // Ridges below about 0.29 give 0 and leave gaps between the bergs.
    return mHigh * Smooth(0, 25, at.inland) * (0.2f + 0.8f * Valley(at.x, at.z)) * std::max(0.0f, sharp * 1.9f - 0.55f);
}

// Fields that follow the slope in steps, each with a low bank of earth.
float Terrain::Steps(const Site& at) const
{
    const float slope = mHigh * Smooth(0, mFar * 0.5f, at.inland - mNear) * (0.25f + 0.75f * Valley(at.x, at.z)) *
                        std::max(0.05f, 0.55f + 0.7f * Layers(at.px, at.pz, 3));
    const float steps = slope / mStep, whole = std::floor(steps), part = steps - whole;
    // A field is flat up to 0.70 of its step, then comes the bank, and from 0.84 the rise to the
    // next. With mStep 2 a slope of 7.0 gives 6.0, and 7.6 gives 6.2, the top of the bank.
    const float stairs =
        mStep * (whole + Smooth(0.84f, 1, part) + 0.10f * Smooth(0.70f, 0.78f, part) * Smooth(0.9f, 0.8f, part));
    // Far away they are finer than a pixel and would show as a grid of dots.
    return Mix(stairs, slope, Smooth(60, 160, at.z / mStep));
}

// Rocks that stand in the sea like towers with meadows on top. Round each the water is shallow.
float Terrain::Stacks(float x, float z, int detail) const
{
    const float cell = 240 * mSize, px = x / cell + mSeed, pz = z / cell;
    float top = 0, nearest = 9;
    for (int dz = -1; dz <= 1; ++dz)
        for (int dx = -1; dx <= 1; ++dx) {
            const float cx = std::floor(px) + dx, cz = std::floor(pz) + dz,
                        chance = Noise(cx * 0.71f + 0.5f, cz * 0.53f + 0.2f),
                        other = Noise(cx * 0.37f + 7.3f, cz * 0.91f + 3.7f);
            const float middleX = cx + 0.5f + chance * 0.4f, middleZ = cz + 0.5f + other * 0.4f;
            // The middle of the rock is tested, not the point, so a rock stands whole or not at
            // all. mSeed is taken off because px contains it, and 0.1 guards the division.
            const float side = std::fabs((middleX - mSeed) / std::max(0.1f, middleZ) - mGap);
            // They leave the middle open and keep away from the eye.
            if (middleZ * cell < mShore || side < mOpen * 0.4f)
                continue;
            const float ox = px - middleX, oz = pz - middleZ;
            const float plain = std::sqrt(ox * ox + oz * oz) / (0.20f + 0.12f * other);
            // Noted before the skip below, since a rock too far off to raise the ground still
            // shapes the seabed: -0.5 up to a distance of 0.9, sinking to -6 at 2.2.
            nearest = std::min(nearest, plain);
            if (plain > 1.4f)
                continue; // no roughness reaches so far
            const float away = plain + 0.30f * Layers(x / 26, z / 26, std::min(detail, 7));
            // Half-way up there is a ledge, as broad as the sea has left it.
            const float ledge = 0.45f + 0.3f * other;
            const float rock =
                ledge * Smooth(1, 0.88f, away) + (1 - ledge) * Smooth(0.84f, 0.70f, away + 0.1f * chance);
            top = std::max(top, rock * (0.7f + 0.8f * chance) * (1.06f - 0.14f * away));
        }
    const float height = mHigh * top * (1 + 0.05f * Layers(x / 40, z / 40, 3));
    return height > 0.5f ? height : -0.5f - 5.5f * Smooth(0.9f, 2.2f, nearest);
}

float Terrain::Shape(float x, float z, float inland, int detail) const
{
    const float wave = mHigh * mSize;
    // Scaling by mHigh * mSize makes high land broad as well, so its slopes stay alike. rise
    // climbs over at least 60, even if mFar lies close to mShore. The fields are filled by
    // position.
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
    case Land::Terraces:
        return Steps(at);
    case Land::Moon:
        // Crater is subtracted, so its negative rim becomes a raised ring. Large hollows lie about
        // 70 apart, small ones about 15.
        return mHigh * (0.4f + at.rise * (0.5f + 0.8f * Layers(at.px, at.pz, 4))) - 9 * Crater(x / 70, z / 70) -
               2.2f * Crater(x / 15, z / 15 + 4) + 0.3f * Layers(x / 3, z / 3, 3);
    case Land::Salt:
    case Land::Lava:
        return Hills(at) + (mKind == Land::Lava ? 0.5f : 0.03f) * Layers(x / 5, z / 5, std::min(detail, 4));
    // Stacks has a method of its own that needs no Site, so both kinds give 0 here.
    case Land::Stacks:
    case Land::Sea:
        break;
    }
    return 0;
}
