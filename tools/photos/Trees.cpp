/*
 * Paints plants stroke by stroke with a brush and hands back the sprite. Positions and widths are
 * shares of the plant's height, with the foot near 0 and the top near 1, while order.height
 * decides how many strokes are worth painting and how fine they are. Broad trees and willows first
 * grow branches, which leave behind crowns to be covered with leaves; the others follow curves of
 * their own. The steps of a painting share the brush's dice, so one roll added or moved changes
 * what is painted after it.
 */
#include "tools/photos/Brush.h"
#include "tools/photos/PlantKind.h"

namespace {
struct Leaf
{
    std::uint32_t dark, bright;
};

// How the leaves of a season look, where the kind of tree has no colours of its own.
Leaf SeasonLeaf(const std::string& season, Dice& dice)
{
    if (season == "spring")
        return {0x4c8a30, 0xa9d65c};
    if (season == "autumn") {
        const Leaf warm[] = {{0xa8401c, 0xf09a30}, {0xb86a18, 0xf8c840}, {0x8c2a1c, 0xe05a34}};
        return warm[dice.Pick(3)];
    }
    if (season == "winter")
        return {0xa8b8cc, 0xffffff};
    // Of a wood whose trees take the colours of their place.
    if (season == "any")
        return {0xb8b8b8, 0xffffff};
    return {0x2c5f26, 0x7eb344};
}

struct Crown
{
    float x, y, radius;
};

// Lets a branch fork until it is thin, and tells where its leaves go.
void Grow(Brush& brush, float x, float y, float angle, float length, float width, int forks, Pixel bark,
          std::vector<Crown>& crowns, float spread)
{
    const float endX = x + std::cos(angle) * length, endY = y + std::sin(angle) * length;
    brush.Limb(x, y, endX, endY, width, width * 0.66f, bark);
    // The last three generations bear leaves. Started with 4 forks, a tree has 3, 6, 12 and 24
    // branches after its trunk, and the outer 6 + 12 + 24 = 42 leave a crown each.
    if (forks <= 2)
        crowns.push_back({endX, endY, length * 0.62f + 0.035f});
    if (forks == 0)
        return;
    // A fork into three turns its arms by -spread, 0 and spread, one into two by half the spread
    // to either side, before the dice add their bit.
    const int count = forks > 3 ? 3 : 2;
    for (int i = 0; i < count; ++i) {
        const float turn = (static_cast<float>(i) - (count - 1) * 0.5f) * spread + brush.dice.Roll(-0.22f, 0.22f);
        // Each branch is drawn 8% of the way back to upright, a quarter turn being 1.57. It starts
        // at 0.64 of the width where its parent ended at 0.66, so the joint hardly shows.
        Grow(brush, endX, endY, Mix(angle + turn, 1.57f, 0.08f), length * brush.dice.Roll(0.68f, 0.86f), width * 0.64f,
             forks - 1, bark, crowns, spread);
    }
}

Sprite Broadleaf(const PlantOrder& order, Leaf leaf, Pixel bark, float spread, float fullness, float trunk)
{
    Brush brush(order.light, order.height, 0.62f, order.seed);
    std::vector<Crown> crowns;
    Grow(brush, 0, 0, 1.57f + brush.dice.Roll(-0.08f, 0.08f), trunk, spread < 0.45f ? 0.015f : 0.024f, 4, bark, crowns,
         spread);
    // From the lowest up, so that the upper tufts are painted over the lower ones.
    std::sort(crowns.begin(), crowns.end(), [](const Crown& a, const Crown& b) { return a.y < b.y; });
    float middleX = 0, middleY = 0;
    for (const Crown& crown : crowns) {
        middleX += crown.x / crowns.size();
        middleY += crown.y / crowns.size();
    }
    const float size = std::clamp(1.6f / order.height, 0.0075f, 0.03f);
    // Smaller leaves need more of them to fill the same area, hence the square. At height 100 a
    // leaf is 0.016 and a tuft of fullness 1 has 0.02 / 0.000256 = 78; a fullness of 0.12 would
    // give 9 and is raised to 12.
    const int leaves = static_cast<int>(std::clamp(fullness * 0.02f / (size * size), 12.0f, 130.0f));
    for (const Crown& crown : crowns)
        brush.Tuft(crown.x, crown.y, crown.radius, middleX, middleY, 0.33f, Rgb(leaf.dark), Rgb(leaf.bright), leaves,
                   size);
    // A member isn't moved by a plain return; without std::move the sprite would be copied.
    return std::move(brush.sprite);
}

// One white trunk up to the top, with dark marks, and thin twigs among the leaves.
Sprite Birch(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.34f, order.seed);
    Dice& dice = brush.dice;
    const Leaf leaf = order.season == "autumn"   ? Leaf{0xe09a20, 0xffe068}
                      : order.season == "winter" ? Leaf{0xa8b8cc, 0xffffff}
                                                 : Leaf{0x5a9438, 0xb4dc68};
    const float bend = dice.Roll(-0.05f, 0.05f), sway = dice.Roll(0, 6);
    // The middle of the trunk at height y. Trunk, marks and twigs all ask it, so they stay
    // together however the tree bends.
    const auto side = [&](float y) { return bend * y + 0.012f * std::sin(sway + y * 5); };
    // Half the trunk's width: 0.022 at the foot, where the last term adds a flare that is nearly
    // gone by y = 0.1, and 0.0035 at the very top.
    const auto half = [](float y) { return 0.0035f + 0.0125f * (1 - y) + 0.006f * std::exp(-y * 30); };
    for (float y = 0; y < 0.94f; y += 0.04f)
        brush.Limb(side(y), y, side(y + 0.04f), y + 0.04f, half(y), half(y + 0.04f), Rgb(0xf0ece6));
    for (int i = 0; i < 70; ++i) {
        // The power crowds the marks towards the foot: a roll of 0.5 lands at 0.35 instead of
        // 0.43.
        const float y = std::pow(dice.Roll(), 1.3f) * 0.86f, off = dice.Roll(-0.9f, 0.9f) * half(y);
        brush.Dab(side(y) + off, y, half(y) * dice.Roll(0.2f, 0.7f), half(y) * dice.Roll(0.06f, 0.16f), 0,
                  brush.Lit(Rgb(0x3a3430), off, 0.2f), 0.85f);
    }
    const float size = std::clamp(1.3f / order.height, 0.0052f, 0.02f);
    const int leaves = static_cast<int>(std::clamp(0.0036f / (size * size), 10.0f, 90.0f));
    for (int i = 0; i < 34; ++i) {
        // The crown is widest at about y = 0.58, with a reach of 0.25, and narrows to 0.18 at its
        // lowest twigs and 0.08 at its highest. Odd and even twigs go to opposite sides.
        const float y = 0.36f + 0.6f * i / 34, reach = 0.23f * std::sin((1.02f - y) * 3.6f) + 0.02f,
                    way = (i % 2 ? 1 : -1) * reach * dice.Roll(0.35f, 1);
        const float endX = side(y) + way, endY = y + 0.05f + std::fabs(way) * 0.5f;
        // Twigs rise steeply, at heights of their own; most are hidden by their leaves.
        const float foot = y - dice.Roll(0, 0.07f);
        if (dice.Roll() < 0.35f)
            brush.Limb(side(foot), foot, Mix(side(y), endX, 0.5f), endY, 0.0022f, 0.0006f, Rgb(0x74645a));
        for (const float part : {0.55f, 1.0f})
            brush.Tuft(Mix(side(y), endX, part), Mix(y, endY, part) - 0.02f, 0.055f, 0, 0.66f, 0.3f, Rgb(leaf.dark),
                       Rgb(leaf.bright), leaves, size);
    }
    return std::move(brush.sprite);
}

