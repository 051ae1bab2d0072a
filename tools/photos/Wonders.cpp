/*
 * Draws a cluster of crystals and a gate with three roofs out of flat shapes, and lists both by
 * name with the room they take. Shapes drawn later cover earlier ones, so both drawings work from
 * the back to the front.
 */
#include "tools/photos/ThingKind.h"

namespace {
void Crystal(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    const std::uint32_t sets[][2] = {
        {0x3a5ae0, 0x9ae8ff}, {0x8a3ad8, 0xffa8ff}, {0x1a9a9a, 0xa8ffe0}, {0xd84a8a, 0xffd0c0}};
    const auto& colours = sets[dice.Pick(4)];
    for (int i = 0; i < 7; ++i) {
        // Pieces alternate left and right, and each stands more upright and taller than the last:
        // the first leans by about 0.91 at a height of 1.2, the seventh by about 0.13 at 3.72. The
        // tall ones thus end up in front, near the middle.
        const float lean = (i % 2 ? 1.0f : -1.0f) * (7 - i) * 0.13f + dice.Roll(-0.06f, 0.06f), high = 1.2f + i * 0.42f,
                    half = 0.22f + i * 0.035f;
        const float x = lean * 0.7f, tip = x + lean * high * 0.8f;
        s.Shape({{x - half, 0}, {x, 0}, {tip, high}, {tip - half * 0.9f, high * 0.82f}})
            .Rise(colours[0], colours[1], 0.22f);
        s.Shape({{x, 0}, {x + half, 0}, {tip + half * 0.9f, high * 0.8f}, {tip, high}})
            .Rise(colours[0], 0xffffff, 0.34f);
    }
}

void MarketGate(Sketch& s, Dice&)
{
    for (const float x : {-8.4f, -3.4f, 3.4f, 8.4f})
        s.Box(x - 0.45f, 0, 0.9f, std::fabs(x) < 4 ? 9 : 7).Round(0x8a2018, 0xf05038);
    for (const auto& [x, low, half] : {std::tuple{-6.0f, 6.6f, 3.6f}, {6.0f, 6.6f, 3.6f}, {0.0f, 8.8f, 4.8f}}) {
        s.Box(x - half * 0.86f, low - 1.5f, half * 1.72f, 1.5f).Rise(0x1c6a6a, 0x3aa8a0);
        s.Box(x - half * 0.4f, low - 1.3f, half * 0.8f, 1.1f).Fill(0xffd060, 0.8f);
        // The outline is one path that carries on through the next two statements until it is
        // closed and filled, so nothing else may be drawn in between.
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
    // The drawings must fit the sizes given here: the gate's eaves end at 10.5 and its roof at 11,
    // within 10.8 and 11.4.
    static const ThingKinds kinds = {
        {"crystal", {-3.4f, 3.4f, 4.2f, 0.1f, Crystal}},
        {"marketgate", {-10.8f, 10.8f, 11.4f, 0, MarketGate}},
    };
    return kinds;
}
