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
        {"rockarch", {-24, 24, 27, 2, RockArch}},
        {"marketgate", {-10.8f, 10.8f, 11.4f, 0, MarketGate}},
    };
    return kinds;
}