// A tree whose leaves have the same colours all year.
std::function<Sprite(const PlantOrder&)> Leafy(Leaf leaf, Pixel bark, float spread, float fullness, float trunk)
{
    // Captured by copy, as the painter lives on in the table after this call has returned.
    return [=](const PlantOrder& order) { return Broadleaf(order, leaf, bark, spread, fullness, trunk); };
}

Sprite Conifer(const PlantOrder& order, float slim)
{
    Brush brush(order.light, order.height, 0.3f * slim + 0.04f, order.seed);
    Dice& dice = brush.dice;
    brush.Limb(0, 0, 0, 0.7f, 0.016f, 0.005f, Rgb(0x5a4334));
    const int tiers = static_cast<int>(std::clamp(order.height / 9, 9.0f, 26.0f));
    // Small ones are painted with a broader brush, or the wood behind would shine through.
    const float broad = 0.0065f + 0.9f / order.height;
    const Leaf needle = order.season == "any"      ? Leaf{0x7c7c7c, 0xcfcfcf}
                        : order.season == "winter" ? Leaf{0x2c4a46, 0x4f8443}
                                                   : Leaf{0x1f4a2c, order.season == "spring" ? 0x6fa548u : 0x4f8443u};
    const Pixel dark = Rgb(needle.dark), bright = Rgb(needle.bright);
    for (int tier = 0; tier < tiers; ++tier) {
        // With 10 tiers and a slim of 1, the lowest has t = 0.05, y = 0.16 and a half width of
        // 0.25, the highest t = 0.95, y = 0.94 and 0.03. The added 0.012 keeps the tip from
        // vanishing.
        const float t = (tier + 0.5f) / tiers, y = 0.12f + 0.86f * t,
                    half = 0.25f * slim * std::pow(1 - t, 0.85f) + 0.012f;
        const int needles = static_cast<int>(6 + 26 * (1 - t));
        for (int i = 0; i < needles; ++i) {
            const float side = dice.Roll(-1, 1), reach = half * dice.Roll(0.8f, 1.1f);
            // Dabs hang lower the further out they are, which gives each tier its drooping rim.
            const float x = side * reach, drop = std::fabs(side) * (0.05f + 0.03f * (1 - t)) + dice.Roll(0, 0.02f);
            const Pixel colour = Mix(dark, bright, dice.Roll(0, 0.7f) + 0.3f * std::fabs(side));
            brush.Dab(x, y - drop, 0.030f * (1.25f - t), broad, side > 0 ? -0.5f : 0.5f,
                      brush.Lit(colour, side * 1.2f, 0.3f));
        }
        // Snow goes on after the needles of its tier, a little higher than they are, and before
        // the next tier, which can then cover part of it.
        if (order.season == "winter")
            for (int i = 0; i < needles / 2 + 2; ++i) {
                const float side = dice.Roll(-1, 1), x = side * half * 0.92f;
                brush.Dab(x, y - std::fabs(side) * 0.055f + 0.012f, 0.028f * (1.2f - t), 0.009f,
                          side > 0 ? -0.45f : 0.45f, brush.Lit(Rgb(0xf4f8ff), side * 0.6f, 0.8f));
            }
    }
    return std::move(brush.sprite);
}

