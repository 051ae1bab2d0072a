#include "tools/photos/ThingKind.h"

namespace {
// A piece of land that floats in the air, with a brook that runs over its edge.
void SkyIsle(Sketch& s, Dice& dice)
{
    s.Move(-16, 0)
        .Curve(-13, -5, -9, -7, -7, -13)
        .Line(-4.4f, -11)
        .Curve(-3, -17, -1, -20, 0.6f, -25)
        .Curve(2, -19, 4, -16, 5, -12)
        .Line(7.4f, -14)
        .Curve(9, -7, 14, -5, 16.5f, 0)
        .Close()
        .Round(0x5a4650, 0xcaa080);
    for (int i = 0; i < 16; ++i) {
        const float x = dice.Roll(-11, 11), low = -dice.Roll(3, 17) * (1 - std::fabs(x) / 13);
        s.Move(x, -0.6f).Line(x * 0.8f, low).Stroke(0.35f, i % 2 ? 0x7a5c58 : 0xe0bc98);
    }
    s.Move(-16.6f, 0).Curve(-12, 3.4f, -5, 2.2f, 0, 2.8f).Curve(6, 3.6f, 13, 2.6f, 16.8f, 0);
    s.Curve(12, -1.8f, 5, -0.8f, 0, -1.6f).Curve(-6, -0.8f, -12, -2, -16.6f, 0).Close().Round(0x3a7a38, 0xa4d85c);
    s.Shape({{8.6f, 1}, {10.6f, 1}, {11.2f, -22}, {8, -22}}).Rise(0xc8e8f8, 0xffffff, 0.05f);
    for (int tree = 0; tree < 7; ++tree) {
        const float x = -12 + tree * 3.1f + dice.Roll(-0.8f, 0.8f), high = dice.Roll(3, 5.4f);
        s.Box(x - 0.2f, 1.6f, 0.4f, high * 0.5f).Fill(0x6a4830);
        for (int i = 0; i < 6; ++i)
            s.Oval(x + std::cos(i * 1.05f) * 0.9f, 1.8f + high * 0.7f + std::sin(i * 1.05f) * 0.8f, 1, 0.9f)
                .Fill(i % 2 ? 0xf4a0c0 : 0xffd0dc);
    }
    s.Box(2.6f, 2.4f, 3.4f, 2.6f).Round(0xb0a090, 0xfff4e0);
    s.Shape({{2, 4.8f}, {6.6f, 4.8f}, {4.3f, 7.2f}}).Rise(0x9a3a34, 0xe8684c);
    s.Box(3.8f, 2.9f, 0.9f, 1.1f).Glass(LampLight, 1.4f);
}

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

void Mushroom(Sketch& s, Dice& dice)
{
    const std::uint32_t caps[][2] = {
        {0xa8242c, 0xff5a4a}, {0x6a3ab0, 0xc88aff}, {0x1a7a9a, 0x5ae0e8}, {0xc0681c, 0xffc04a}};
    const auto& cap = caps[dice.Pick(4)];
    s.Move(-0.7f, 0)
        .Curve(-0.3f, 1.2f, -0.4f, 2.4f, -0.4f, 3.6f)
        .Line(0.4f, 3.6f)
        .Curve(0.4f, 2.4f, 0.3f, 1.2f, 0.8f, 0)
        .Close()
        .Round(0xa89ab0, 0xfff4e4);
    s.Move(-2.6f, 3)
        .Curve(-1.6f, 2.6f, 1.6f, 2.6f, 2.6f, 3)
        .Curve(1.4f, 3.7f, -1.4f, 3.7f, -2.6f, 3)
        .Close()
        .Fill(0xffe8c8, 0.55f);
    s.Move(-2.7f, 3).Curve(-2.8f, 5.4f, -1, 6, 0, 6).Curve(1, 6, 2.8f, 5.4f, 2.7f, 3);
    s.Curve(1.4f, 3.6f, -1.4f, 3.6f, -2.7f, 3).Close().Rise(cap[0], cap[1], 0.45f);
    for (const auto& [x, y, size] : {std::tuple{-1.5f, 4.1f, 0.34f},
                                     {-0.4f, 5.1f, 0.42f},
                                     {0.8f, 4.3f, 0.46f},
                                     {1.7f, 4.5f, 0.26f},
                                     {0.9f, 5.4f, 0.24f}})
        s.Oval(x, y, size, size * 0.8f).Fill(0xfff6e8, 0.7f);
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

// A world in the sky: blue with clouds, or striped with a ring. Set it far away and high up.
void Planet(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    const bool hasRing = dice.Pick(2);
    const std::uint32_t sets[][3] = {
        {0x1a4a9a, 0x2f7ad0, 0xffffff}, {0xa85a34, 0xe8a468, 0xfff0c8}, {0x6a3a8a, 0xc07ad0, 0xffd0e8}};
    const auto& colours = sets[hasRing ? 1 + dice.Pick(2) : 0];
    s.Oval(0, 0, 10, 10).Within();
    s.Box(-10, -10, 20, 20).Fill(colours[1], 0.36f);
    if (hasRing)
        for (int i = 0; i < 9; ++i)
            s.Box(-10, -9 + i * 2.2f, 20, dice.Roll(0.4f, 1.3f)).Fill(colours[i % 3], 0.34f);
    else
        for (int i = 0; i < 60; ++i) {
            const bool isLand = i < 16;
            s.Oval(dice.Roll(-9, 9), dice.Roll(-9, 9), dice.Roll(1, isLand ? 3.2f : 3.8f),
                   dice.Roll(0.3f, isLand ? 2.4f : 0.7f))
                .Fill(isLand ? 0x4a9a5a : 0xffffff, 0.34f, isLand ? 1 : 0.6f);
        }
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
    s.Oval(0.6f, 6.2f, 0.4f, 0.3f).Fill(0xffffff, 0.1f, 0.5f);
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

void RockArch(Sketch& s, Dice&)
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
    for (float y = -1; y < 28; y += 2.3f)
        s.Move(-24, y)
            .Curve(-10, y + 1.4f, 8, y - 1.2f, 24, y + 0.6f)
            .Stroke(0.5f, std::fmod(y, 4.6f) < 2 ? 0xa0503a : 0xf8b888);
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

void Carousel(Sketch& s, Dice&)
{
    s.Box(-8, 0, 16, 1).Rise(0xb04a6a, 0xffa0b8);
    s.Box(-2.4f, 1, 4.8f, 6.4f).Fill(0xffd890, 1.1f);
    const std::uint32_t coats[] = {0xffffff, 0xffd0a0, 0xb0d8ff, 0xffb0c8, 0xd8c0ff};
    for (int i = 0; i < 6; ++i) {
        const float x = -6.6f + i * 2.64f, y = 2.3f + 0.8f * (i % 2);
        s.Box(x - 0.07f, 1, 0.14f, 6.6f).Fill(0xffe080, 0.6f);
        s.Oval(x, y, 1, 0.5f).Fill(coats[i % 5], 0.35f);
        s.Shape({{x + 0.6f, y}, {x + 1.5f, y + 1.3f}, {x + 1.1f, y + 1.6f}, {x + 0.2f, y + 0.3f}})
            .Fill(coats[i % 5], 0.35f);
        for (const float leg : {-0.7f, 0.6f})
            s.Move(x + leg, y - 0.3f).Line(x + leg * 1.4f, y - 1.1f).Stroke(0.16f, coats[i % 5], 0.35f);
    }
    for (int i = 0; i < 10; ++i)
        s.Shape({{-9 + i * 1.8f, 7.2f},
                 {-7.2f + i * 1.8f, 7.2f},
                 {-0.1f + (i - 4) * 0.05f, 12.4f},
                 {-0.1f + (i - 5) * 0.05f, 12.4f}})
            .Fill(i % 2 ? 0xfff4e4 : 0xf0506a, 0.4f);
    for (int i = 0; i < 10; ++i) {
        s.Oval(-8.1f + i * 1.8f, 7.1f, 0.9f, 0.7f).Fill(i % 2 ? 0xf0506a : 0xfff4e4, 0.4f);
        s.Oval(-8.1f + i * 1.8f, 7.3f, 0.2f, 0.2f).Fill(0xfff0b0, 3);
    }
    s.Oval(0, 12.8f, 0.6f, 0.6f).Fill(0xffd060, 1);
}

void Coaster(Sketch& s, Dice&)
{
    const auto height = [](float x) { return 15 + 11 * std::sin(x * 0.105f) + 5 * std::sin(x * 0.23f + 1); };
    for (float x = -44; x <= 44; x += 4) {
        s.Box(x - 0.18f, 0, 0.36f, height(x)).Fill(0xf4f0ff, 0.08f);
        for (float y = 1; y < height(x) - 4; y += 5)
            s.Move(x, y).Line(x + 4, y + 4).Stroke(0.14f, 0xd8d0f0, 0.05f);
    }
    for (const float lift : {0.0f, 0.9f}) {
        s.Move(-44, height(-44) + lift);
        for (float x = -43; x <= 44; x += 1)
            s.Line(x, height(x) + lift);
        s.Stroke(0.5f, 0xff5a5a, 0.4f);
    }
    s.Oval(14, 11, 10, 10).Stroke(0.7f, 0x3ac0d8, 0.5f);
    for (float x = -42; x <= 44; x += 3)
        s.Oval(x, height(x) + 1.7f, 0.3f, 0.3f).Fill(0xffe8a0, 2.4f);
    for (int car = 0; car < 5; ++car)
        s.Oval(-14 + car * 2.5f, height(-14 + car * 2.5f) + 1.9f, 1.2f, 0.9f).Fill(car ? 0xffc53d : 0xff7a59, 0.3f);
}
}

const ThingKinds& Wonders()
{
    static const ThingKinds kinds = {
        {"isle", {-17, 17, 9, 25, SkyIsle}},
        {"crystal", {-3.4f, 3.4f, 4.2f, 0.1f, Crystal}},
        {"mushroom", {-2.9f, 2.9f, 6.2f, 0, Mushroom}},
        {"planet", {-22, 22, 10.4f, 10.4f, Planet}},
        {"lollipop", {-2, 2, 7.4f, 0, Lollipop}},
        {"candycane", {-0.5f, 2.7f, 5.6f, 0.4f, CandyCane}},
        {"rocket", {-4.6f, 4.6f, 23.2f, 0.1f, Rocket}},
        {"rockarch", {-24, 24, 27, 2, RockArch}},
        {"marketgate", {-10.8f, 10.8f, 11.4f, 0, MarketGate}},
        {"carousel", {-9.2f, 9.2f, 13.6f, 0, Carousel}},
        {"coaster", {-45, 45, 34, 0, Coaster}},
    };
    return kinds;
}
