/*
 * Draws lanterns, a lamp post, a tent and a market stall from simple shapes, and hands their
 * painters out by name. In the sketches x = 0 is the middle, and heights grow upwards from 0.
 * Painters that leave the dice alone make the same drawing each time; the others pick colours from
 * short lists. The calls go from the back to the front, and Stall hands its sketch on to Crate and
 * Awning, so the order of the calls matters.
 */
#include "tools/photos/ThingKind.h"

namespace {
void SkyLantern(Sketch& s, Dice&)
{
    s.SetAlwaysLit();
    // The two curves are mirror images, with x of opposite sign and the points in reverse; change
    // both sides together.
    s.Move(-0.42f, 0)
        .Curve(-0.66f, 0.5f, -0.62f, 1.35f, -0.2f, 1.5f)
        .Line(0.2f, 1.5f)
        .Curve(0.62f, 1.35f, 0.66f, 0.5f, 0.42f, 0)
        .Close()
        .Rise(0xffb850, 0xe0602a, 0.62f);
    s.Oval(0, 0.32f, 0.30f, 0.34f).Fill(0xffe4a0, 0.95f, 0.75f);
    s.Box(-0.42f, -0.04f, 0.84f, 0.08f).Fill(0x8a3a1c, 0.4f);
}

void WaterLantern(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    s.Oval(0, 0.08f, 0.62f, 0.12f).Fill(0xd8587a, 0.2f);
    // The number given to Pick has to match the length of this list.
    const std::uint32_t paper[] = {0xffb45a, 0xff8a6a, 0xffd27a, 0xff9ac0};
    s.Box(-0.34f, 0.1f, 0.68f, 0.72f).Rise(0xffdc90, paper[dice.Pick(4)], 0.62f);
    s.Box(-0.38f, 0.78f, 0.76f, 0.07f).Fill(0x6a3420);
}

void StoneLantern(Sketch& s, Dice&)
{
    s.Box(-0.5f, 0, 1, 0.25f).Round(0x6a6a68, 0xb8b4a8);
    s.Box(-0.2f, 0.2f, 0.4f, 1).Round(0x6a6a68, 0xb8b4a8);
    s.Box(-0.45f, 1.2f, 0.9f, 0.16f).Fill(0xa8a498);
    s.Box(-0.32f, 1.36f, 0.64f, 0.5f).Fill(0xffc878, 1.5f);
    s.Move(-0.75f, 1.9f)
        .Curve(-0.4f, 1.95f, -0.15f, 2.2f, 0, 2.4f)
        .Curve(0.15f, 2.2f, 0.4f, 1.95f, 0.75f, 1.9f)
        .Close()
        .Round(0x5a5a58, 0xa8a498);
}

void LampPost(Sketch& s, Dice&)
{
    s.Box(-0.07f, 0, 0.14f, 3.4f).Fill(0x2a2c38);
    s.Box(-0.2f, 0, 0.4f, 0.4f).Fill(0x2a2c38);
    s.Shape({{-0.2f, 3.4f}, {0.2f, 3.4f}, {0.3f, 4}, {-0.3f, 4}}).Fill(0xffdc98, 2.2f);
    s.Shape({{-0.38f, 4}, {0.38f, 4}, {0, 4.35f}}).Fill(0x2a2c38);
}

void Tent(Sketch& s, Dice& dice)
{
    const std::uint32_t cloths[] = {0xf2e4cc, 0xff8a5a, 0x5ab0c0, 0xffc53d};
    // Picked once, so that cloth, seams and flaps match. Tints are added to the dimmed colour as
    // whole numbers: a channel that passed 255 would carry into its neighbour, which limits how
    // light a new cloth may be.
    const std::uint32_t cloth = cloths[dice.Pick(4)];
    // The poles start at 3.2, below the cloth's peak at 3.4, so the cloth drawn later covers where
    // they meet.
    for (const float lean : {-0.3f, 0.3f})
        s.Move(0, 3.2f).Line(lean, 3.95f).Stroke(0.07f, 0x6a4630);
    for (const float side : {-1.0f, 1.0f}) {
        s.Move(side * 1.5f, 1.5f).Line(side * 3.1f, 0.02f).Stroke(0.025f, 0xe8dcc4);
        s.Move(side * 3.1f, 0).Line(side * 3.02f, 0.2f).Stroke(0.06f, 0x6a4630);
    }
    // The cloth hangs a little between its seams; light shines through it.
    s.Move(-2.6f, 0)
        .Curve(-1.6f, 1.2f, -0.7f, 2.5f, 0, 3.4f)
        .Curve(0.7f, 2.5f, 1.6f, 1.2f, 2.6f, 0)
        .Close()
        .Round(Dim(cloth) + 0x282018, cloth);
    s.Soft(0, 0.9f, 1.9f, 1.7f, 0xffb060, 0.25f, 0.5f);
    // Seams run from the ground to 3.36, just under the peak, and draw closer together in
    // proportion to their distance from the middle.
    for (const float seam : {-1.75f, -0.95f, 0.95f, 1.75f})
        s.Move(seam, 0).Curve(seam * 0.66f, 1.2f, seam * 0.3f, 2.4f, 0, 3.36f).Stroke(0.03f, Dim(cloth) + 0x302820);
    s.Move(-0.72f, 0)
        .Curve(-0.5f, 1, -0.24f, 2, 0, 2.75f)
        .Curve(0.24f, 2, 0.5f, 1, 0.78f, 0)
        .Close()
        .Rise(0xff9a40, 0xffe0a0, 1);
    // A flap follows the edge of the opening up to 2.75 and comes back further out, as if folded
    // aside.
    for (const float side : {-1.0f, 1.0f})
        s.Move(side * 0.75f, 0)
            .Curve(side * 0.5f, 1, side * 0.24f, 2, 0, 2.75f)
            .Curve(side * 0.42f, 1.9f, side * 0.95f, 1.3f, side * 1.05f, 0.55f)
            .Close()
            .Rise(Dim(cloth) + 0x403428, cloth, 0.15f);
    s.Box(-2.6f, 0, 5.2f, 0.09f).Fill(Dim(cloth), 0, 0.5f);
}

// A crate with a heap of fruit of one kind.
void Crate(Sketch& s, Dice& dice, float x, float low)
{
    const std::uint32_t fruits[] = {0xe8402c, 0xffb428, 0x6ac044, 0xff7a2a, 0x9a4ac0, 0xffe04a, 0xd8306a};
    const std::uint32_t fruit = fruits[dice.Pick(7)];
    // Rows of five, four and three, centred on x: the lowest starts at -2 * 0.165 = -0.33, the
    // next at -1.5 * 0.165 = -0.2475, so its fruit sits over the gaps.
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 5 - row; ++i) {
            const float at = x + (i - (4 - row) * 0.5f) * 0.165f, up = low + 0.22f + row * 0.11f;
            s.Oval(at, up, 0.095f, 0.092f).Fill(Dim(fruit), 0.1f);
            s.Oval(at + 0.008f, up + 0.008f, 0.085f, 0.082f).Fill(fruit, 0.35f);
            s.Oval(at + 0.03f, up + 0.035f, 0.028f, 0.022f).Fill(0xffffff, 0.2f, 0.75f);
        }
    // Drawn after the fruit: the upper board ends at low + 0.22, the middle of the lowest row, and
    // hides its lower half.
    for (int board = 0; board < 2; ++board)
        s.Box(x - 0.43f, low + board * 0.12f, 0.86f, 0.1f).Rise(0x9a6a3c, 0xe0b078, 0.12f);
}