Sprite Palm(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.62f, order.seed);
    Dice& dice = brush.dice;
    const float lean = dice.Roll(-0.26f, 0.26f);
    // The round foot stands on the ground.
    float x = 0, y = 0.012f;
    for (int i = 1; i <= 12; ++i) {
        const float t = i / 12.0f, nextX = lean * t * t, nextY = 0.74f * t;
        brush.Limb(x, y, nextX, nextY, Mix(0.019f, 0.011f, t), Mix(0.018f, 0.010f, t),
                   Rgb(i % 2 ? 0x8a7358 : 0x75604a));
        // After the last round x and y are the top of the trunk, from which the fronds and nuts
        // below are placed.
        x = nextX;
        y = nextY;
    }
    const int fronds = 15, leaflets = static_cast<int>(std::clamp(order.height / 12, 26.0f, 44.0f));
    // The first frond points about straight up and the rest fan out in pairs, odd ones to the left
    // and even ones to the right. The last pair is 7 * 0.332 = 2.32 away from upright, well below
    // level.
    for (int i = 0; i < fronds; ++i) {
        // Those that rise are behind, the lowest on either side in front.
        const float turn = 1.575f + (i % 2 ? 0.332f : -0.332f) * ((i + 1) / 2) + dice.Roll(-0.1f, 0.1f),
                    front = 0.7f + 0.3f * i / fronds;
        const float reach = dice.Roll(0.27f, 0.36f), rise = std::sin(turn);
        // A place on the frond, with t from 0 at the trunk to 1 at the tip. The frond first lifts
        // a little, then the square pulls it down, by 0.2 in all at the tip.
        const auto along = [&](float t) {
            return std::pair(x + std::cos(turn) * reach * t, y + rise * reach * t * 0.8f + 0.07f * t - 0.27f * t * t);
        };
        // Thin leaves let the light through, so none is black.
        const float sunny = std::max(-0.12f, std::cos(turn) * 0.6f * order.light.Forward()) * order.light.Forward();
        for (int step = 0; step < leaflets; ++step) {
            const float t = step / (leaflets - 1.0f);
            const auto [px, py] = along(t);
            const float down = std::atan2(rise * 0.8f + 0.2f - 0.54f * t, std::cos(turn));
            const Pixel green = Mix(Rgb(0x2f6a26), Rgb(0x9cc24a), dice.Roll(0, 0.8f));
            const float leaflet = 0.05f * std::sin(0.35f + t * 2.7f);
            brush.Dab(px, py, reach / leaflets, 0.0042f - 0.0034f * t, down, brush.Lit(Rgb(0x8aa040), sunny, 0.2f));
            // The more leaflets there are, the thinner each is, so the frond stays about equally
            // dense: 0.0042 with 26 of them, 0.0025 with 44.
            for (const float side : {-1.0f, 1.0f})
                brush.Dab(px + std::cos(down + side * 1.1f) * leaflet * 0.6f,
                          py + std::sin(down + side * 1.1f) * leaflet * 0.6f - 0.008f, leaflet, 0.0042f * 26 / leaflets,
                          down + side * 0.95f, brush.Lit(green, sunny, 0.6f - t * 0.5f) * front);
        }
    }
    // The nuts come last, in front of the fronds; each gets a smaller, brighter dab shifted by the
    // light's direction.
    for (int i = 0; i < 4; ++i) {
        const float nutX = x + (i - 1.5f) * 0.013f, nutY = y - 0.008f - 0.008f * (i % 2);
        brush.Dab(nutX, nutY, 0.0125f, 0.0125f, 0, brush.Lit(Rgb(0x5a3a24), 0, 0.2f));
        brush.Dab(nutX + 0.003f * order.light.Forward(), nutY + 0.003f, 0.008f, 0.008f, 0,
                  brush.Lit(Rgb(0x9a6c40), 0.3f * order.light.Forward(), 0.4f));
    }
    return std::move(brush.sprite);
}

