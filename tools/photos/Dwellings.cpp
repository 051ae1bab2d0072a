#include "tools/photos/Details.h"

namespace {
void Yurt(Sketch& s, Dice& dice)
{
    const std::uint32_t bands[] = {0xd8503c, 0x2a80b8, 0x3a9a6a, 0xe0a030};
    const std::uint32_t band = bands[dice.Pick(4)];
    s.Box(-3.6f, 0, 7.2f, 2.3f).Round(0xa8a098, 0xfff8ea);
    s.Move(-3.9f, 2.2f)
        .Curve(-2.6f, 3.6f, -1, 4.2f, 0, 4.3f)
        .Curve(1, 4.2f, 2.6f, 3.6f, 3.9f, 2.2f)
        .Close()
        .Round(0xa09890, 0xfffaf0);
    s.Box(-3.7f, 1.8f, 7.4f, 0.45f).Fill(band);
    s.Box(-0.7f, 0, 1.4f, 1.9f).Fill(0xb85a2c);
    s.Box(-0.5f, 0.2f, 1, 1.5f).Fill(0xffb860, 0.9f);
    s.Oval(0, 4.25f, 0.7f, 0.22f).Fill(band);
    for (int i = -3; i <= 3; ++i)
        s.Move(i * 0.2f, 4.2f).Line(i * 1.15f, 2.3f).Stroke(0.05f, 0xc0b098);
}

void Igloo(Sketch& s, Dice&)
{
    const auto dome = [&]() -> Sketch& { return s.Move(-3.2f, 0).Curve(-3.2f, 4.2f, 3.2f, 4.2f, 3.2f, 0).Close(); };
    dome().Round(0x8aaad0, 0xffffff);
    dome().Within();
    for (int row = 1; row < 4; ++row) {
        const float y = row * 0.85f, half = 3.1f * std::sqrt(1 - std::pow(y / 3.3f, 2.0f));
        s.Move(-half, y).Line(half, y).Stroke(0.05f, 0x7a9ac0);
        for (float x = -half + 0.5f + 0.5f * (row % 2); x < half; x += 1.1f)
            s.Move(x, y).Line(x * 0.86f, y + 0.8f).Stroke(0.05f, 0x7a9ac0);
    }
    s.Free();
    s.Move(-1.2f, 0).Curve(-1.2f, 2.4f, 1.2f, 2.4f, 1.2f, 0).Close().Round(0x9ab8dc, 0xffffff);
    s.Move(-0.8f, 0).Curve(-0.8f, 1.6f, 0.8f, 1.6f, 0.8f, 0).Close().Fill(0xffb050, 1.5f);
}

void TreeHouse(Sketch& s, Dice& dice)
{
    s.Move(-1.6f, 0)
        .Curve(-0.8f, 3, -0.9f, 8, -0.7f, 17)
        .Line(0.8f, 17)
        .Curve(0.9f, 8, 0.9f, 3, 1.9f, 0)
        .Close()
        .Round(0x4a3020, 0xa87448);
    LeafHeap(s, dice, {0x2a5c30, 0x3f7c38, 0x5c9c40, 0x86bc50}, 0, 17.6f, 7.4f, 4.2f, 420, 0.1f);
    s.Box(-4.6f, 7, 9.2f, 0.45f).Fill(0x8a5a34);
    s.Box(-3, 7.4f, 6, 3).Round(0x7a4c2c, 0xd09858);
    s.Shape({{-3.9f, 10.2f}, {3.9f, 10.2f}, {0, 13.4f}}).Rise(0x8a3a2c, 0xd8683c);
    for (const float x : {-1.7f, 1.7f})
        s.Box(x - 0.55f, 8.3f, 1.1f, 1.2f).Glass(LampLight, 1.3f);
    s.Box(-0.5f, 7.4f, 1, 2.1f).Fill(0x5a3420);
    s.Box(-4.5f, 8.3f, 9, 0.1f).Fill(0xb88450);
    for (int i = 0; i < 12; ++i)
        s.Box(2.7f, 0.4f + i * 0.56f, 1, 0.1f).Fill(0xc89860);
    s.Move(2.7f, 0).Line(2.7f, 7).Stroke(0.1f, 0xb88450);
    s.Move(3.7f, 0).Line(3.7f, 7).Stroke(0.1f, 0xb88450);
    for (int i = 0; i < 7; ++i)
        s.Oval(-4 + i * 1.34f, 6.6f - 0.3f * (i % 2), 0.16f, 0.2f).Fill(0xffd070, 2.4f);
}

void Villa(Sketch& s, Dice& dice)
{
    s.Box(-9, 0, 18, 6).Round(0xb88860, 0xffdca0);
    s.Box(-9, 5.2f, 18, 0.7f).Fill(0x7a5038, 0, 0.45f);
    s.Shape({{-9.8f, 5.8f}, {9.8f, 5.8f}, {7.6f, 8.2f}, {-7.6f, 8.2f}}).Rise(0x9a4a30, 0xe08050);
    for (float x = -9.2f; x < 9.4f; x += 0.6f)
        s.Shape({{x, 5.8f}, {x + 0.16f, 5.8f}, {x * 0.78f + 0.12f, 8.2f}, {x * 0.78f, 8.2f}}).Fill(0x7a3424, 0, 0.4f);
    s.Box(3, 0, 5, 12).Round(0xa87850, 0xffe2ac);
    s.Box(2.8f, 6.6f, 5.4f, 0.4f).Fill(0xfff0cc);
    s.Box(3, 11, 5, 0.8f).Fill(0x7a5038, 0, 0.4f);
    s.Shape({{2.4f, 11.8f}, {8.6f, 11.8f}, {5.5f, 14}}).Rise(0x9a4a30, 0xe08050);
    const auto window = [&](float x, float y, float high) {
        s.Box(x - 0.55f, y - 0.1f, 1.1f, high + 0.2f).Fill(0xfff0d0);
        s.Box(x - 0.45f, y, 0.9f, high).Glass(LampLight);
        for (const float side : {-0.85f, 0.5f})
            s.Box(x + side, y, 0.35f, high).Fill(0x4a7a5a);
        // Flowers stand on every sill.
        for (int i = 0; i < 6; ++i)
            s.Oval(x - 0.5f + i * 0.2f, y - 0.2f, 0.16f, 0.16f).Fill(dice.Pick(2) ? 0xf0486a : 0x5a9a4a);
    };
    window(5.5f, 8.5f, 1.8f);
    for (int i = 0; i < 5; ++i) {
        const float x = -7 + i * 2.6f;
        s.Doorway(x, 0, 1.1f, 1.7f, 3.16f).Fill(0xfff0d0);
        s.Doorway(x, 0, 0.9f, 1.7f, 2.9f).Rise(0xb06a3c, 0x5a3424, 0.45f);
        window(x, 3.7f, 1.4f);
    }
    // Ivy climbs up the corner.
    for (int i = 0; i < 70; ++i) {
        const float up = dice.Roll();
        s.Oval(-9 + dice.Roll() * 2.2f * (1 - up), up * 5.6f, 0.32f, 0.26f).Fill(i % 3 ? 0x4a8a3c : 0x86b850);
    }
}
}

const ThingKinds& Dwellings()
{
    static const ThingKinds kinds = {
        {"yurt", {-4, 4, 4.7f, 0, Yurt}},
        {"igloo", {-3.3f, 3.3f, 3.4f, 0, Igloo}},
        {"treehouse", {-8.6f, 8.6f, 23, 0, TreeHouse}},
        {"villa", {-10, 10, 14.4f, 0, Villa}},
    };
    return kinds;
}
