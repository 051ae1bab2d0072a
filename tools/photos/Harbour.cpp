/*
 * Paints a bridge, a crane and ships as flat sketches, with x to the right and y upwards. The
 * painters lay shapes on top of each other, so the order of the statements decides what covers
 * what. Harbour puts them into a table under their names. The dice vary paint, cargo, lit windows
 * and foam; the bridge and the tug do without them.
 */
#include "tools/photos/ThingKind.h"

namespace {
void Suspension(Sketch& s, Dice&)
{
    const std::uint32_t red = 0xe0523a, dark = 0x8a2c24;
    for (const float x : {-70.0f, 70.0f}) {
        const float way = x < 0 ? -1.0f : 1.0f;
        // The cable hangs between the towers and runs down to the shore outside them.
        s.Move(x, 78).Curve(x - way * 30, 36, 0, 34, 0, 34).Stroke(1.1f, red, 0.12f);
        s.Move(x, 78).Curve(x + way * 24, 52, x + way * 60, 30, x + way * 90, 27).Stroke(1.1f, red, 0.12f);
        // The ends are left out: at 0 a hanger would stand in the tower, and at 1 those of both
        // halves would meet in the middle.
        for (int i = 1; i < 12; ++i) {
            const float t = i / 12.0f, u = 1 - t;
            // inner and high are the cubic curve of the inner cable above, worked out at t, so the
            // hangers begin on it; whoever bends that Curve must change both. At i = 6 on the
            // right side inner is 70 - 46.25 = 23.75 and high is 40.25.
            const float inner = x - way * t * (90 * u * u + 210 * u * t + 70 * t * t);
            const float high = u * u * u * 78 + 3 * u * u * t * 36 + 3 * u * t * t * 34 + t * t * t * 34;
            s.Move(inner, high).Line(inner, 27).Stroke(0.3f, red);
            s.Oval(inner, high + 0.6f, 0.7f, 0.7f).Fill(0xffe8b8, 2.6f);
            s.Move(x + way * 90 * t, 26 + 52 * u * u).Line(x + way * 90 * t, 27).Stroke(0.3f, red);
        }
        s.Box(x - 4.6f, -4, 9.2f, 12).Round(0x7a7478, 0xc8c0b8);
        for (const float side : {-3.4f, 2.0f})
            s.Box(x + side, 6, 1.8f, 74).Round(dark, red);
        for (const float y : {18.0f, 40.0f, 58.0f, 76.0f})
            s.Box(x - 3.4f, y, 7.2f, 2.6f).Round(dark, red);
        s.Oval(x, 81, 0.8f, 0.8f).Fill(0xff6a4a, 3);
    }
    // The deck comes after cables and towers because it passes in front of them.
    s.Box(-160, 24, 320, 3).Rise(dark, red);
    for (int i = -26; i <= 26; ++i)
        s.Oval(i * 6.0f, 28.2f, 0.55f, 0.55f).Fill(0xffe0a0, 2.4f);
}

void HarbourCrane(Sketch& s, Dice& dice)
{
    const std::uint32_t paints[] = {0xf0702c, 0x2a8ac8, 0xe8b02c, 0xd84a3c};
    const std::uint32_t paint = paints[dice.Pick(4)], dark = Dim(paint);
    for (const float x : {-7.0f, 6.0f}) {
        s.Box(x, 0, 1.5f, 34).Round(dark, paint);
        s.Box(x - 1, 0, 3.5f, 1.4f).Fill(0x3a3a48);
    }
    for (const float y : {10.0f, 22.0f})
        s.Box(-7, y, 14, 1.2f).Round(dark, paint);
    s.Move(-6.2f, 11).Line(6.6f, 22).Stroke(0.7f, paint);
    s.Move(6.6f, 23).Line(-6.2f, 33).Stroke(0.7f, paint);
    s.Box(-24, 33, 62, 2).Rise(dark, paint);
    s.Shape({{-2, 35}, {1, 35}, {0.4f, 52}, {-1.4f, 52}}).Round(dark, paint);
    s.Move(-0.5f, 51).Line(37, 35).Stroke(0.4f, paint);
    s.Move(-0.5f, 51).Line(18, 35).Stroke(0.4f, paint);
    s.Move(-0.5f, 51).Line(-23, 35).Stroke(0.4f, paint);
    s.Box(-12, 29.6f, 5, 3.6f).Glass(LampLight, 1.2f);
    // The rope ends at 19, inside the box that reaches from 15 to 19.4, and both are centred on x
    // 25; move them together.
    s.Move(25, 33).Line(25, 19).Stroke(0.25f, 0x2a2a34);
    const std::uint32_t load[] = {0x3aa8a0, 0xe85a44, 0xf4c040, 0x4a6ac0};
    s.Box(19, 15, 12, 4.4f).Round(0x3a3444, load[dice.Pick(4)]);
    for (const float x : {-23.0f, 0.0f, 37.0f})
        s.Oval(x, x == 0 ? 52.5f : 35.5f, 0.6f, 0.6f).Fill(0xff5a4a, 3);
    for (int i = 0; i < 7; ++i)
        s.Oval(-20 + i * 9.0f, 32.6f, 0.45f, 0.45f).Fill(0xfff0c8, 2.4f);
}

void Freighter(Sketch& s, Dice& dice)
{
    const std::uint32_t load[] = {0xe8604a, 0x3aa0b0, 0xf4b83c, 0x5a78c8, 0x6ab46a, 0xf0e8dc, 0xd8688a};
    // The limit is rolled anew before each row, so a stack holds two to five boxes, and a fifth is
    // rarer than a third. Each test uses up a roll, so another count here changes the colours that
    // follow.
    for (int column = 0; column < 8; ++column)
        for (int row = 0; row < 2 + dice.Pick(4); ++row) {
            const std::uint32_t colour = load[dice.Pick(7)];
            s.Box(-26 + column * 8.1f, 6.5f + row * 3.3f, 7.8f, 3.1f).Round(Dim(colour), colour);
            for (int rib = 1; rib < 6; ++rib)
                s.Box(-26 + column * 8.1f + rib * 1.3f, 6.7f + row * 3.3f, 0.2f, 2.7f).Fill(0x20202c, 0, 0.25f);
        }
    s.Box(-37, 6, 9, 17).Round(0xa8a8b8, 0xffffff);
    s.Box(-38.5f, 18.6f, 12, 2.6f).Round(0xa8a8b8, 0xffffff);
    for (int i = 0; i < 6; ++i)
        s.Box(-37.6f + i * 1.8f, 19.2f, 1.3f, 1.2f).Glass(LampLight, 1.3f);
    for (int floor = 0; floor < 3; ++floor)
        for (int i = 0; i < 4; ++i)
            s.Box(-36 + i * 2.1f, 8.4f + floor * 3.2f, 1, 1).Glass(LampLight, dice.Roll(0.2f, 1));
    s.Box(-35, 23, 3.4f, 4.6f).Round(0x8a2c28, 0xe8523c);
    // The hull comes after the cargo and hides the lower edge of the first row, which starts at
    // 6.5 under a deck line at 6.6.
    s.Move(-41, 7.5f)
        .Curve(-41, 2, -39, -1, -36, -1)
        .Line(42, -1)
        .Curve(44, 2, 46, 5, 48, 9)
        .Line(38, 6.6f)
        .Line(-41, 6.6f);
    s.Close().Rise(0x9a2c2c, 0x2a4a70);
    s.Move(-40.4f, 1.4f).Line(43.4f, 1.4f).Stroke(0.4f, 0xf4ecdc);
}

// A freighter that comes straight towards us.
void Bow(Sketch& s, Dice& dice)
{
    s.Box(-12, 30, 24, 14).Round(0xa8b0c8, 0xffffff);
    s.Box(-17.5f, 40, 35, 3.4f).Round(0xa8b0c8, 0xffffff);
    for (int i = 0; i < 14; ++i)
        s.Box(-16.4f + i * 2.36f, 40.8f, 1.8f, 1.6f).Glass(LampLight, 1.2f, 0x2a4a70);
    s.Box(-0.4f, 44, 0.8f, 7).Fill(0xf0f0f4);
    s.Box(-3.6f, 47, 7.2f, 0.6f).Fill(0xf0f0f4);
    s.Box(4, 44, 4.6f, 4).Round(0x8a2c28, 0xff6a44);
    const std::uint32_t load[] = {0xf0604a, 0x2ab0b8, 0xffc03c, 0x5a80d8, 0x70c070, 0xfff4e4, 0xf080a0};
    for (int column = 0; column < 8; ++column)
        for (int row = 0; row < 3 + dice.Pick(2); ++row) {
            const float x = -15.2f + column * 3.8f, y = 23 + row * 3.6f;
            // The steps of 3 and 2 with a roll of 0 or 1 keep neighbours apart: column 2, row 1
            // gets 8 or 9, so colour 1 or 2, and the box above it gets 10 or 11, so 3 or 4.
            const std::uint32_t colour = load[(column * 3 + row * 2 + dice.Pick(2)) % 7];
            s.Box(x, y, 3.6f, 3.4f).Round(Dim(colour), colour);
            s.Box(x + 1.72f, y + 0.2f, 0.16f, 3).Fill(0x20202c, 0, 0.4f);
            for (const float bar : {0.7f, 2.8f})
                s.Box(x + bar, y + 0.3f, 0.1f, 2.8f).Fill(0xffffff, 0, 0.4f);
        }
    // The two sides of the hull are painted in turn, one in shade and one in sun. Within cuts what
    // follows to the outline of that side, so the boxes may be as wide as the whole ship.
    for (const float side : {-1.0f, 1.0f}) {
        const bool isSunny = side > 0;
        s.Move(0, -1)
            .Line(side * 5.4f, -1)
            .Curve(side * 7, 8, side * 14, 13, side * 17, 25)
            .Curve(side * 10, 23.4f, side * 4, 24, 0, 27)
            .Close()
            .Within();
        s.Box(-18, -1, 36, 29).Rise(isSunny ? 0x2a70b0 : 0x122c54, isSunny ? 0x4ab0f0 : 0x1f4a80);
        s.Box(-18, -1, 36, 4.6f).Fill(isSunny ? 0xf0543c : 0x982c34);
        s.Box(-18, 3.6f, 36, 0.6f).Fill(isSunny ? 0xfff8ec : 0xa8b0cc);
        s.Move(0, 21.5f).Curve(side * 5, 18.6f, side * 11, 18.6f, side * 18, 22.4f);
        s.Stroke(1.1f, isSunny ? 0xfff8ec : 0xa8b0cc);
        s.Soft(0, 12, 2.2f, 15, isSunny ? 0xd0f0ff : 0x0a1c3c, 0.55f);
        // Without this the other side would still be cut to the outline of the first.
        s.Free();
        // With an anchor at each side she looks as if she had eyes.
        s.Oval(side * 6, 14.6f, 1.7f, 1.9f).Fill(isSunny ? 0xfff8ec : 0xa8b0cc);
        s.Oval(side * 5.8f, 14.3f, 1.1f, 1.3f).Fill(0x14203a);
        s.Oval(side * 5.8f + 0.4f, 14.9f, 0.35f, 0.4f).Fill(0xffffff, 0.4f);
    }
    // She carries a white moustache of foam.
    for (int i = 0; i < 44; ++i) {
        // Even and odd puffs take turns at the two sides. Foam is thick at the stem and thin
        // farther out: with out 0 the size is 2.6 by 2.2, with out 1 it is 1.6 by 0.5.
        const float side = i % 2 ? 1.0f : -1.0f, out = dice.Roll();
        s.Soft(side * (1 + out * 13), 0.9f * (1 - out) + dice.Roll(-0.7f, 0.7f), 2.6f - out, 1.7f * (1 - out) + 0.5f,
               0xffffff, 0.95f);
    }
}

void Tug(Sketch& s, Dice&)
{
    s.Move(-6, 2)
        .Curve(-6, 0, -5, -0.6f, 0, -0.6f)
        .Curve(4, -0.6f, 6, 0, 7.4f, 3.6f)
        .Line(-2, 2.1f)
        .Close()
        .Rise(0x2a2c38, 0xd84a38);
    s.Box(-3.6f, 2, 6, 2).Round(0xa8a4a8, 0xfff8e8);
    s.Box(-0.8f, 4, 3.4f, 2.2f).Round(0xa8a4a8, 0xfff8e8);
    s.Box(-0.4f, 4.5f, 2.6f, 1.1f).Glass(LampLight, 1.4f);
    s.Box(-1.1f, 6.1f, 4, 0.4f).Fill(0xd84a38);
    s.Box(-3.2f, 4, 1.5f, 3.2f).Round(0x2a2c38, 0xf0b03c);
    for (int i = 0; i < 4; ++i)
        s.Oval(-3.6f + i * 2.5f, 0.9f, 0.55f, 0.55f).Fill(0x20202a);
    s.Oval(1, 7, 0.25f, 0.25f).Fill(0xfff4c0, 3);
}
}

const ThingKinds& Harbour()
{
    // Built at the first call and kept until the program ends, so the reference stays valid. The
    // first three numbers enclose the drawing: the crane goes from -24 to 38 and up to 53.1, and
    // has -25, 39 and 54. If a painter grows, they must grow too.
    static const ThingKinds kinds = {
        {"suspension", {-161, 161, 82, 4, Suspension}}, {"crane", {-25, 39, 54, 0, HarbourCrane}},
        {"freighter", {-42, 49, 28, 1.5f, Freighter}},  {"tug", {-6.4f, 7.8f, 7.6f, 0.8f, Tug}},
        {"bow", {-18.5f, 18.5f, 52, 2, Bow}},
    };
    return kinds;
}
