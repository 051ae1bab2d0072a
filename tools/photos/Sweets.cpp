/*
 * Draws three sweets as flat shapes, with y going up from the ground at 0. Each shape is laid out
 * and then filled or stroked at once, and later ones cover earlier ones, so the order of the calls
 * is the order of the layers. Between Within and Free the drawing is kept inside the shape last
 * laid out. Sweets hands out the drawing functions by name.
 */
#include "tools/photos/Details.h"

namespace {
void Lollipop(Sketch& s, Dice& dice)
{
    const std::uint32_t sweets[][2] = {
        {0xff5a7a, 0xfff4f4}, {0x5ac8f0, 0xffffff}, {0xffa83a, 0xfff4d8}, {0x7ad86a, 0xffffe0}, {0xb87af0, 0xffe4ff}};
    const auto& sweet = sweets[dice.Pick(5)];
    // The stick ends at 4, behind the disc, whose lower edge is at 3.5; it has to be drawn first.
    s.Box(-0.14f, 0, 0.28f, 4).Round(0xc8c0d0, 0xffffff);
    s.Oval(0, 5.4f, 1.9f, 1.9f).Fill(sweet[0], 0.15f);
    for (int arm = 0; arm < 5; ++arm) {
        // Five arms, 72 degrees apart. Each control point is turned further than the last, which
        // bends the arm into a swirl.
        const float turn = arm * 1.2566f;
        s.Move(0, 5.4f).Curve(std::cos(turn) * 0.9f, 5.4f + std::sin(turn) * 0.9f, std::cos(turn + 0.9f) * 1.6f,
                              5.4f + std::sin(turn + 0.9f) * 1.6f, std::cos(turn + 1.5f) * 1.75f,
                              5.4f + std::sin(turn + 1.5f) * 1.75f);
        s.Stroke(0.5f, sweet[1], 0.15f);
    }
    // Sugar glass shines, and is dark where it bends away.
    s.Oval(0, 5.4f, 1.9f, 1.9f).Within();
    // Each pass is faint and a little larger, so the tone is strongest where all ten overlap and
    // fades at the rim. The shade's right edge creeps from -1.7 to -0.35.
    for (int i = 0; i < 10; ++i) {
        s.Oval(-2.9f + i * 0.05f, 4.6f, 1.2f + i * 0.1f, 2.4f).Fill(Dim(sweet[0]), 0.05f, 0.05f);
        s.Oval(0.62f, 6.25f, 0.08f + i * 0.07f, 0.05f + i * 0.045f).Fill(0xffffff, 0.1f, 0.09f);
    }
    // The bow's loops lie partly outside the disc and would be cut off without this.
    s.Free();
    for (const float way : {-1.0f, 1.0f})
        s.Move(0, 3.35f)
            .Curve(way * 0.4f, 3.9f, way * 0.95f, 3.8f, way * 0.9f, 3.35f)
            .Curve(way * 0.95f, 2.9f, way * 0.4f, 2.8f, 0, 3.35f)
            .Close()
            .Round(Dim(sweet[0]), sweet[0]);
    s.Oval(0, 3.35f, 0.2f, 0.2f).Fill(sweet[0]);
}

void CandyCane(Sketch& s, Dice&)
{
    const auto stick = [&] { s.Move(0, 0).Line(0, 3.6f).Curve(0, 5.4f, 2.2f, 5.4f, 2.2f, 3.8f); };
    stick();
    s.Stroke(0.74f, 0xfff6f4, 0.12f);
    for (int i = 0; i < 6; ++i)
        s.Move(-0.3f, 0.2f + i * 0.62f).Line(0.3f, 0.5f + i * 0.62f).Stroke(0.24f, 0xf03a4a, 0.12f);
    // On the hook the stripes are placed by hand, since the even step upwards only fits the
    // straight part.
    for (const auto& [x, y] : {std::pair{0.35f, 4.4f}, {1.1f, 4.95f}, {1.9f, 4.6f}})
        s.Move(x - 0.2f, y - 0.24f).Line(x + 0.2f, y + 0.24f).Stroke(0.24f, 0xf03a4a, 0.12f);
}

void Gingerbread(Sketch& s, Dice& dice)
{
    const std::uint32_t sweets[] = {0xff4a62, 0x4acc74, 0xffcc34, 0x5aa8ff, 0xff8acc};
    const auto sweet = [&](float x, float y, float size) {
        const std::uint32_t colour = sweets[dice.Pick(5)];
        s.Oval(x, y, size, size).Fill(Dim(colour), 0.08f);
        // Smaller and moved up to the right, it leaves a dark crescent at the lower left.
        s.Oval(x + size * 0.06f, y + size * 0.08f, size * 0.88f, size * 0.88f).Fill(colour, 0.15f);
        s.Oval(x + size * 0.32f, y + size * 0.36f, size * 0.3f, size * 0.22f).Fill(0xffffff, 0.15f, 0.8f);
    };
    s.Shape({{-4, 0}, {4, 0}, {4, 4}, {0, 8.6f}, {-4, 4}}).Within();
    s.Box(-4, 0, 8, 9).Round(0x84421e, 0xe8a05c);
    // Crumbs are strewn over the whole box; those beside the gable are cut off.
    for (int i = 0; i < 130; ++i)
        s.Oval(dice.Roll(-4, 4), dice.Roll(0, 8.4f), dice.Roll(0.04f, 0.1f), 0.05f)
            .Fill(i % 2 ? 0x6a3014 : 0xf8c084, 0, 0.5f);
    s.Free();
    // Icing lies on the roof and drips from it.
    for (int i = 0; i < 15; ++i) {
        // Follows the slope of the roof: 8.4 at the middle, 3.45 at the ends. The roof drawn next
        // hides the tops of the drips.
        const float x = -4.5f + i * 0.643f, y = 8.4f - std::fabs(x) * 1.1f;
        s.Oval(x, y, 0.27f, dice.Roll(0.3f, 0.85f)).Fill(0xfff6f8);
    }
    s.Shape({{-5.3f, 3.5f}, {0, 9.7f}, {5.3f, 3.5f}, {4.5f, 3.1f}, {0, 8.3f}, {-4.5f, 3.1f}}).Round(0xd8c8dc, 0xffffff);
    for (int i = 0; i < 11; ++i)
        sweet(-5 + i, 9.25f - std::fabs(-5.0f + i) * 1.15f, 0.43f);
    s.Box(-4.1f, 3.7f, 8.2f, 0.26f).Fill(0xfff6f8);
    for (int i = 0; i < 14; ++i)
        s.Oval(-3.9f + i * 0.6f, 3.66f, 0.3f, 0.22f).Fill(0xfff6f8);
    // The larger doorway goes first and remains as a rim of icing round the door.
    s.Doorway(0, 0, 1.16f, 2, 3.2f).Fill(0xfff6f8);
    s.Doorway(0, 0, 0.94f, 1.8f, 2.9f).Round(0x4a1e10, 0x8a4424);
    for (const float x : {-0.42f, 0.42f})
        for (const float y : {0.35f, 1.2f})
            s.Box(x - 0.28f, y, 0.56f, 0.6f).Fill(0xa8603a, 0, 0.6f);
    s.Oval(0.7f, 1.1f, 0.1f, 0.1f).Fill(0xffd070, 1);
    for (const float x : {-2.5f, 2.5f}) {
        RoundWindow(s, x, 2.1f, 0.95f, 0xfff6f8);
        sweet(x - 0.55f, 0.42f, 0.3f);
        sweet(x + 0.55f, 0.42f, 0.3f);
    }
    RoundWindow(s, 0, 5.5f, 0.85f, 0xfff6f8);
    // Drawn last, to cover the lower edges of walls and door.
    s.Box(-4.1f, -0.05f, 8.2f, 0.24f).Fill(0xfff6f8);
}
}

const ThingKinds& Sweets()
{
    // The first three numbers lie just outside the drawing at left, right and top: the cane's hook
    // ends at 2.2 with half its width of 0.74 beyond, 2.57 in all, within 2.7.
    static const ThingKinds kinds = {
        {"lollipop", {-2, 2, 7.4f, 0, Lollipop}},
        {"candycane", {-0.5f, 2.7f, 5.6f, 0.4f, CandyCane}},
        {"gingerbread", {-5.6f, 5.6f, 10, 0, Gingerbread}},
    };
    return kinds;
}
