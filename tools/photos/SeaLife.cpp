/*
 * Draws a jellyfish and strands of kelp as flat shapes, with the dice varying colour, length and
 * sway. Both work from back to front: the jellyfish puts its bell over the upper ends of threads
 * and frills, and the kelp puts leaves over its stems. SeaLife() lists the two with their bounds.
 */
#include "tools/photos/ThingKind.h"

namespace {
// A bell of light with frills below it and long threads.
void Jellyfish(Sketch& s, Dice& dice)
{
    // With this set, Sketch::Finish uses full lamp strength whatever the hour, so the animal glows
    // by day as well.
    s.SetAlwaysLit();
    const std::uint32_t colours[] = {0xff9ad8, 0x9ad0ff, 0xd0a0ff, 0xffc8a0};
    const std::uint32_t colour = colours[dice.Pick(4)];
    s.Soft(0, 0.3f, 1.2f, 1.15f, colour, 0.3f, 0.25f);
    for (int i = 0; i < 11; ++i) {
        const float x = -0.8f + i * 0.16f, curl = dice.Roll(-0.3f, 0.3f);
        s.Move(x, 0.05f)
            .Curve(x * 0.9f + curl, -0.8f, x * 0.8f - curl, -1.5f, x * 0.7f + curl, -dice.Roll(1.7f, 2.9f))
            .Stroke(0.025f, colour, 0.35f);
    }
    for (int i = 0; i < 4; ++i) {
        // Frills wave to and fro on their way down.
        const float x = -0.36f + i * 0.24f, low = -dice.Roll(1.1f, 1.7f);
        s.Move(x - 0.1f, 0.1f);
        // The outline goes down one side in steps of 0.3 and back up the other. For low = -1.4 the
        // way down ends at -1.5 and the way up at 0.1, and Close joins the ends.
        for (float y = 0; y > low; y -= 0.3f)
            s.Curve(x - 0.22f, y - 0.05f, x - 0.02f, y - 0.2f, x - 0.10f, y - 0.3f);
        for (float y = low; y < 0; y += 0.3f)
            s.Curve(x + 0.2f, y + 0.08f, x + 0.04f, y + 0.2f, x + 0.10f, y + 0.3f);
        s.Close().Fill(i % 2 ? 0xffffff : colour, 0.22f, 0.55f);
    }
    // Painting or clipping uses up the path, so the bell is drawn afresh for each. The return type
    // is spelt out because a plain lambda would return a copy of the sketch.
    const auto bell = [&]() -> Sketch& {
        s.Move(-0.92f, 0.02f).Curve(-1.02f, 1.36f, 1.02f, 1.36f, 0.92f, 0.02f);
        // Eight scallops of 0.23 lead from 0.92 back to -0.92, where the outline began.
        for (int i = 0; i < 8; ++i)
            s.Curve(0.86f - i * 0.23f, -0.12f, 0.75f - i * 0.23f, -0.12f, 0.69f - i * 0.23f, 0.02f);
        return s.Close();
    };
    bell().Rise(colour, 0xffffff, 0.4f);
    // From here on, ribs and gleams are cut off at the bell's edge, until Free lifts the limit.
    bell().Within();
    for (int i = -3; i <= 3; ++i)
        s.Move(0, 1.08f).Curve(i * 0.2f, 0.95f, i * 0.29f, 0.5f, i * 0.29f, -0.1f).Stroke(0.03f, colour, 0.3f);
    s.Soft(0, 0.42f, 0.55f, 0.34f, 0xffffff, 0.6f, 0.8f);
    s.Soft(0.42f, 0.72f, 0.3f, 0.2f, 0xffffff, 0.7f, 0.6f);
    s.Free();
}

// Ribbons with leaves along both edges.
void Kelp(Sketch& s, Dice& dice)
{
    for (int i = 0; i < 4; ++i) {
        const std::uint32_t dark = i % 2 ? 0x1f6a48 : 0x4a7a24, bright = i % 2 ? 0x5ac07a : 0xa8cc50;
        const float x = dice.Roll(-0.7f, 0.7f), top = dice.Roll(3.4f, 7), curl = dice.Roll(0.2f, 0.5f),
                    turn = dice.Roll(0, 6);
        // The sway grows with height, so the root stays at x. At most a strand reaches 0.7 + 0.5
        // for its sway + 0.31 for a leaf at the top, 1.51 in all and within the bounds of 1.8.
        const auto side = [&](float y) { return x + curl * std::sin(turn + y * 1.1f) * y / top; };
        s.Move(side(0), 0);
        for (float y = 0.25f; y < top; y += 0.25f)
            s.Line(side(y), y);
        s.Stroke(0.07f, dark);
        int nth = 0;
        for (float y = 0.5f; y < top; y += 0.24f, ++nth) {
            // Leaves take turns at right and left, and shrink from 0.62 near the root to half of
            // that at the top.
            const float way = nth % 2 ? 1 : -1, wide = 0.62f * (1 - 0.5f * y / top), at = side(y);
            s.Move(at, y)
                .Curve(at + way * wide * 0.3f, y + 0.32f, at + way * wide * 0.8f, y + 0.42f, at + way * wide, y + 0.5f)
                .Curve(at + way * wide * 0.8f, y + 0.14f, at + way * wide * 0.4f, y + 0.02f, at, y)
                .Close()
                .Rise(dark, bright);
        }
    }
}
}

const ThingKinds& SeaLife()
{
    static const ThingKinds kinds = {
        {"jellyfish", {-1.2f, 1.2f, 1.2f, 3, Jellyfish}},
        {"kelp", {-1.8f, 1.8f, 7.2f, 0, Kelp}},
    };
    return kinds;
}
