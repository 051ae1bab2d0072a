/*
 * Draws nine landmarks and lists them in a table that pairs a word with a painter and its bounds.
 * A painter lays shapes on the Sketch from back to front, with x counted from the middle and y
 * upwards from zero, so the order of the calls decides what covers what. CurvedRoof is shared by
 * the pagoda and the temple. No painter here rolls its Dice, so these drawings have no random
 * variation; the parameter only fits the common signature.
 */
#include "tools/photos/ThingKind.h"

namespace {
// A roof with turned-up corners.
void CurvedRoof(Sketch& s, float half, float low, float high, float inner, std::uint32_t dark, std::uint32_t bright)
{
    // The outline is one path spread over three statements, so nothing else may be drawn on the
    // sketch before Close. It starts at the left tip, which lies 0.13 * half above the lowest
    // point of the eaves.
    s.Move(-half, low + half * 0.13f)
        .Curve(-half * 0.8f, low, -half * 0.4f, low, 0, low)
        .Curve(half * 0.4f, low, half * 0.8f, low, half, low + half * 0.13f);
    s.Curve(half * 0.75f, low + (high - low) * 0.42f, inner * 1.25f, high * 0.55f + low * 0.45f, inner, high)
        .Line(-inner, high);
    // This mirrors the right slope, so its two control points come in reverse order: the one near
    // the ridge first.
    s.Curve(-inner * 1.25f, high * 0.55f + low * 0.45f, -half * 0.75f, low + (high - low) * 0.42f, -half,
            low + half * 0.13f)
        .Close()
        .Rise(dark, bright);
    s.Box(-inner * 1.05f, high - 0.1f, inner * 2.1f, 0.35f).Fill(dark);
}

void Pagoda(Sketch& s, Dice&)
{
    // The tiers stand on this base, so y starts at its top, 1.2.
    s.Box(-7, 0, 14, 1.2f).Round(0x8a8478, 0xc8c0b0);
    float y = 1.2f, half = 4.8f;
    for (int tier = 0; tier < 5; ++tier) {
        // The wall is 0.86 times as wide as the one below, while the cap of the roof below is only
        // about 0.76 times, so the wall hides the cap it stands on.
        s.Box(-half, y, half * 2, 3.1f).Round(0x8a2a20, 0xd8503a);
        for (int i = -2; i <= 2; ++i)
            s.Box(i * half * 0.38f - half * 0.12f, y + 0.5f, half * 0.24f, 1.7f).Fill(LampLight, 1);
        s.Box(-half * 1.1f, y + 0.1f, half * 2.2f, 0.3f).Fill(0xe8b048);
        // The roof starts 0.3 below the top of the wall, which leaves no gap. On the lowest tier
        // it reaches 4.8 * 1.75 = 8.4 to either side, which sets the bounds of 9 in the table.
        CurvedRoof(s, half * 1.75f, y + 2.8f, y + 5.2f, half * 0.72f, 0x2c3a44, 0x6a8088);
        y += 4.7f;
        half *= 0.86f;
    }
    // After five tiers y is 1.2 + 5 * 4.7 = 24.7. The mast runs from 25 to 30, and its foot is
    // sunk into the last roof, which ends at 25.2.
    s.Box(-0.18f, y + 0.3f, 0.36f, 5).Fill(0xe8b850);
    for (int i = 0; i < 4; ++i)
        s.Oval(0, y + 1.4f + i * 0.8f, 0.75f - i * 0.12f, 0.18f).Fill(0xe8b850);
}

void Temple(Sketch& s, Dice&)
{
    s.Box(-10, 0, 20, 1.5f).Round(0x9a9080, 0xd8d0bc);
    s.Shape({{-2.5f, 0}, {2.5f, 0}, {2, 1.5f}, {-2, 1.5f}}).Fill(0xb8b0a0);
    s.Box(-8, 1.5f, 16, 4.6f).Round(0x6a3226, 0xb85a3c);
    for (int i = -3; i <= 3; ++i) {
        s.Box(i * 2.4f - 0.95f, 1.9f, 1.9f, 3.2f).Fill(LampLight, 0.9f);
        // Three bars 0.475 apart cut the 1.9 wide window into four panes.
        for (int bar = 1; bar < 4; ++bar)
            s.Box(i * 2.4f - 0.95f + bar * 0.475f, 1.9f, 0.08f, 3.2f).Fill(0x5a2c20);
        s.Box(i * 2.4f + 1.02f, 1.5f, 0.42f, 4.6f).Fill(0xc8402c);
    }
    CurvedRoof(s, 11.5f, 5.6f, 11.6f, 5.8f, 0x24323c, 0x64808a);
    s.Box(-6.2f, 11.5f, 12.4f, 0.55f).Fill(0xd8a848);
}

void Torii(Sketch& s, Dice&)
{
    s.Shape({{-4.3f, 0}, {-3.4f, 0}, {-3.2f, 8}, {-3.9f, 8}}).Round(0xa82c1c, 0xf0583a);
    s.Shape({{3.4f, 0}, {4.3f, 0}, {3.9f, 8}, {3.2f, 8}}).Round(0xa82c1c, 0xf0583a);
    s.Box(-4.9f, 6.0f, 9.8f, 0.7f).Rise(0xb8341f, 0xf0583a);
    s.Box(-0.35f, 6.6f, 0.7f, 1.4f).Fill(0xd8442c);
    // Inner control points 1.0 below the ends make the curve sag by three quarters of that, so the
    // underside is at 8.15 in the middle.
    s.Move(-6.2f, 8.9f)
        .Curve(-3, 7.9f, 3, 7.9f, 6.2f, 8.9f)
        .Line(6.4f, 9.7f)
        .Curve(3, 8.8f, -3, 8.8f, -6.4f, 9.7f)
        .Close()
        .Rise(0xc03a24, 0xf0583a);
    // The dark cap starts 0.1 below the top edge of the red beam and sags as much as that edge, so
    // no gap opens between them.
    s.Move(-6.5f, 9.6f)
        .Curve(-3, 8.7f, 3, 8.7f, 6.5f, 9.6f)
        .Line(6.6f, 10.1f)
        .Curve(3, 9.3f, -3, 9.3f, -6.6f, 10.1f)
        .Close()
        .Fill(0x2c2428);
    s.Box(-4.4f, 0, 1.1f, 0.9f).Fill(0x2c2428);
    s.Box(3.3f, 0, 1.1f, 0.9f).Fill(0x2c2428);
}

void ArchBridge(Sketch& s, Dice&)
{
    s.Move(-16, 0).Curve(-9, 2, -5, 6.4f, 0, 6.4f).Curve(5, 6.4f, 9, 2, 16, 0).Line(16, -0.3f).Line(6.2f, -0.3f);
    // This goes on with the path of the line before and cuts the opening out of the underside,
    // from right to left.
    s.Curve(5.6f, 5.8f, -5.6f, 5.8f, -6.2f, -0.3f).Line(-16, -0.3f).Close().Round(0x8a8078, 0xdcd0bc);
    s.Move(-16, 1).Curve(-9, 3, -5, 7.4f, 0, 7.4f).Curve(5, 7.4f, 9, 3, 16, 1).Stroke(0.35f, 0xc03c2a);
    for (int i = -7; i <= 7; ++i) {
        // A curve drawn as a path gives no height for a given x, so the posts take theirs from a
        // bell curve: 6.4 at x = 0 and about 0.27 at x = 14.
        const float x = i * 2.0f, y = 6.4f * std::exp(-x * x / 62);
        s.Box(x - 0.14f, y - 0.3f, 0.28f, 1.6f).Fill(0xc03c2a);
    }
}

void Viaduct(Sketch& s, Dice&)
{
    for (int i = -6; i <= 6; ++i) {
        const float x = i * 12.0f;
        s.Shape({{x - 1.9f, -8}, {x + 1.9f, -8}, {x + 1.4f, 24}, {x - 1.4f, 24}}).Round(0x8a7a70, 0xe0d0ba);
        // Fills the space above an arch between two pillars. Its sides start at x + 1.3, just
        // inside the pillar top, which reaches x + 1.4.
        s.Move(x + 1.3f, 24)
            .Line(x + 1.3f, 17.5f)
            .Curve(x + 2, 24.5f, x + 10, 24.5f, x + 10.7f, 17.5f)
            .Line(x + 10.7f, 27)
            .Line(x + 1.3f, 27)
            .Close()
            .Rise(0xb8a898, 0xe0d0ba);
    }
    s.Box(-80, 25.6f, 160, 2.6f).Rise(0xb0a090, 0xe8dac4);
    s.Box(-80, 28, 160, 0.7f).Fill(0xf0e4d0);
}

void Pier(Sketch& s, Dice&)
{
    for (int i = -5; i <= 5; ++i)
        s.Box(i * 2.1f - 0.14f, -0.6f, 0.28f, 2.2f).Fill(0x5a4434);
    s.Box(-11.5f, 1.1f, 23, 0.35f).Rise(0x7a5c40, 0xb89468);
}

void Pyramid(Sketch& s, Dice&)
{
    s.Shape({{-60, 0}, {8, 0}, {0, 74}}).Rise(0x8a5a3a, 0xb88454);
    s.Shape({{8, 0}, {60, 0}, {0, 74}}).Rise(0xd89a58, 0xffd898);
    for (float y = 3; y < 72; y += 3)
        s.Box(-60 + y * 0.81f, y, 120 - y * 1.62f, 0.35f).Fill(0x6a4028, 0, 0.25f);
}

void FerrisWheel(Sketch& s, Dice&)
{
    s.SetEvenlyLit();
    for (int i = 0; i < 16; ++i) {
        // A sixteenth of a full turn. The hub is at zero, so the wheel can turn about it apart
        // from its stand.
        const float turn = i * 0.392699f;
        s.Move(0, 0).Line(std::cos(turn) * 20, std::sin(turn) * 20).Stroke(0.18f, 0xd8dcea, 0.25f);
    }
    for (const float radius : {20.0f, 18.2f})
        s.Oval(0, 0, radius, radius).Stroke(0.36f, 0xf4f0ff, 0.5f);
    for (int i = 0; i < 16; ++i) {
        const float turn = i * 0.392699f;
        s.Oval(std::cos(turn) * 20, std::sin(turn) * 20, 1.35f, 1.35f).Fill(0xff7a59, 1.1f);
        // The small lamps sit half a step, 0.196, further on, midway between two cabins.
        s.Oval(std::cos(turn + 0.196f) * 20, std::sin(turn + 0.196f) * 20, 0.3f, 0.3f).Fill(0xfff0c0, 2);
    }
    s.Oval(0, 0, 1.4f, 1.4f).Fill(0xffe0a0, 1.2f);
}

void FerrisWheelStand(Sketch& s, Dice&)
{
    s.Move(-9, 0).Line(0, 23).Line(9, 0).Stroke(0.8f, 0xd0d4e4, 0.1f);
    s.Box(-11, 0, 22, 1.2f).Rise(0x6a6478, 0xa8a0b4);
}
}

const ThingKinds& Landmarks()
{
    // Bounds are left, right, top and depth below zero. They have to enclose what the painter
    // draws: the cabins reach 20 + 1.35 from the hub, so the wheel gets 22.
    static const ThingKinds kinds = {
        {"pagoda", {-9, 9, 31, 0, Pagoda}},
        {"temple", {-12, 12, 12.4f, 0, Temple}},
        {"torii", {-6.8f, 6.8f, 10.3f, 0.2f, Torii}},
        {"bridge", {-16.2f, 16.2f, 7.8f, 0.4f, ArchBridge}},
        {"viaduct", {-80, 80, 29, 8, Viaduct}},
        {"pier", {-11.6f, 11.6f, 1.6f, 0.7f, Pier}},
        {"pyramid", {-61, 61, 75, 0, Pyramid}},
        {"wheel", {-22, 22, 22, 22, FerrisWheel}},
        {"wheelstand", {-12, 12, 24, 0, FerrisWheelStand}},
    };
    return kinds;
}
