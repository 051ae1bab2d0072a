#include "tools/photos/ThingKind.h"

namespace {
void Crystal(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    const std::uint32_t sets[][2] = {
        {0x3a5ae0, 0x9ae8ff}, {0x8a3ad8, 0xffa8ff}, {0x1a9a9a, 0xa8ffe0}, {0xd84a8a, 0xffd0c0}};
    const auto& colours = sets[dice.Pick(4)];
    for (int i = 0; i < 7; ++i) {
        const float lean = (i % 2 ? 1.0f : -1.0f) * (7 - i) * 0.13f + dice.Roll(-0.06f, 0.06f), high = 1.2f + i * 0.42f,
                    half = 0.22f + i * 0.035f;
        const float x = lean * 0.7f, tip = x + lean * high * 0.8f;
        s.Shape({{x - half, 0}, {x, 0}, {tip, high}, {tip - half * 0.9f, high * 0.82f}})
            .Rise(colours[0], colours[1], 0.22f);
        s.Shape({{x, 0}, {x + half, 0}, {tip + half * 0.9f, high * 0.8f}, {tip, high}})
            .Rise(colours[0], 0xffffff, 0.34f);
    }
}

void Rocket(Sketch& s, Dice&)
{
    s.Shape({{-1.6f, 2}, {-4.4f, 0}, {-4, 4}, {-1.8f, 9}}).Round(0x8a2420, 0xe8503c);
    s.Shape({{1.6f, 2}, {4.4f, 0}, {4, 4}, {1.8f, 9}}).Round(0x9a2c24, 0xff6a4c);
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
    constexpr float step = 0.125f;
    for (float y = -10; y < 10; y += step) {
        const float half = std::sqrt(100 - y * y), north = std::asin(y / 10);
        for (float x = -half; x < half; x += step) {
            const float east = std::asin(x / (half + 0.01f));
            const float land = Layers(east * 1.1f + 2.2f, north * 1.3f + 7.4f, 6),
                        dry = Noise(east * 3 + 1, north * 4) + 0.5f * std::cos(north * 5);
            const float curl = Layers(east * 1.6f, north * 2.2f, 2) * 2,
                        cloud = Layers(east * 1.8f + curl, north * 4.2f + curl + 3, 6);
            const std::uint32_t ground = land > 0.05f    ? (dry > 0.35f ? 0xc8a860 : 0x3c8a40)
                                         : land > -0.02f ? 0x3aa0d0
                                                         : 0x1658b4;
            s.Oval(x, y, step, step).Fill(std::fabs(north) + land * 0.8f > 1.32f ? 0xf4f8ff : ground, 0.36f);
            if (cloud > 0)
                s.Oval(x, y, step, step).Fill(0xffffff, 0.4f, Smooth(0, 0.3f, cloud) * 0.8f);
        }
    }
}

// A world in the sky: blue with clouds, or striped with a ring. Set it far away and high up.
void Planet(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    const bool hasRing = dice.Pick(2);
    const std::uint32_t sets[][3] = {
        {0x1a4a9a, 0x1f62c0, 0xffffff}, {0xa85a34, 0xe8a468, 0xfff0c8}, {0x6a3a8a, 0xc07ad0, 0xffd0e8}};
    const auto& colours = sets[hasRing ? 1 + dice.Pick(2) : 0];
    if (!hasRing)
        for (float air = 10.95f; air > 10; air -= 0.12f)
            s.Oval(0, 0, air, air).Fill(0x7ac0ff, 0.3f, 0.07f);
    s.Oval(0, 0, 10, 10).Within();
    s.Box(-10, -10, 20, 20).Fill(colours[1], 0.36f);
    if (hasRing)
        for (int i = 0; i < 26; ++i)
            s.Oval(dice.Roll(-2, 2), -9 + i * 0.74f, 13, dice.Roll(0.2f, 0.9f)).Fill(colours[i % 3], 0.34f, 0.6f);
    else
        PaintEarth(s);
    // The night side.
    for (int i = 0; i < 26; ++i)
        s.Oval(-13 - i * 0.3f, -4, 13, 15).Fill(0x02030a, 0, 0.10f);
    s.Free();
    if (hasRing)
        for (const float size : {14.6f, 16.2f, 17.4f}) {
            s.Move(-size * 0.62f, 2.4f)
                .Curve(-size * 1.5f, -2, -size * 0.5f, -5.2f, 0, -4.2f)
                .Curve(size * 0.7f, -3.2f, size * 1.4f, 2, size * 0.62f, 3.4f);
            s.Stroke(0.6f, colours[2], 0.4f);
        }
}

// A roof of glass as those see it who stand under it: nothing but its ribs against the sky.
void GlassDome(Sketch& s, Dice&)
{
    s.Move(-30, 0).Curve(-30, 42, 30, 42, 30, 0).Close().Fill(0x9ad8f0, 0.05f, 0.07f);
    // Ribs run up to the crown, rings around it; each ring sags as far as it is near.
    const auto point = [](float turn, float up) {
        const float half = 30 * std::cos(up), high = 31.5f * std::sin(up);
        return std::pair{half * std::sin(turn), high + half * 0.10f * (1 - std::cos(turn))};
    };
    const auto line = [&](float width, auto at) {
        s.Move(at(0).first, at(0).second);
        for (int i = 1; i <= 24; ++i)
            s.Line(at(i / 24.0f).first, at(i / 24.0f).second);
        s.Stroke(width, 0xd0e8f8, 0.12f);
    };
    for (int rib = -4; rib <= 4; ++rib)
        line(0.20f, [&](float t) { return point(rib * 0.392f, t * 1.5708f); });
    for (int ring = 1; ring < 6; ++ring)
        line(0.12f, [&](float t) { return point((t - 0.5f) * 3.1416f, ring * 0.262f); });
    s.Box(-30, 0, 60, 1.1f).Rise(0x8a9ab0, 0xe8f0f8);
}

void Lollipop(Sketch& s, Dice& dice)
{
    const std::uint32_t sweets[][2] = {
        {0xff5a7a, 0xfff4f4}, {0x5ac8f0, 0xffffff}, {0xffa83a, 0xfff4d8}, {0x7ad86a, 0xffffe0}, {0xb87af0, 0xffe4ff}};
    const auto& sweet = sweets[dice.Pick(5)];
    s.Box(-0.14f, 0, 0.28f, 4).Round(0xc8c0d0, 0xffffff);
    s.Oval(0, 5.4f, 1.9f, 1.9f).Fill(sweet[0], 0.15f);
    for (int arm = 0; arm < 5; ++arm) {
        const float turn = arm * 1.2566f;
        s.Move(0, 5.4f).Curve(std::cos(turn) * 0.9f, 5.4f + std::sin(turn) * 0.9f, std::cos(turn + 0.9f) * 1.6f,
                              5.4f + std::sin(turn + 0.9f) * 1.6f, std::cos(turn + 1.5f) * 1.75f,
                              5.4f + std::sin(turn + 1.5f) * 1.75f);
        s.Stroke(0.5f, sweet[1], 0.15f);
    }
    // Sugar glass shines, and is dark where it bends away.
    s.Oval(0, 5.4f, 1.9f, 1.9f).Within();
    for (int i = 0; i < 10; ++i) {
        s.Oval(-2.9f + i * 0.05f, 4.6f, 1.2f + i * 0.1f, 2.4f).Fill((sweet[0] >> 1) & 0x7f7f7f, 0.05f, 0.05f);
        s.Oval(0.62f, 6.25f, 0.08f + i * 0.07f, 0.05f + i * 0.045f).Fill(0xffffff, 0.1f, 0.09f);
    }
    s.Free();
    for (const float way : {-1.0f, 1.0f})
        s.Move(0, 3.35f)
            .Curve(way * 0.4f, 3.9f, way * 0.95f, 3.8f, way * 0.9f, 3.35f)
            .Curve(way * 0.95f, 2.9f, way * 0.4f, 2.8f, 0, 3.35f)
            .Close()
            .Round((sweet[0] >> 1) & 0x7f7f7f, sweet[0]);
    s.Oval(0, 3.35f, 0.2f, 0.2f).Fill(sweet[0]);
}

void CandyCane(Sketch& s, Dice&)
{
    const auto stick = [&] { s.Move(0, 0).Line(0, 3.6f).Curve(0, 5.4f, 2.2f, 5.4f, 2.2f, 3.8f); };
    stick();
    s.Stroke(0.74f, 0xfff6f4, 0.12f);
    for (int i = 0; i < 6; ++i)
        s.Move(-0.3f, 0.2f + i * 0.62f).Line(0.3f, 0.5f + i * 0.62f).Stroke(0.24f, 0xf03a4a, 0.12f);
    for (const auto& [x, y] : {std::pair{0.35f, 4.4f}, {1.1f, 4.95f}, {1.9f, 4.6f}})
        s.Move(x - 0.2f, y - 0.24f).Line(x + 0.2f, y + 0.24f).Stroke(0.24f, 0xf03a4a, 0.12f);
}

void RockArch(Sketch& s, Dice& dice)
{
    s.Move(-22, -2)
        .Curve(-23, 9, -19, 20, -9, 24)
        .Curve(0, 27.5f, 11, 25, 16, 18)
        .Curve(20, 12, 21, 6, 22, -2)
        .Line(12, -2);
    s.Curve(12, 6, 10, 13, 4, 15.6f)
        .Curve(-3, 17.6f, -9, 13, -10.4f, 7)
        .Curve(-11, 4, -11, 1, -11, -2)
        .Close()
        .Within();
    s.Box(-24, -2, 48, 32).Round(0x8a3e2c, 0xf0a068);
    // Layers of stone, each with its own bend and red.
    const std::uint32_t stones[] = {0x9a4830, 0xd8804c, 0xe89a64, 0x7c3424, 0xf4b884};
    for (float y = -2; y < 28; y += dice.Roll(0.5f, 1.5f)) {
        const float bend = dice.Roll(0.4f, 1.6f), high = dice.Roll(0.2f, 0.9f);
        s.Move(-24, y).Curve(-10, y + bend, 8, y - bend, 24, y + 0.6f).Line(24, y + 0.6f + high);
        s.Curve(8, y + high * 0.6f - bend, -10, y + high * 1.3f + bend, -24, y + high).Close();
        s.Fill(stones[dice.Pick(5)], 0, 0.6f);
    }
    for (int i = 0; i < 60; ++i) {
        const float x = dice.Roll(-23, 22), y = dice.Roll(-2, 24), high = dice.Roll(1, 5);
        s.Shape({{x, y}, {x + dice.Roll(0.1f, 0.5f), y + high * 0.4f}, {x + 0.2f, y + high}}).Fill(0x5a2418, 0, 0.5f);
    }
    // Shade under the arch.
    s.Move(-11, -2).Curve(-11, 1, -11, 4, -10.4f, 7).Curve(-9, 13, -3, 17.6f, 4, 15.6f).Curve(10, 13, 12, 6, 12, -2);
    s.Stroke(1.8f, 0x6a2c20);
    s.Free();
}

void MarketGate(Sketch& s, Dice&)
{
    for (const float x : {-8.4f, -3.4f, 3.4f, 8.4f})
        s.Box(x - 0.45f, 0, 0.9f, std::fabs(x) < 4 ? 9 : 7).Round(0x8a2018, 0xf05038);
    for (const auto& [x, low, half] : {std::tuple{-6.0f, 6.6f, 3.6f}, {6.0f, 6.6f, 3.6f}, {0.0f, 8.8f, 4.8f}}) {
        s.Box(x - half * 0.86f, low - 1.5f, half * 1.72f, 1.5f).Rise(0x1c6a6a, 0x3aa8a0);
        s.Box(x - half * 0.4f, low - 1.3f, half * 0.8f, 1.1f).Fill(0xffd060, 0.8f);
        s.Move(x - half * 1.25f, low + 0.9f)
            .Curve(x - half * 0.7f, low, x + half * 0.7f, low, x + half * 1.25f, low + 0.9f);
        s.Curve(x + half * 0.8f, low + 1, x + half * 0.6f, low + 1.8f, x + half * 0.5f, low + 2.2f)
            .Line(x - half * 0.5f, low + 2.2f);
        s.Curve(x - half * 0.6f, low + 1.8f, x - half * 0.8f, low + 1, x - half * 1.25f, low + 0.9f)
            .Close()
            .Rise(0xb07018, 0xffc848);
    }
    for (const float x : {-6.0f, -1.8f, 1.8f, 6.0f}) {
        const float y = std::fabs(x) < 3 ? 5.9f : 3.9f;
        s.Oval(x, y, 0.75f, 0.65f).Fill(0xff5a38, 1.4f);
        s.Box(x - 0.05f, y - 1.4f, 0.1f, 0.8f).Fill(0xffc848, 0.6f);
    }
}
}

const ThingKinds& Wonders()
{
    static const ThingKinds kinds = {
        {"crystal", {-3.4f, 3.4f, 4.2f, 0.1f, Crystal}},
        {"planet", {-22, 22, 11, 11, Planet}},
        {"glassdome", {-30.5f, 30.5f, 33, 0, GlassDome}},
        {"lollipop", {-2, 2, 7.4f, 0, Lollipop}},
        {"candycane", {-0.5f, 2.7f, 5.6f, 0.4f, CandyCane}},
        {"rocket", {-4.6f, 4.6f, 23.2f, 0.1f, Rocket}},
        {"rockarch", {-24, 24, 27, 2, RockArch}},
        {"marketgate", {-10.8f, 10.8f, 11.4f, 0, MarketGate}},
    };
    return kinds;
}
