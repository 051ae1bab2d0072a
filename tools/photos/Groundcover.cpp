/*
 * Gives a point of the land its colour and surface from its place, height and steepness. Ground
 * starts from Cover and adds a grain close to the eye. Cover answers at once for lands with a look
 * of their own, and otherwise lays grass, rock, leaves, sand and snow over each other in that
 * order, with the tint last. Rugged, Wet and Ember stand apart: a factor for brightness, a share
 * of water and a glow. Nothing is stored here, so they may be called in whatever order.
 */
#include "tools/photos/Noise.h"
#include "tools/photos/Terrain.h"

Pixel Terrain::Leaves(float x, float z) const
{
    const float mottle = Noise(x / 8.1f, z / 8.1f), patch = Noise(x / 160 + 5, z / 160);
    if (mSeason == "spring")
        return Mix(Rgb(0x4f8a34), Mix(Rgb(0x8cbf4a), Rgb(0xf2b6c6), Smooth(0.25f, 0.5f, patch)),
                   Clamp01(0.5f + mottle));
    if (mSeason == "autumn") {
        const Pixel warm = Mix(Rgb(0xd8641f), Rgb(0xf0b030), Clamp01(0.5f + mottle * 1.3f));
        // The sum decides between warm leaves at 0 or below and the red and green ones from 0.5
        // up: patch 0.3 with mottle 0.1 gives 0.24 + 0.06 = 0.30, a blend.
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
        // The falling edges give 0 at 90 and 1 at 25, so the grain has faded out just where the
        // condition above stops and no seam shows.
        const float near = Smooth(90, 25, z);
        const float grain = mKind == Land::Dunes ? 0.10f * std::sin(z * 5.2f + 3 * Noise(x * 0.35f, z * 0.5f))
                                                 : 0.32f * Layers(x * 2.1f, z * 2.1f, 3);
        ground *= 1 + near * grain;
    }
    return ground;
}

float Terrain::Rugged(float x, float z, float height, float steep) const
{
    const float wall = mKind == Land::Karst ? Smooth(0.35f, 0.7f, steep) : 0;
    if (wall <= 0)
        return 1;
    // As if lit from above: a bump is bright on top and dark below.
    const float size = z * 0.022f + 2, u = (x + 0.7f * z) / size, v = height / size;
    // The second sample lies a little lower on the wall, so the difference tells the top of a bump
    // from its underside. size grows with distance, to 24 at z 1000, which keeps the bumps from
    // shrinking away in the picture.
    const float slope = Layers(u, v, 4) - Layers(u + 0.12f, v - 0.24f, 4);
    return 1 + wall * std::clamp(2.2f * slope, -0.5f, 0.6f);
}

float Terrain::Wet(float x, float z, float height, float steep) const
{
    if (mWet <= 0)
        return 0;
    if (mKind != Land::Terraces)
        return mWet * Smooth(0.05f, 0.01f, steep) *
               Smooth(0.52f - mWet * 0.6f, 0.62f - mWet * 0.6f, 0.5f + Layers(x / 26 + mSeed, z / 26, 4));
    // Cover numbers its fields by the same formula, so water and shade change at the same bank;
    // change both together. With mStep 2 a height of 5.9 gives 2.95 + 0.3 and still counts to
    // field 3.
    const float field = std::floor(height / mStep + 0.3f);
    const float chance = 0.5f + Noise(field * 0.77f + 0.4f, x / 70 + field * 3.1f);
    // There is little between dry and flooded: a chance of 0.6 is dry at mWet 0.4 (0.44) and full
    // at 0.6 (0.66).
    return Smooth(0.05f, 0.015f, steep) * Smooth(chance - 0.05f, chance + 0.05f, mWet * 1.1f);
}

Pixel Terrain::Ember(float x, float z, float height) const
{
    if (mLava <= 0)
        return Pixel{};
    float heat = 0;
    if (mKind == Land::Volcano) {
        // Streams that run down from the crater.
        const float dx = x - mPeakX, dz = z - mFar, turn = std::atan2(dz, dx), up = height / mHigh;
        // The absolute value is near 0 along thin lines where the noise changes sign, and those
        // lines become the streams.
        const float stream = std::fabs(Noise(turn * 2.6f + mSeed, up * 1.6f) + 0.25f * Noise(turn * 9, up * 7));
        heat = Smooth(0.055f, 0.01f, stream) * Smooth(0, 0.12f, up) + 1.4f * Smooth(0.80f, 0.86f, up);
    } else {
        const float wide = 0.05f + 0.12f * std::max(0.0f, Noise(x / 30 + mSeed, z / 30) + 0.3f);
        heat = Smooth(wide, wide * 0.35f, Cracks(x / 5.5f, z / 5.5f)) * Smooth(-0.35f, 0.1f, Noise(x / 22, z / 22 + 5));
    }
    // heat counts twice, in the colour and in the strength, so cold ground adds no glow.
    return Mix(Rgb(0xff3a08) * 1.3f, Rgb(0xffb43a) * 2.4f, heat) * (heat * mLava);
}