void Awning(Sketch& s, std::uint32_t colour)
{
    constexpr int folds = 8;
    // Eight folds share 4.4 at the bottom and 3.5 at the top, so they lean inwards: the first goes
    // from -2.2 to -1.65 below and from -1.75 to -1.3125 above.
    constexpr float wide = 4.4f / folds, narrow = 3.5f / folds;
    for (int i = 0; i < folds; ++i) {
        const float low = -2.2f + i * wide, high = -1.75f + i * narrow;
        const std::uint32_t cloth = i % 2 ? 0xfff4e4 : colour;
        s.Shape({{low, 2.42f}, {low + wide, 2.42f}, {high + narrow, 3.42f}, {high, 3.42f}})
            .Rise(Dim(cloth) + 0x303030, cloth, 0.22f);
        s.Move(low, 2.44f).Line(low + wide, 2.44f).Line(low + wide, 2.26f);
        s.Curve(low + wide * 0.9f, 2.06f, low + wide * 0.1f, 2.06f, low, 2.26f).Close().Fill(cloth, 0.28f);
    }
    s.Box(-2.2f, 2.4f, 4.4f, 0.045f).Fill(0x6a4030, 0, 0.35f);
    s.Box(-1.8f, 3.38f, 3.6f, 0.1f).Fill(Dim(colour), 0.1f);
}

