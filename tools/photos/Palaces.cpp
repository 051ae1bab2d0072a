#include "tools/photos/ThingKind.h"

namespace {
// A dome that swells above its drum and ends in a point.
void OnionDome(Sketch& s, float x, float low, float half, std::uint32_t dark, std::uint32_t bright)
{
    s.Move(x - half * 0.72f, low)
        .Curve(x - half * 1.35f, low + half * 0.7f, x - half * 0.9f, low + half * 1.35f, x, low + half * 2.3f)
        .Curve(x + half * 0.9f, low + half * 1.35f, x + half * 1.35f, low + half * 0.7f, x + half * 0.72f, low)
        .Close()
        .Round(dark, bright);
    s.Box(x - half * 0.04f, low + half * 2.1f, half * 0.08f, half * 0.7f).Fill(0xffd070, 0.3f);
    s.Oval(x, low + half * 2.5f, half * 0.1f, half * 0.1f).Fill(0xffd070, 0.3f);
}

void Arch(Sketch& s, float x, float low, float half, float high)
{
    s.Move(x - half, low)
        .Line(x - half, low + high * 0.6f)
        .Curve(x - half, low + high * 0.85f, x - half * 0.3f, low + high * 0.95f, x, low + high)
        .Curve(x + half * 0.3f, low + high * 0.95f, x + half, low + high * 0.85f, x + half, low + high * 0.6f)
        .Line(x + half, low)
        .Close();
}

void Cathedral(Sketch& s, Dice&)
{
    const struct
    {
        float x, top, half;
        std::uint32_t dark, bright;
    } towers[] = {{0, 24, 3.6f, 0xa87820, 0xffdc6a},
                  {-9, 17, 2.7f, 0x1c5a9a, 0x5ab8f0},
                  {9, 17, 2.7f, 0x2a7a4a, 0x7ad88a},
                  {-4.8f, 13, 2.4f, 0xa02c30, 0xff7a5a},
                  {4.8f, 13, 2.4f, 0x5a3a9a, 0xb08af0}};
    for (const auto& [x, top, half, dark, bright] : towers) {
        s.Box(x - half * 0.8f, 0, half * 1.6f, top).Round(0x9a4a3c, 0xe8886c);
        for (float y = 4; y < top - 2; y += 4.2f) {
            s.Box(x - half * 0.85f, y + 2.6f, half * 1.7f, 0.5f).Fill(0xfff0dc);
            Arch(s, x, y, half * 0.22f, 2.1f);
            s.Glass(LampLight);
        }
        s.Box(x - half * 0.9f, top - 0.5f, half * 1.8f, 0.7f).Fill(0xfff0dc);
        OnionDome(s, x, top, half, dark, bright);
        for (int i = -1; i <= 1; ++i)
            s.Move(x + i * half * 0.4f, top + 0.1f)
                .Curve(x + i * half * 0.95f, top + half * 0.8f, x + i * half * 0.5f, top + half * 1.5f, x,
                       top + half * 2.2f)
                .Stroke(0.16f, dark);
    }
    s.Box(-12, 0, 24, 6).Round(0x9a4a3c, 0xf09a7a);
    s.Box(-12.3f, 5.7f, 24.6f, 0.6f).Fill(0xfff0dc);
    for (int i = -3; i <= 3; ++i) {
        Arch(s, i * 3.3f, 0.6f, 0.9f, 3.8f);
        s.Glass(LampLight);
    }
}

void MarblePalace(Sketch& s, Dice&)
{
    for (const float x : {-26.0f, 26.0f}) {
        s.Shape({{x - 1.5f, 0}, {x + 1.5f, 0}, {x + 1.1f, 24}, {x - 1.1f, 24}}).Round(0xa8a4c0, 0xfffaf2);
        for (const float y : {8.0f, 16.0f, 23.6f})
            s.Box(x - 1.9f, y, 3.8f, 0.6f).Fill(0xf4ecf0);
        OnionDome(s, x, 24.4f, 1.7f, 0xa8a4c0, 0xffffff);
    }
    s.Box(-30, 0, 60, 2.4f).Round(0xb0a8c0, 0xfff6ec);
    s.Box(-15, 2.4f, 30, 13.6f).Round(0xb0aac4, 0xfffbf4);
    for (const float x : {-10.6f, 10.6f}) {
        s.Box(x - 2.4f, 16, 4.8f, 2).Round(0xb0aac4, 0xfffbf4);
        OnionDome(s, x, 18, 2.7f, 0xa8a4c0, 0xffffff);
        for (const float y : {3.2f, 9.2f}) {
            Arch(s, x, y, 1.9f, 4.8f);
            s.Fill(0xb8a8cc, 0.05f);
            Arch(s, x, y, 0.9f, 3);
            s.Glass(LampLight);
        }
    }
    s.Box(-6.4f, 2.4f, 12.8f, 16).Round(0xc0b8cc, 0xfffdf8);
    Arch(s, 0, 2.4f, 4.8f, 13.6f);
    s.Fill(0xb0a0c8, 0.08f);
    Arch(s, 0, 2.4f, 2.2f, 7);
    s.Glass(LampLight);
    s.Box(-5, 18, 10, 3.4f).Round(0xb0aac4, 0xfffbf4);
    OnionDome(s, 0, 21, 7.2f, 0xa8a4c4, 0xffffff);
}

void Minaret(Sketch& s, Dice&)
{
    s.Shape({{-2, 0}, {2, 0}, {1.6f, 26}, {-1.6f, 26}}).Round(0x9a7450, 0xf4d8a8);
    for (int i = 0; i < 9; ++i)
        s.Box(-1.9f, 2 + i * 2.7f, 3.8f, 0.45f).Fill(i % 3 ? 0x3aa8b0 : 0x2a6ab0);
    s.Box(-2.7f, 25, 5.4f, 1).Round(0x8a6444, 0xf4d8a8);
    s.Box(-1.1f, 26, 2.2f, 3.6f).Round(0x9a7450, 0xf4d8a8);
    s.Box(-0.5f, 26.4f, 1, 2.4f).Glass(LampLight);
    OnionDome(s, 0, 29.4f, 1.5f, 0x1c7a8a, 0x5ae0e0);
}

void Bazaar(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0xf0d0a0, 0xe8bc88, 0xf6dfb8, 0xe0a878};
    const float half = dice.Roll(3.4f, 5.4f), top = dice.Roll(4, 8.5f);
    s.Box(-half, 0, half * 2, top).Round(0x9a6c4c, walls[dice.Pick(4)]);
    s.Box(-half - 0.2f, top - 0.3f, half * 2 + 0.4f, 0.7f).Fill(0xf8e6c4);
    if (dice.Pick(2))
        OnionDome(s, 0, top + 0.3f, half * 0.62f, 0x1c7a90, 0x5ad8e0);
    for (float x = -half + 1.3f; x < half - 0.8f; x += 1.9f) {
        Arch(s, x, top - 3.2f, 0.5f, 1.9f);
        s.Glass(LampLight, dice.Roll() < 0.75f ? 1 : 0.05f);
    }
    Arch(s, 0, 0, 0.9f, 2.4f);
    s.Fill(0x2a6a78, 0.1f);
    const std::uint32_t cloth[] = {0xe8503c, 0x2a9ab0, 0xf0a030, 0xb0408a};
    s.Shape({{-half, 2.6f}, {-1.2f, 2.6f}, {-1, 1.9f}, {-half - 0.7f, 1.9f}}).Fill(cloth[dice.Pick(4)], 0.15f);
}

