#include "tools/photos/ThingKind.h"

namespace {
void Whale(Sketch& s, Dice&)
{
    s.Move(-7.4f, 1.4f)
        .Curve(-5, 3.4f, -1, 4.4f, 3, 3.4f)
        .Curve(5.6f, 2.8f, 7.2f, 1.6f, 7.6f, 0.4f)
        .Curve(6, -0.9f, 2, -1.7f, -1, -1.3f)
        .Curve(-4, -0.9f, -6, 0.3f, -7.4f, 1.4f)
        .Close()
        .Rise(0x3c5878, 0x4a6a8a);
    s.Move(7.5f, 0.4f)
        .Curve(5.6f, -0.2f, 2.6f, -0.4f, -0.6f, -0.3f)
        .Curve(-0.4f, -1, 0, -1.2f, 0.4f, -1.4f)
        .Curve(3, -1.6f, 6.2f, -0.8f, 7.5f, 0.4f)
        .Close()
        .Fill(0xe8eef2);
    for (int i = 0; i < 5; ++i)
        s.Move(6.4f - i * 0.5f, -0.25f - i * 0.16f)
            .Curve(4, -0.7f - i * 0.13f, 2, -0.8f - i * 0.12f, 0.8f + i * 0.1f, -0.65f - i * 0.13f)
            .Stroke(0.05f, 0x9ab0c0);
    s.Move(2, -0.4f)
        .Curve(1.2f, -2.4f, -0.6f, -4.2f, -1.8f, -4.4f)
        .Curve(-1.2f, -3, -0.4f, -1.4f, 0.4f, -0.4f)
        .Close()
        .Rise(0x8aa4b8, 0x3c5878);
    s.Move(-7, 1.6f)
        .Curve(-8.2f, 2.4f, -9.6f, 4, -11, 4.2f)
        .Curve(-9.8f, 2.8f, -9.4f, 2, -8.9f, 1.4f)
        .Curve(-9.8f, 1, -10.6f, 0, -10.9f, -1)
        .Curve(-9.4f, -0.4f, -8, 0.6f, -6.6f, 1)
        .Close()
        .Rise(0x2c4864, 0x4a6a8a);
    s.Oval(4.9f, 0.75f, 0.15f, 0.15f).Fill(0x101820);
    for (int i = 0; i < 9; ++i)
        s.Oval(5.2f + 0.25f * (i % 3), 2.2f - 0.3f * (i / 3), 0.09f, 0.07f).Fill(0x9ab0c0);
}

void Dolphin(Sketch& s, Dice&)
{
    s.Move(-1.25f, 0)
        .Curve(-0.7f, 0.55f, 0.2f, 0.62f, 0.8f, 0.3f)
        .Curve(1.0f, 0.2f, 1.1f, 0.08f, 1.45f, -0.02f)
        .Curve(1.1f, -0.14f, 0.2f, -0.3f, -1.25f, 0)
        .Close()
        .Rise(0xd8e4ec, 0x4a7a9a);
    s.Move(-0.15f, 0.45f)
        .Curve(-0.3f, 0.75f, -0.45f, 0.85f, -0.6f, 0.85f)
        .Curve(-0.5f, 0.65f, -0.5f, 0.5f, -0.55f, 0.4f)
        .Close()
        .Fill(0x3a6a8a);
    s.Move(-1.15f, 0.02f)
        .Curve(-1.5f, 0.1f, -1.7f, 0.3f, -1.8f, 0.3f)
        .Curve(-1.68f, 0.1f, -1.66f, 0, -1.62f, -0.05f)
        .Curve(-1.72f, -0.15f, -1.74f, -0.3f, -1.74f, -0.36f)
        .Curve(-1.5f, -0.25f, -1.3f, -0.1f, -1.15f, -0.02f)
        .Close()
        .Fill(0x3a6a8a);
    s.Move(0.45f, -0.05f)
        .Curve(0.35f, -0.3f, 0.15f, -0.45f, 0, -0.45f)
        .Curve(0.05f, -0.25f, 0.1f, -0.1f, 0.2f, -0.05f)
        .Close()
        .Fill(0x3a6a8a);
    s.Oval(0.95f, 0.08f, 0.035f, 0.035f).Fill(0x101820);
}

void Jellyfish(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    const std::uint32_t colours[] = {0xff9ad8, 0x9ad0ff, 0xd0a0ff, 0xffc8a0};
    const std::uint32_t colour = colours[dice.Pick(4)];
    for (int i = 0; i < 7; ++i) {
        const float x = -0.6f + i * 0.2f, curl = dice.Roll(-0.3f, 0.3f);
        s.Move(x, 0)
            .Curve(x + curl, -0.8f, x - curl, -1.5f, x + curl * 0.6f, -dice.Roll(1.6f, 2.8f))
            .Stroke(0.05f, colour, 0.3f);
    }
    s.Move(-0.9f, 0)
        .Curve(-1, 1.3f, 1, 1.3f, 0.9f, 0)
        .Curve(0.5f, 0.2f, -0.5f, 0.2f, -0.9f, 0)
        .Close()
        .Rise(colour, 0xffffff, 0.34f);
}

void Turtle(Sketch& s, Dice&)
{
    s.Move(0.5f, 0.1f)
        .Curve(0.9f, -0.3f, 1.1f, -0.9f, 0.7f, -1.1f)
        .Curve(0.4f, -0.8f, 0.2f, -0.4f, 0.1f, 0)
        .Close()
        .Fill(0x4a7a4a);
    s.Move(-0.6f, 0.1f)
        .Curve(-0.9f, -0.1f, -1.2f, -0.4f, -1.2f, -0.5f)
        .Curve(-0.9f, -0.4f, -0.6f, -0.2f, -0.4f, 0)
        .Close()
        .Fill(0x4a7a4a);
    s.Oval(1.05f, 0.22f, 0.26f, 0.17f).Fill(0x6a9a5a);
    s.Move(-0.95f, 0.08f)
        .Curve(-0.7f, 0.75f, 0.5f, 0.8f, 0.9f, 0.1f)
        .Curve(0.4f, -0.15f, -0.5f, -0.15f, -0.95f, 0.08f)
        .Close()
        .Rise(0xd8c888, 0x7a6a34);
    for (int i = 0; i < 5; ++i)
        s.Oval(-0.55f + i * 0.27f, 0.3f + 0.08f * (i % 2), 0.11f, 0.1f).Fill(0x4a4a24);
    s.Oval(1.15f, 0.27f, 0.03f, 0.03f).Fill(0x101010);
}

void Fish(Sketch& s, Dice& dice)
{
    const std::uint32_t colours[] = {0xffb42c, 0xff6a3a, 0x4ac8ff, 0xffe04a, 0xff7ab0, 0xa88aff};
    const std::uint32_t colour = colours[dice.Pick(6)];
    s.Shape({{-0.32f, 0}, {-0.62f, 0.22f}, {-0.54f, 0}, {-0.62f, -0.22f}}).Fill(colour);
    s.Move(-0.4f, 0)
        .Curve(-0.1f, 0.36f, 0.3f, 0.28f, 0.5f, 0)
        .Curve(0.3f, -0.28f, -0.1f, -0.36f, -0.4f, 0)
        .Close()
        .Rise(colour, 0xfff6d8);
    s.Box(0.02f, -0.2f, 0.09f, 0.4f).Fill(0xffffff);
    s.Oval(0.32f, 0.05f, 0.045f, 0.045f).Fill(0x101018);
}

void Coral(Sketch& s, Dice& dice)
{
    const std::uint32_t colours[] = {0xff6a7a, 0xff9a4a, 0xe05ab8, 0xffd05a, 0x9a6aff, 0x4ad0b0};
    const std::uint32_t colour = colours[dice.Pick(6)], dark = Dim(colour);
    if (dice.Pick(3) == 0) {
        s.Move(-1.5f, 0).Curve(-1.8f, 1.8f, 1.8f, 1.8f, 1.5f, 0).Close().Rise(dark, colour);
        for (int i = 0; i < 16; ++i)
            s.Move(dice.Roll(-1.1f, 1.1f), dice.Roll(0.2f, 0.9f))
                .Curve(0, 0.8f, 0.3f, 0.5f, dice.Roll(-1, 1), dice.Roll(0.4f, 1.1f))
                .Stroke(0.05f, dark);
        return;
    }
    for (int i = 0; i < 15; ++i) {
        const float lean = dice.Roll(-1.7f, 1.7f), top = dice.Roll(1.1f, 2.9f) - std::fabs(lean) * 0.5f;
        s.Move(lean * 0.15f, 0)
            .Curve(lean * 0.3f, top * 0.4f, lean * 0.9f, top * 0.5f, lean, top)
            .Stroke(0.26f, i % 3 ? colour : dark);
        s.Oval(lean, top, 0.19f, 0.19f).Fill(0xfff0e0, 0, 0.65f);
    }
}

void Kelp(Sketch& s, Dice& dice)
{
    for (int i = 0; i < 5; ++i) {
        const float x = dice.Roll(-0.8f, 0.8f), top = dice.Roll(3, 7), curl = dice.Roll(-0.8f, 0.8f);
        s.Move(x, 0)
            .Curve(x + curl, top * 0.3f, x - curl, top * 0.7f, x + curl * 0.5f, top)
            .Stroke(0.22f, i % 2 ? 0x3a8a4a : 0x7aa83a);
    }
}
}

const ThingKinds& SeaLife()
{
    static const ThingKinds kinds = {
        {"whale", {-11.2f, 7.8f, 4.8f, 4.6f, Whale}},     {"dolphin", {-1.9f, 1.6f, 0.9f, 0.5f, Dolphin}},
        {"jellyfish", {-1.2f, 1.2f, 1.2f, 3, Jellyfish}}, {"turtle", {-1.3f, 1.4f, 0.9f, 1.2f, Turtle}},
        {"fish", {-0.7f, 0.6f, 0.4f, 0.4f, Fish}},        {"coral", {-2, 2, 3.2f, 0, Coral}},
        {"kelp", {-1.8f, 1.8f, 7.2f, 0, Kelp}},
    };
    return kinds;
}
