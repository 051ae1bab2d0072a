/*
 * Paints a toucan on a leafy bough and lists it by name for Birds to hand out. Later shapes cover
 * earlier ones: bough and leaves first, then tail, body, bib, wing and beak, with the eye and the
 * feet at the end. Dice scatter the leaves but do not touch the bird.
 */
#include "tools/photos/ThingKind.h"

namespace {
// It sits on a bough that reaches into the picture from the left.
void Toucan(Sketch& s, Dice& dice)
{
    s.Move(-3.4f, 0.16f).Curve(-2, -0.16f, -0.6f, 0.02f, 1.3f, -0.16f).Stroke(0.24f, 0x5a3c28);
    // The same bough again, thinner, paler and raised by about 0.06, which looks like light from
    // above.
    s.Move(-3.4f, 0.22f).Curve(-2, -0.1f, -0.6f, 0.08f, 1.3f, -0.11f).Stroke(0.08f, 0xa87c50);
    for (int i = 0; i < 26; ++i) {
        // About two leaves in three go to the left, the others to the right from 0.7 on, so that
        // few lie where the bird sits.
        const float x = dice.Pick(3) ? dice.Roll(-3.4f, -1.4f) : dice.Roll(0.7f, 1.4f), y = dice.Roll(-0.5f, 0.45f),
                    lean = dice.Roll(-0.3f, 0.3f);
        s.Move(x, y)
            .Curve(x + 0.1f, y + 0.2f + lean, x + 0.36f, y + 0.16f + lean, x + 0.56f, y + lean)
            .Curve(x + 0.36f, y - 0.1f + lean, x + 0.14f, y - 0.12f, x, y)
            .Close()
            .Rise(0x2c6a2c, i % 3 ? 0x7ac04a : 0xa8dc60);
    }
    s.Shape({{-0.36f, 0.24f}, {-0.08f, 0.1f}, {-0.5f, -1}, {-0.78f, -0.94f}}).Rise(0x10121a, 0x2c3248);
    s.Shape({{-0.34f, 0.06f}, {-0.12f, 0}, {-0.2f, -0.22f}, {-0.42f, -0.16f}}).Fill(0xe83c34);
    s.Move(-0.46f, 0.2f)
        .Curve(-0.56f, 0.8f, -0.3f, 1.3f, 0.06f, 1.38f)
        .Curve(0.42f, 1.42f, 0.56f, 1.12f, 0.46f, 0.86f)
        .Curve(0.5f, 0.3f, 0.2f, 0, -0.08f, 0)
        .Curve(-0.3f, 0, -0.42f, 0.06f, -0.46f, 0.2f)
        .Close()
        .Round(0x0c0e16, 0x343c58);
    s.Move(0.1f, 1.2f)
        .Curve(0.36f, 1.36f, 0.54f, 1.16f, 0.45f, 0.84f)
        .Curve(0.42f, 0.56f, 0.3f, 0.5f, 0.16f, 0.52f)
        .Curve(-0.04f, 0.62f, -0.02f, 1.06f, 0.1f, 1.2f)
        .Close()
        .Rise(0xffd23c, 0xfffbe8);
    s.Move(0.12f, 0.52f).Curve(0.24f, 0.46f, 0.36f, 0.5f, 0.43f, 0.6f).Stroke(0.06f, 0xf0402c);
    s.Move(-0.44f, 0.36f)
        .Curve(-0.5f, 0.9f, -0.14f, 0.96f, -0.06f, 0.6f)
        .Curve(-0.06f, 0.3f, -0.3f, 0.1f, -0.56f, -0.16f)
        .Close()
        .Round(0x141826, 0x46527c);
    // The beak's outline is not filled but bounds what is painted next, up to Free. The box and
    // the soft spots below are larger than the beak and would spill over the picture without it.
    s.Move(0.4f, 1.22f)
        .Curve(0.8f, 1.52f, 1.42f, 1.4f, 1.5f, 0.74f)
        .Curve(1.3f, 0.92f, 0.9f, 0.86f, 0.44f, 0.88f)
        .Close()
        .Within();
    s.Box(0.3f, 0.7f, 1.3f, 0.8f).Rise(0xf05a18, 0xffe04a);
    s.Soft(1.52f, 0.78f, 0.26f, 0.34f, 0x14101a, 1);
    s.Oval(1.5f, 0.76f, 0.1f, 0.2f).Fill(0x14101a);
    s.Soft(0.86f, 1.28f, 0.4f, 0.1f, 0xffffff, 0.9f);
    s.Free();
    s.Move(0.46f, 1.02f).Curve(0.8f, 1.06f, 1.1f, 1.06f, 1.38f, 0.94f).Stroke(0.022f, 0x8a2c14);
    s.Move(0.41f, 1.21f).Curve(0.46f, 1.08f, 0.47f, 0.98f, 0.45f, 0.88f).Stroke(0.05f, 0x14101a);
    s.Oval(0.24f, 1.14f, 0.115f, 0.115f).Fill(0x2a9af0);
    s.Oval(0.25f, 1.14f, 0.068f, 0.072f).Fill(0x0a0a10);
    s.Oval(0.275f, 1.165f, 0.024f, 0.024f).Fill(0xffffff, 0.6f);
    // The toes come last, as they have to lie over the bough.
    for (const float x : {-0.06f, 0.12f})
        s.Oval(x, -0.02f, 0.07f, 0.09f).Fill(0x6a86b0);
}
}

const ThingKinds& Birds()
{
    // A leaf that starts as far right as 1.4 ends at 1.96, still short of the 2.1 given here.
    static const ThingKinds kinds = {
        {"toucan", {-3.6f, 2.1f, 1.6f, 1.1f, Toucan}},
    };
    return kinds;
}
