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
        for (int i = 1; i < 12; ++i) {
            const float t = i / 12.0f, u = 1 - t;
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
    s.Box(-160, 24, 320, 3).Rise(dark, red);
    for (int i = -26; i <= 26; ++i)
        s.Oval(i * 6.0f, 28.2f, 0.55f, 0.55f).Fill(0xffe0a0, 2.4f);
}

void HarbourCrane(Sketch& s, Dice& dice)
{
    const std::uint32_t paints[] = {0xf0702c, 0x2a8ac8, 0xe8b02c, 0xd84a3c};
    const std::uint32_t paint = paints[dice.Pick(4)], dark = (paint >> 1) & 0x7f7f7f;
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
    for (int column = 0; column < 8; ++column)
        for (int row = 0; row < 2 + dice.Pick(4); ++row) {
            const std::uint32_t colour = load[dice.Pick(7)];
            s.Box(-26 + column * 8.1f, 6.5f + row * 3.3f, 7.8f, 3.1f).Round((colour >> 1) & 0x7f7f7f, colour);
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
    s.Move(-41, 7.5f)
        .Curve(-41, 2, -39, -1, -36, -1)
        .Line(42, -1)
        .Curve(44, 2, 46, 5, 48, 9)
        .Line(38, 6.6f)
        .Line(-41, 6.6f);
    s.Close().Rise(0x9a2c2c, 0x2a4a70);
    s.Move(-40.4f, 1.4f).Line(43.4f, 1.4f).Stroke(0.4f, 0xf4ecdc);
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

void Canoe(Sketch& s, Dice& dice)
{
    const std::uint32_t paints[] = {0xe8a03c, 0x3aa89a, 0xd8503c, 0x8a5a34};
    s.Move(-3.2f, 1).Curve(-2.6f, 0, -1.8f, -0.2f, 0, -0.2f).Curve(1.8f, -0.2f, 2.6f, 0, 3.2f, 1);
    s.Curve(1.6f, 0.4f, -1.6f, 0.4f, -3.2f, 1).Close().Rise(0x4a3020, paints[dice.Pick(4)]);
    s.Move(-0.5f, 0.3f)
        .Curve(-0.6f, 1.1f, -0.3f, 1.5f, -0.1f, 1.5f)
        .Curve(0.2f, 1.4f, 0.3f, 0.8f, 0.2f, 0.3f)
        .Close()
        .Fill(0xe8503c);
    s.Oval(-0.08f, 1.72f, 0.19f, 0.21f).Fill(0xc89068);
    s.Shape({{-0.48f, 1.8f}, {0.36f, 1.8f}, {-0.06f, 2.15f}}).Fill(0xe8cc88);
    s.Move(0.1f, 1.2f).Line(1.1f, -0.1f).Stroke(0.07f, 0x8a6a44);
}
}

const ThingKinds& Harbour()
{
    static const ThingKinds kinds = {
        {"suspension", {-161, 161, 82, 4, Suspension}}, {"crane", {-25, 39, 54, 0, HarbourCrane}},
        {"freighter", {-42, 49, 28, 1.5f, Freighter}},  {"tug", {-6.4f, 7.8f, 7.6f, 0.8f, Tug}},
        {"canoe", {-3.4f, 3.4f, 2.3f, 0.4f, Canoe}},
    };
    return kinds;
}