void Stall(Sketch& s, Dice& dice)
{
    const std::uint32_t cloth[] = {0xff6a4a, 0x35b6c8, 0xffb42c, 0xe0508a};
    // The dice are thrown in a fixed order, here first, then for jars and crates; an extra throw
    // would change what comes after it.
    const std::uint32_t colour = cloth[dice.Pick(4)];
    // A warm back wall with jars on its shelves.
    s.Box(-1.85f, 1, 3.7f, 1.5f).Rise(0xc87a3c, 0xffd890, 0.75f);
    for (const float shelf : {1.72f, 2.12f}) {
        // Fourteen jars, from -1.55 to 1.57. The tallest, 0.26, stays below the next shelf, and
        // the shelf's board is drawn afterwards to cover their feet.
        for (float x = -1.55f; x < 1.6f; x += 0.24f) {
            const std::uint32_t jars[] = {0xb8442c, 0x4a8a9a, 0xe8a838, 0x6a8a3c, 0xf4ead8};
            const float high = dice.Roll(0.14f, 0.26f);
            s.Box(x - 0.08f, shelf, 0.16f, high).Round(Dim(jars[dice.Pick(5)]), jars[dice.Pick(5)]);
        }
        s.Box(-1.8f, shelf - 0.05f, 3.6f, 0.06f).Fill(0x7a4a2c, 0.2f);
    }
    for (const float x : {-1.94f, 1.94f})
        s.Box(x - 0.07f, 0, 0.14f, 2.5f).Round(0x4a2e20, 0xa87850);
    s.Box(-1.9f, 0, 3.8f, 1.02f).Rise(0x5a3826, 0xb88250);
    // Nine boards across 3.8 are about 0.422 wide each; a dark line marks the left edge of each.
    for (int board = 0; board < 9; ++board)
        s.Box(-1.9f + board * 0.422f, 0, 0.03f, 1.02f).Fill(0x4a2e20, 0, 0.7f);
    s.Box(-2, 0.98f, 4, 0.1f).Rise(0xa87444, 0xf0c890, 0.15f);
    // The crates start at 1.06, a little below the counter's upper edge at 1.08, so no gap shows
    // under them.
    for (const float x : {-1.42f, -0.48f, 0.48f, 1.42f})
        Crate(s, dice, x, 1.06f);
    // Comes after the posts, whose tops at 2.5 it covers.
    Awning(s, colour);
    // A lamp for the evening.
    s.Move(0, 2.42f).Line(0, 2.2f).Stroke(0.025f, 0x3a2a24);
    s.Oval(0, 2.1f, 0.11f, 0.14f).Fill(0xffe8a8, 1.2f);
}
}

const ThingKinds& Props()
{
    // Built at the first call and kept, so the returned reference stays valid.
    static const ThingKinds kinds = {
        {"skylantern", {-0.7f, 0.7f, 1.6f, 0.1f, SkyLantern}},
        {"waterlantern", {-0.7f, 0.7f, 0.9f, 0.1f, WaterLantern}},
        {"stonelantern", {-0.8f, 0.8f, 2.5f, 0, StoneLantern}},
        {"lamp", {-0.5f, 0.5f, 4.5f, 0, LampPost}},
        {"tent", {-2.8f, 2.8f, 4, 0, Tent}},
        {"stall", {-2.3f, 2.3f, 3.5f, 0, Stall}},
    };
    return kinds;
}