Sprite Column(const PlantOrder& order, Pixel dark, Pixel bright)
{
    Brush brush(order.light, order.height, 0.15f, order.seed);
    Dice& dice = brush.dice;
    brush.Limb(0, 0, 0, 0.2f, 0.012f, 0.010f, Rgb(0x5a4334));
    const int dabs = static_cast<int>(std::clamp(order.height * 5, 200.0f, 1600.0f));
    for (int i = 0; i < dabs; ++i) {
        // Full width up to y = 0.22, where the inner value drops below 1, then rounded off to a
        // tenth of it at the top.
        const float y = dice.Roll(0.05f, 0.99f),
                    half = 0.095f * std::pow(std::sin(std::min(1.0f, (1.02f - y) * 1.25f) * 1.57f), 0.8f);
        const float side = dice.Roll(-1, 1);
        brush.Dab(side * half, y, 0.022f, 0.007f, 1.57f - side * 0.35f,
                  brush.Lit(Mix(dark, bright, dice.Roll(0, 0.8f)), side, 0.2f));
    }
    return std::move(brush.sprite);
}

Sprite Bamboo(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.3f, order.seed);
    Dice& dice = brush.dice;
    for (int stem = 0; stem < 3; ++stem) {
        const float foot = dice.Roll(-0.06f, 0.06f), lean = dice.Roll(-0.12f, 0.12f), top = dice.Roll(0.8f, 1);
        const Pixel green = Mix(Rgb(0x5f8a34), Rgb(0xa9b850), dice.Roll());
        for (int i = 0; i < 16; ++i) {
            // Each piece stops at 0.86 of its length, and the gap up to the next one is the joint
            // of the cane.
            const float t = i / 16.0f, next = (i + 0.86f) / 16;
            brush.Limb(foot + lean * t * t, top * t, foot + lean * next * next, top * next, 0.0072f * (1.2f - t),
                       0.0066f * (1.2f - t), green);
            if (t < 0.35f)
                continue;
            for (int leaf = 0; leaf < 9; ++leaf) {
                const float side = dice.Roll(-1, 1), drop = dice.Roll(-0.9f, -0.2f);
                brush.Dab(foot + lean * t * t + side * 0.10f, top * t + dice.Roll(-0.03f, 0.04f), 0.022f, 0.0042f,
                          side > 0 ? drop : 3.14f - drop,
                          brush.Lit(Mix(Rgb(0x3f7a2c), Rgb(0xa6cf58), dice.Roll()), side * 0.7f, 0.4f));
            }
        }
    }
    return std::move(brush.sprite);
}