void StepPyramid(Sketch& s, Dice&)
{
    for (int i = 0; i < 8; ++i) {
        const float half = 25 - i * 2.6f, low = i * 3.2f;
        s.Box(-half, low, half * 2, 3.3f).Round(0x5e5a4a, 0xc8bc98);
        s.Box(-half, low + 2.8f, half * 2, 0.5f).Fill(i % 3 ? 0xd8cca8 : 0x6a9a4a);
    }
    s.Shape({{-3.6f, 0}, {3.6f, 0}, {2.2f, 25.6f}, {-2.2f, 25.6f}}).Rise(0x8a8068, 0xe8dcb8);
    for (float y = 0.6f; y < 25; y += 0.8f)
        s.Box(-3.4f + y * 0.05f, y, 6.8f - y * 0.1f, 0.14f).Fill(0x5a5240, 0, 0.5f);
    s.Box(-5, 25.6f, 10, 4.6f).Round(0x6a6450, 0xd0c4a0);
    s.Box(-5.6f, 30, 11.2f, 1.3f).Fill(0xc0b48c);
    for (const float x : {-2.8f, 0.0f, 2.8f})
        s.Box(x - 0.7f, 25.8f, 1.4f, 3.2f).Fill(0xff9a3a, 0.9f);
    s.Box(-3.4f, 31.3f, 6.8f, 2.4f).Round(0x6a6450, 0xc8bc98);
}

