/*
 * Draws a stepped pyramid with stairs, fires and a temple on top, and lists it together with a
 * tower of the great wall that comes from elsewhere. StepPyramid works from back to front: tiers
 * with their stones and moss, then the fires, the stairs and the temple, each covering what came
 * before.
 */
#include "tools/photos/GreatWall.h"
#include "tools/photos/ThingKind.h"

namespace {
// A bowl of fire; by day only the bowl and a small flame are seen.
void FireBowl(Sketch& s, float x, float low)
{
    s.Shape({{x - 0.5f, low}, {x + 0.5f, low}, {x + 0.8f, low + 1}, {x - 0.8f, low + 1}}).Round(0x4a4436, 0xa89a78);
    // The small inner flame comes second, in front of the large one, and glows twice as strongly.
    // Only the first entry names its type; the second takes it over.
    for (const auto& [half, high, colour, glow] :
         {std::tuple{0.75f, 2.5f, 0xff7a24, 1.2f}, {0.42f, 1.6f, 0xffd060, 2.4f}})
        s.Move(x - half, low + 1)
            .Curve(x - half * 1.3f, low + 1 + high * 0.5f, x - half * 0.1f, low + 1 + high * 0.5f, x + half * 0.2f,
                   low + 1 + high)
            .Curve(x + half * 0.6f, low + 1 + high * 0.6f, x + half * 1.3f, low + 1 + high * 0.4f, x + half, low + 1)
            .Close()
            .Fill(colour, glow);
}

void StepPyramid(Sketch& s, Dice& dice)
{
    for (int i = 0; i < 8; ++i) {
        // Tiers are 3.2 apart but 3.3 high, so each one hides the seam below it. The half width
        // shrinks from 25 to 6.8.
        const float half = 25 - i * 2.6f, low = i * 3.2f;
        s.Box(-half, low, half * 2, 3.3f).Round(0x5e5a4a, 0xc8bc98);
        // The second row starts 1 further in, so that its joints don't simply continue those of
        // the first.
        for (int row = 0; row < 2; ++row)
            for (float x = -half + 1 + row; x < half; x += dice.Roll(1.7f, 2.6f)) {
                s.Box(x, low + row * 1.4f, 0.12f, 1.4f).Fill(0x4a4434, 0, 0.35f);
                // The tint ends 1.62 after its joint, and the next joint is at least 1.7 away, so
                // it never spills onto the next stone.
                if (dice.Pick(4) == 0)
                    s.Box(x + 0.12f, low + row * 1.4f, 1.5f, 1.4f).Fill(dice.Pick(2) ? 0x6a7a4a : 0xe8dcb4, 0, 0.3f);
            }
        s.Box(-half, low + 1.4f, half * 2, 0.12f).Fill(0x4a4434, 0, 0.35f);
        s.Box(-half, low + 2.3f, half * 2, 0.5f).Fill(0x3a3628, 0, 0.4f);
        s.Box(-half - 0.2f, low + 2.8f, half * 2 + 0.4f, 0.5f).Fill(0xd8cca8);
        // Moss and creepers hang over the ledges.
        for (int k = 0; k < 9 - i / 2; ++k) {
            const float x = dice.Roll(-half, half), wide = dice.Roll(0.5f, 1.9f);
            s.Oval(x, low + 3.1f, wide, 0.35f).Fill(0x6aa04a);
            s.Oval(x + wide * 0.3f, low + 2.6f, wide * 0.5f, dice.Roll(0.5f, 1.3f)).Fill(k % 2 ? 0x4a7c3a : 0x7cb050);
        }
    }
    // Painted after all the tiers, or a higher tier would cover the fires. An odd one stands on
    // the ledge of the tier below: for i = 1 it is at 23, between that tier's edge at 25 and the
    // next wall at 22.4.
    for (int i = 0; i < 8; ++i)
        for (const float side : {-1.0f, 1.0f}) {
            // They take turns: beside the stairs, then at the corners.
            FireBowl(s, side * (i % 2 ? 25.6f - i * 2.6f : 5.6f - i * 0.16f), i * 3.2f);
        }
    s.Shape({{-4.2f, 0}, {4.2f, 0}, {2.7f, 25.6f}, {-2.7f, 25.6f}}).Round(0x6a624c, 0xd8ccA4);
    s.Shape({{-3.6f, 0}, {3.6f, 0}, {2.2f, 25.6f}, {-2.2f, 25.6f}}).Rise(0x8a8068, 0xe8dcb8);
    // The steps narrow with height along with the stairs beneath them.
    for (float y = 0.6f; y < 25; y += 0.8f)
        s.Box(-3.4f + y * 0.05f, y, 6.8f - y * 0.1f, 0.2f).Fill(0x5a5240, 0, 0.5f);
    s.Box(-5, 25.6f, 10, 4.6f).Round(0x6a6450, 0xd0c4a0);
    s.Box(-5.6f, 30, 11.2f, 1.3f).Fill(0xc0b48c);
    for (const float x : {-2.8f, 0.0f, 2.8f}) {
        // The dark frame goes first, and the smaller glowing opening on top leaves 0.2 of it at
        // the sides.
        s.Box(x - 0.9f, 25.6f, 1.8f, 3.6f).Fill(0x4a4434);
        s.Box(x - 0.7f, 25.8f, 1.4f, 3.2f).Fill(0xff9a3a, 0.9f);
    }
    s.Box(-3.4f, 31.3f, 6.8f, 2.4f).Round(0x6a6450, 0xc8bc98);
    for (float x = -3; x < 3.4f; x += 1.2f)
        s.Box(x, 33.5f, 0.6f, 0.8f).Fill(0xd0c4a0);
}
}

const ThingKinds& Ruins()
{
    static const ThingKinds kinds = {
        {"steppyramid", {-26, 26, 35, 0, StepPyramid}},
        {"greatwall", WallTower(false)},
    };
    return kinds;
}