Sprite Willow(const PlantOrder& order, Leaf leaf)
{
    Brush brush(order.light, order.height, 0.62f, order.seed);
    std::vector<Crown> crowns;
    Grow(brush, 0, 0, 1.57f, 0.27f, 0.028f, 4, Rgb(0x6a5644), crowns, 0.62f);
    Dice& dice = brush.dice;
    for (const Crown& crown : crowns)
        for (int strand = 0; strand < 7; ++strand) {
            // A strand is at most 0.8 of its crown's height, so it ends above the ground: from y =
            // 0.3 it is 0.24 long at most and ends no lower than 0.1.
            const float x = crown.x + dice.Roll(-0.07f, 0.07f),
                        length = std::min(crown.y * 0.8f, dice.Roll(0.16f, 0.48f)), curl = dice.Roll(-0.03f, 0.03f);
            const Pixel colour = Mix(Rgb(leaf.dark), Rgb(leaf.bright), dice.Roll());
            for (float t = 0; t < 1; t += 0.045f)
                brush.Dab(x + curl * t * t, crown.y + 0.04f - length * t, 0.013f, 0.0042f, -1.4f,
                          brush.Lit(colour, x, 0.5f - t * 0.5f), 0.9f);
        }
    return std::move(brush.sprite);
}
}

const PlantKinds& Trees()
{
    // Built at the first call and kept, so the reference stays good after the function returns.
    static const PlantKinds kinds = {
        {"pine", {17, [](const PlantOrder& o) { return Conifer(o, 1); }}},
        {"spruce", {24, [](const PlantOrder& o) { return Conifer(o, 0.62f); }}},
        {"oak",
         {14,
          [](const PlantOrder& o) {
              // Dice of their own, though from the same seed: picking a colour leaves the brush's
              // rolls alone, and the tree has the same branches in every season.
              Dice dice(o.seed);
              return Broadleaf(o, SeasonLeaf(o.season, dice), Rgb(0x5d4a3a), 0.72f, 1, 0.22f);
          }}},
        {"maple",
         {11,
          [](const PlantOrder& o) {
              Dice dice(o.seed);
              return Broadleaf(o, dice.Pick(3) ? Leaf{0xa8241a, 0xf0562c} : Leaf{0xc4601a, 0xffb43a}, Rgb(0x4d3a32),
                               0.66f, 1, 0.21f);
          }}},
        {"ginkgo", {13, Leafy({0xc88a10, 0xffdc48}, Rgb(0x6a5a48), 0.5f, 1, 0.24f)}},
        {"cherry", {8, Leafy({0xd9809c, 0xffe2ea}, Rgb(0x4f3a38), 0.74f, 1.05f, 0.20f)}},
        {"plum", {7, Leafy({0xc0284c, 0xff8aa0}, Rgb(0x40302c), 0.78f, 0.4f, 0.20f)}},
        {"wisteria",
         {8,
          [](const PlantOrder& o) {
              return Willow(o, {0x7a58c0, 0xd8c0ff});
          }}},
        {"willow",
         {12,
          [](const PlantOrder& o) {
              return Willow(o, o.season == "autumn" ? Leaf{0xa88a20, 0xf0d860} : Leaf{0x5a8f34, 0xb8dc68});
          }}},
        {"birch", {15, Birch}},
        {"bare", {11, Leafy({0xbcc8da, 0xffffff}, Rgb(0x5a4c48), 0.62f, 0.12f, 0.22f)}},
        {"palm", {11, Palm}},
        {"cypress", {13, [](const PlantOrder& o) { return Column(o, Rgb(0x1f4428), Rgb(0x5a8040)); }}},
        {"poplar",
         {18,
          [](const PlantOrder& o) {
              return Column(o, o.season == "autumn" ? Rgb(0xb87a18) : Rgb(0x3a6a2c),
                            o.season == "autumn" ? Rgb(0xffd04a) : Rgb(0x94c050));
          }}},
        {"bamboo", {13, Bamboo}},
        {"azalea",
         {1.6f,
          [](const PlantOrder& o) {
              return Broadleaf(o, o.seed % 2 ? Leaf{0xc03a80, 0xff9ac8} : Leaf{0xd8487a, 0xffc8dc}, Rgb(0x5d4a3a), 1.0f,
                               1.2f, 0.2f);
          }}},
    };
    return kinds;
}