void GreatWall(Sketch& s, Dice&)
{
    s.Box(-22, -14, 44, 19.5f).Rise(0x7a6a58, 0xccb898);
    for (float y = -12; y < 5; y += 1.5f)
        s.Box(-22, y, 44, 0.12f).Fill(0x5a4a3c, 0, 0.5f);
    for (int i = 0; i < 16; ++i)
        s.Box(-21.6f + i * 2.75f, 5.4f, 1.6f, 1.4f).Rise(0xa89478, 0xdccaa8);
    s.Shape({{-5.4f, -14}, {5.4f, -14}, {4.6f, 11}, {-4.6f, 11}}).Round(0x7a6a58, 0xe0cca8);
    for (const float x : {-2.6f, 0.0f, 2.6f}) {
        Arch(s, x, 6.6f, 0.65f, 2.2f);
        s.Glass(LampLight);
    }
    for (int i = 0; i < 5; ++i)
        s.Box(-5 + i * 2.15f, 11, 1.3f, 1.3f).Fill(0xdccaa8);
    s.Move(-5.6f, 12.6f)
        .Curve(-3, 13, -2, 15, 0, 15.4f)
        .Curve(2, 15, 3, 13, 5.6f, 12.6f)
        .Close()
        .Rise(0x3a4a50, 0x7a9098);
}

void StoneGate(Sketch& s, Dice& dice)
{
    const float half = dice.Roll(1.7f, 2.2f), top = dice.Roll(4.4f, 5.2f);
    for (const float x : {-half, half})
        s.Move(x - 0.75f, 0)
            .Curve(x - 0.95f, top * 0.5f, x - 0.6f, top * 0.8f, x - 0.6f, top)
            .Line(x + 0.55f, top + 0.05f)
            .Curve(x + 0.7f, top * 0.6f, x + 0.8f, top * 0.3f, x + 0.7f, 0)
            .Close()
            .Round(0x4e5058, 0xb8b4a8);
    if (dice.Pick(4))
        s.Shape({{-half - 1, top}, {half + 0.9f, top - 0.05f}, {half + 1, top + 1}, {-half - 0.8f, top + 1.15f}})
            .Rise(0x6a6c70, 0xc8c4b8);
}
}

const ThingKinds& Palaces()
{
    static const ThingKinds kinds = {
        {"cathedral", {-13, 13, 36, 0, Cathedral}},     {"marble", {-31, 31, 46, 0, MarblePalace}},
        {"minaret", {-3, 3, 35, 0, Minaret}},           {"bazaar", {-6.6f, 6, 19, 0, Bazaar}},
        {"steppyramid", {-26, 26, 35, 0, StepPyramid}}, {"greatwall", {-22, 22, 16, 14, GreatWall}},
        {"stonegate", {-3.5f, 3.5f, 7, 0, StoneGate}},
    };
    return kinds;
}