Pixel Terrain::Cover(float x, float z, float height, float steep) const
{
    if (mKind == Land::Moon)
        return mRock * (0.85f + 0.3f * Layers(x / 18, z / 18, 4)) * mTint;
    if (mKind == Land::Salt)
        return Mix(mSand, mRock,
                   0.8f * Smooth(0.09f, 0.03f, Cracks(x / 2.6f, z / 2.6f)) * Smooth(120, 40, z) +
                       Smooth(1.5f, 6, height)) *
               mTint;
    if (mKind == Land::Lava)
        return mRock * (0.7f + 0.5f * Layers(x / 3, z / 3, 4)) * mTint;
    if (mKind == Land::Clouds)
        return mTint;
    if (mKind == Land::Dunes || mKind == Land::Reef)
        return Mix(mSand, mRock, Clamp01(0.3f + 0.5f * Noise(x / 60, z / 60) + steep * 0.4f)) * mTint;
    if (mKind == Land::Canyon) {
        // Height drives the noise and the place just bends it a little, so the layers run nearly
        // level round the rock. A band between -0.1 and 0 leaves mRock as it is.
        const float band =
            Noise(3.1f, height / 11 + 0.2f * Noise(x / 200, z / 200)) + 0.5f * Noise(9.1f, height / 3.4f);
        return Mix(Mix(mRock, Rgb(0xe8a878), Smooth(0.0f, 0.7f, band)), Rgb(0x8a3f2a), Smooth(0.1f, 0.7f, -band)) *
               mTint;
    }
    if (mKind == Land::Ice)
        return Mix(mRock, Rgb(0xf4fbff), Smooth(0.75f, 0.2f, steep) * 0.8f + 0.2f * Noise(x / 20, height / 4)) * mTint;
    // In winter snow lies between the trees, too.
    const float woods = mSeason == "winter" ? 0 : WoodsAt(x, z, height) * (1 - Smooth(0.86f, 0.96f, steep));
    const float grain =
        IsMountain() ? Layers(x / 42, height / 30 + z / 80, 4) : Layers(x / 30, height / 12 + z / 30, 4);
    Pixel rock = mRock * (0.82f + 0.45f * grain + 0.16f * Noise(x / 90, height / 5));
    if (mKind == Land::Cliffs || mKind == Land::Stacks)
        rock *= 0.92f + 0.30f * Noise(x / 150 + 3, height / 2.4f) + 0.30f * Layers((x + z) / 7, height / 4, 4);
    if (mKind == Land::Terraces) {
        // Each field has its own shade of the season.
        const float field = std::floor(height / mStep + 0.3f);
        return Mix(Grass(x, z) * (0.8f + 0.5f * Noise(field * 0.77f, x / 50 + field)), mRock,
                   Smooth(0.12f, 0.4f, steep)) *
               mTint;
    }
    // Below the snow nothing grows any more.
    const float line = mSeason == "winter" ? std::min(mSnow, 0.02f) - 0.02f : mSnow, up = height / mHigh;
    // This is added to the steepness below: above the snow line, with grain and mBare at 0, a
    // slope of 0.2 already reaches 0.7 and is bare rock.
    const float scree = IsMountain() ? 0.5f * Smooth(line - 0.07f, line + 0.02f, up + 0.05f * grain) : 0;
    const float rocky = mKind == Land::Cliffs || mKind == Land::Stacks
                            ? Smooth(0.25f, 0.5f, steep)
                            : Smooth(0.45f, 0.7f, steep + 0.25f * grain + mBare + scree);
    Pixel ground = Mix(Grass(x, z), rock, rocky);
    // It is dark under trees that stand there one by one. What grows on a wall, or too far away for that, is all
    // leaves.
    const float floor = Mix(0.5f, 1, std::max(Smooth(0.1f, 0.4f, steep), Smooth(5000, 9000, z)));
    // On a karst wall z hardly changes from foot to top, so height is added to keep the leaves
    // from smearing into upright streaks.
    ground = Mix(ground, Leaves(x, mKind == Land::Karst ? z + height : z) * floor, woods);
    const float beach = mHasWater && mSeason != "winter" ? 1 - Smooth(0.5f, 1.6f, height + 0.4f * grain) : 0;
    ground = Mix(ground, mSand, beach * (1 - woods));
    // Snow slides off what is steep, later in winter, and lies on ledges and in gullies.
    const float clings = (mSeason == "winter" ? 0.12f : 0) + 0.08f * up - 0.06f * grain;
    // In winter line is 0 or less, so snow starts from the foot. Take a slope of 0.5 half-way up
    // with grain 0: in winter clings is 0.16, which leaves 0.34 and full snow; in another season
    // it is 0.04, and 0.46 leaves a thin cover.
    const float snow = Smooth(line, line + 0.07f, up + 0.10f * grain) * Smooth(0.50f, 0.34f, steep - clings);
    ground = Mix(ground, Rgb(0xe8eef8), snow * (1 - woods * 0.65f));
    return ground * mTint;
}
