/*
 * Draws a rocket, a planet, a glass dome and a moon base into a Sketch, in metres around 0,0. What
 * is painted later covers what is already there, so the functions work mostly from back to front,
 * and the order of their steps is part of the picture. A shape is first laid out as a path and
 * then painted. Planet hands its disc to PaintEarth, and MoonBase hands each of its domes to
 * Greenhouse. Space lists the four drawings under their names.
 */
#include "tools/photos/ThingKind.h"

namespace {
// The outer fins come first, so that the hull covers their roots; the middle fin comes last, as it
// stands in front of the hull.
void Rocket(Sketch& s, Dice&)
{
    s.Shape({{-1.6f, 2}, {-4.4f, 0}, {-4, 4}, {-1.8f, 9}}).Round(0x8a2420, 0xe8503c);
    s.Shape({{1.6f, 2}, {4.4f, 0}, {4, 4}, {1.8f, 9}}).Round(0x9a2c24, 0xff6a4c);
    // Hull and nose share their tip at 0,23, so their edges meet there.
    s.Move(-1.9f, 1.6f)
        .Curve(-3, 9, -2.6f, 17, 0, 23)
        .Curve(2.6f, 17, 3, 9, 1.9f, 1.6f)
        .Close()
        .Round(0x8a90a8, 0xffffff);
    s.Move(-1.7f, 17.6f)
        .Curve(-1.2f, 20, -0.6f, 21.8f, 0, 23)
        .Curve(0.6f, 21.8f, 1.2f, 20, 1.7f, 17.6f)
        .Close()
        .Round(0x9a2c24, 0xff6a4c);
    for (const float y : {13.6f, 9.6f}) {
        s.Oval(0, y, 1.1f, 1.1f).Fill(0x5a6480);
        s.Oval(0, y, 0.8f, 0.8f).Glass(LampLight, 1.5f);
    }
    s.Box(-2.5f, 5, 5, 0.5f).Fill(0xff6a4c);
    s.Shape({{-0.5f, 0}, {0.5f, 0}, {0.6f, 6}, {-0.6f, 6}}).Round(0x9a2c24, 0xff6a4c);
}

// Seas, continents and clouds, narrower towards the edge as on a ball.
void PaintEarth(Sketch& s)
{
    // The dots lie 0.125 apart and are 0.25 across, so they overlap and leave no gaps. They stick
    // out a little over the rim, so the caller has to clip to the disc first.
    constexpr float step = 0.125f;
    for (float y = -10; y < 10; y += step) {
        // A row is as wide as the disc at its height; at y -10 half is 0 and the row stays empty.
        // north, like east below, is an angle on the ball in radians, which squeezes the pattern
        // towards the rim.
        const float half = std::sqrt(100 - y * y), north = std::asin(y / 10);
        for (float x = -half; x < half; x += step) {
            // The 0.01 keeps the divisor off 0 and the quotient within what asin takes.
            const float east = std::asin(x / (half + 0.01f));
            const float land = Layers(east * 1.1f + 2.2f, north * 1.3f + 7.4f, 6),
                        dry = Noise(east * 3 + 1, north * 4) + 0.5f * std::cos(north * 5);
            // Shifting the place of the noise by other noise bends the clouds into swirls.
            const float curl = Layers(east * 1.6f, north * 2.2f, 2) * 2,
                        cloud = Layers(east * 1.8f + curl, north * 4.2f + curl + 3, 6);
            // From high to low: dry or green land, shallow water, deep sea.
            const std::uint32_t ground = land > 0.05f    ? (dry > 0.35f ? 0xc8a860 : 0x3c8a40)
                                         : land > -0.02f ? 0x3aa0d0
                                                         : 0x1658b4;
            // Ice lies near the poles and comes further down over high land: with land 0 it begins
            // at 1.32 radians, about 76 degrees, with land 0.2 already at 1.16.
            s.Oval(x, y, step, step).Fill(std::fabs(north) + land * 0.8f > 1.32f ? 0xf4f8ff : ground, 0.36f);
            if (cloud > 0)
                s.Oval(x, y, step, step).Fill(0xffffff, 0.4f, Smooth(0, 0.3f, cloud) * 0.8f);
        }
    }
}

// A world in the sky: blue with clouds, or striped with a ring. Set it far away and high up.
void Planet(Sketch& s, Dice& dice)
{
    // The night side is painted by hand further down, so the light of the hour is kept out.
    s.SetAlwaysLit();
    const bool hasRing = dice.Pick(2);
    const std::uint32_t sets[][4] = {{0xa85a34, 0xe8a468, 0xfff0c8, 0xc87848},
                                     {0x6a3a8a, 0xc07ad0, 0xffd0e8, 0x9a5ac0}};
    const auto& colours = sets[dice.Pick(2)];
    // It leans, and we look down on its equator a little: what goes round it is a flat oval, nearest to us at turn 0.
    const auto around = [](float turn, float reach, float up) {
        // reach is the distance from the axis, up the height along it. Turn 0 with reach 10 and up
        // 0 is tilted to y -2.38 and then leans to about 0.47, -2.33.
        constexpr float lean = 0.2f, tilt = 0.24f;
        const float x = reach * std::sin(turn), y = up * std::cos(tilt) - reach * std::cos(turn) * std::sin(tilt);
        return std::pair{x * std::cos(lean) - y * std::sin(lean), x * std::sin(lean) + y * std::cos(lean)};
    };
    // The part of a belt between two turns, from one oval to another.
    const auto belt = [&](float from, float to, std::pair<float, float> first, std::pair<float, float> second) {
        // Goes along the first oval and back along the second, so the path encloses the strip
        // between them.
        constexpr int steps = 40;
        for (int i = 0; i <= steps; ++i) {
            const auto [x, y] = around(Mix(from, to, static_cast<float>(i) / steps), first.first, first.second);
            i ? s.Line(x, y) : s.Move(x, y);
        }
        for (int i = steps; i >= 0; --i) {
            const auto [x, y] = around(Mix(from, to, static_cast<float>(i) / steps), second.first, second.second);
            s.Line(x, y);
        }
        s.Close();
    };
    // Rings of dust with gaps between them. Half of them passes behind the planet.
    const auto rings = [&](float from) {
        // Each ring is 0.22 wide at steps of 0.2, so neighbours overlap slightly. gap is 0 within
        // 0.15 of reach 17.3, which leaves a free ring there.
        for (float reach = 12.8f; reach < 20.4f; reach += 0.2f) {
            const float dust = 0.55f + 0.45f * Noise(reach * 1.7f, 3.5f),
                        gap = Smooth(0.15f, 0.4f, std::fabs(reach - 17.3f));
            belt(from, from + 3.1416f, {reach, 0}, {reach + 0.22f, 0});
            s.Fill(colours[reach < 15 ? 1 : 2], 0.42f, 0.85f * dust * gap);
        }
    };
    // From turn 1.5708 on the cosine is negative, which is the far half; it has to be there before
    // the ball covers it. Without rings, eight faint ovals from 10.95 down to 10.11 pile up to a
    // haze that is densest at the rim.
    if (hasRing)
        rings(1.5708f);
    else
        for (float air = 10.95f; air > 10; air -= 0.12f)
            s.Oval(0, 0, air, air).Fill(0x7ac0ff, 0.3f, 0.07f);
    // Clips to the disc until Free. The belts are drawn at 10.2, just past the rim, and the ovals
    // of the night side reach far beyond it; their right edges step from 0 to -7.5, so the dark
    // deepens to the left.
    s.Oval(0, 0, 10, 10).Within();
    if (hasRing) {
        s.Box(-10, -10, 20, 20).Fill(colours[1], 0.36f);
        // Belts of cloud, broad ones below fine ones.
        for (int i = 0; i < 70; ++i) {
            // low and high are latitudes in radians. The first 20 belts are up to 0.3 broad, the
            // other 50 up to 0.1.
            const float low = dice.Roll(-1.5f, 1.4f), high = low + dice.Roll(0.03f, i < 20 ? 0.3f : 0.1f);
            belt(-3.1416f, 3.1416f, {10.2f * std::cos(low), 10.2f * std::sin(low)},
                 {10.2f * std::cos(high), 10.2f * std::sin(high)});
            s.Fill(colours[dice.Pick(4)], 0.36f, i < 20 ? 0.4f : 0.3f);
        }
        // 8.6 and -4.4 lie 9.66 from the centre, just under the surface, and a turn of 0.5 sets
        // the storm to the right of the front.
        const auto [stormX, stormY] = around(0.5f, 8.6f, -4.4f);
        s.Soft(stormX, stormY, 2, 1, colours[0], 0.9f, 0.36f);
        s.Soft(stormX, stormY, 1.1f, 0.5f, colours[2], 0.8f, 0.36f);
    } else {
        s.Box(-10, -10, 20, 20).Fill(0x1f62c0, 0.36f);
        PaintEarth(s);
    }
    // The night side.
    for (int i = 0; i < 26; ++i)
        s.Oval(-13 - i * 0.3f, -4, 13, 15).Fill(0x02030a, 0, 0.10f);
    // The near half of the rings reaches past the disc, so the clipping has to end before it is
    // drawn.
    s.Free();
    if (hasRing)
        rings(-1.5708f);
}

// A roof of glass as those see it who stand under it: nothing but its ribs against the sky.
void GlassDome(Sketch& s, Dice&)
{
    s.Move(-30, 0).Curve(-30, 42, 30, 42, 30, 0).Close().Fill(0x9ad8f0, 0.05f, 0.07f);
    // Ribs run up to the crown, rings around it; each ring sags as far as it is near.
    const auto point = [](float turn, float up) {
        // up 0 is the rim and 1.5708 the crown, at 31.5, which is also the peak of the glass
        // above: 0.75 * 42.
        const float half = 30 * std::cos(up), high = 31.5f * std::sin(up);
        return std::pair{half * std::sin(turn), high + half * 0.10f * (1 - std::cos(turn))};
    };
    // at turns a share from 0 to 1 into a point; 24 straight pieces make up the curve.
    const auto line = [&](float width, auto at) {
        s.Move(at(0).first, at(0).second);
        for (int i = 1; i <= 24; ++i)
            s.Line(at(i / 24.0f).first, at(i / 24.0f).second);
        s.Stroke(width, 0xd0e8f8, 0.12f);
    };
    // Nine ribs, an eighth of a half turn apart, reach from one side to the other.
    for (int rib = -4; rib <= 4; ++rib)
        line(0.20f, [&](float t) { return point(rib * 0.392f, t * 1.5708f); });
    // Five rings at steps of 0.262, a sixth of the way up; a sixth ring would shrink to a point at
    // the crown.
    for (int ring = 1; ring < 6; ++ring)
        line(0.12f, [&](float t) { return point((t - 0.5f) * 3.1416f, ring * 0.262f); });
    s.Box(-30, 0, 60, 1.1f).Rise(0x8a9ab0, 0xe8f0f8);
}

// Trees, beds of flowers and lamps under a dome of glass.
void Greenhouse(Sketch& s, Dice& dice, float x, float half)
{
    const std::uint32_t leaves[] = {0x2f8a4a, 0x5ab85a, 0x8ad060, 0x3aa070};
    for (int i = -2; i <= 2; ++i) {
        // Odd trees are the low ones; i % 2 is -1 for i -1, which counts as true too. With half 6
        // a tall trunk is 2.76 before the roll.
        const float side = x + i * half * 0.30f, high = half * (i % 2 ? 0.26f : 0.46f) * dice.Roll(0.8f, 1.1f);
        s.Box(side - half * 0.02f, 1.8f, half * 0.04f, high).Fill(0x8a6040, 0.2f);
        for (int leaf = 0; leaf < 16; ++leaf)
            s.Oval(side + dice.Roll(-0.13f, 0.13f) * half, 1.8f + high + dice.Roll(-0.13f, 0.17f) * half, half * 0.08f,
                   half * 0.065f)
                .Fill(leaves[dice.Pick(4)], 0.35f);
    }
    const std::uint32_t blooms[] = {0xff7a9a, 0xffd040, 0xffffff, 0xc08aff};
    // bed is a share of half and stays inside the 0.86 that MoonBase lights up.
    for (float bed = -0.74f; bed < 0.76f; bed += 0.06f) {
        s.Oval(x + bed * half, 1.95f, half * 0.05f, half * 0.05f).Fill(leaves[dice.Pick(4)], 0.3f);
        s.Oval(x + bed * half, 2 + half * 0.05f, half * 0.022f, half * 0.022f).Fill(blooms[dice.Pick(4)], 0.45f);
    }
    // The glass catches the sun.
    s.Move(x + half * 0.45f, 1.6f + half * 0.88f)
        .Curve(x + half * 0.70f, 1.6f + half * 0.72f, x + half * 0.80f, 1.6f + half * 0.5f, x + half * 0.82f,
               2 + half * 0.2f)
        .Curve(x + half * 0.70f, 1.6f + half * 0.5f, x + half * 0.60f, 1.6f + half * 0.68f, x + half * 0.45f,
               1.6f + half * 0.88f)
        .Close()
        .Fill(0xffffff, 0.2f, 0.5f);
}

void MoonBase(Sketch& s, Dice& dice)
{
    s.Box(-13, 0, 26, 2.4f).Round(0x70788c, 0xe8ecf4);
    // The widest dome comes last and overlaps its neighbours: it spans -5.6 to 6.4, while they
    // reach up to -3.4 and begin at 4.8.
    for (const auto& [x, half] : {std::pair{-8.0f, 4.6f}, {8.6f, 3.8f}, {0.4f, 6.0f}}) {
        s.Move(x - half, 1.6f)
            .Curve(x - half, 1.6f + half * 1.35f, x + half, 1.6f + half * 1.35f, x + half, 1.6f)
            .Close()
            .Round(0x5a8ab8, 0xd0f0ff);
        // The lit inside is narrower than the shell, which stays visible as a frame. The plants go
        // over this light and the ribs over the plants.
        s.Move(x - half * 0.86f, 1.8f)
            .Curve(x - half * 0.8f, 1.6f + half * 1.1f, x + half * 0.8f, 1.6f + half * 1.1f, x + half * 0.86f, 1.8f)
            .Close()
            .Rise(0xffdc98, 0x2c5c88, 0.5f);
        Greenhouse(s, dice, x, half);
        for (const float rib : {-0.5f, 0.0f, 0.5f})
            s.Move(x + rib * half * 1.2f, 1.8f)
                .Curve(x + rib * half * 1.1f, 1.6f + half * 0.7f, x + rib * half * 0.4f, 1.6f + half, x,
                       1.6f + half * 1.02f)
                .Stroke(0.12f, 0xf0f4ff);
    }
    // The windows run from -12 to 11.7, within the base's -13 to 13.
    for (int i = 0; i < 9; ++i)
        s.Box(-12 + i * 2.8f, 0.8f, 1.3f, 0.7f).Fill(0xffe0a0, 1.6f);
    s.Box(12, 2, 0.3f, 6).Fill(0xd8dce8);
    s.Oval(12.2f, 8, 1.6f, 0.9f).Round(0x70788c, 0xffffff);
}
}

// The four numbers are the drawing's bounds to the left, right, top and below, and have to grow
// with it: the moon base's dish ends at 13.8, just inside 14.
const ThingKinds& Space()
{
    static const ThingKinds kinds = {
        {"rocket", {-4.6f, 4.6f, 23.2f, 0.1f, Rocket}},
        {"planet", {-22, 22, 11, 11, Planet}},
        {"glassdome", {-30.5f, 30.5f, 33, 0, GlassDome}},
        {"moonbase", {-13.2f, 14, 10, 0, MoonBase}},
    };
    return kinds;
}
