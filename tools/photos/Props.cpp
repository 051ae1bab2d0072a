#include "tools/photos/ThingKind.h"

namespace {
void SkyLantern(Sketch& s, Dice&)
{
    s.SetAlwaysLit();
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
    const std::uint32_t cloth[] = {0xf2e4cc, 0xff8a5a, 0x5ab0c0, 0xffc53d};
    s.Shape({{-2.6f, 0}, {2.6f, 0}, {0, 3.4f}}).Round(0x9a7a60, cloth[dice.Pick(4)]);
    s.Shape({{-0.7f, 0}, {0.8f, 0}, {0, 2.7f}}).Fill(0xffc070, 1.1f);
    s.Move(0, 3.3f).Line(0.3f, 3.9f).Stroke(0.06f, 0x5a3a28);
    s.Move(0, 3.3f).Line(-0.3f, 3.9f).Stroke(0.06f, 0x5a3a28);
}

void Stall(Sketch& s, Dice& dice)
{
    const std::uint32_t cloth[] = {0xff6a4a, 0x35b6c8, 0xffb42c, 0xe0508a};
    const std::uint32_t colour = cloth[dice.Pick(4)];
    s.Box(-1.9f, 0, 3.8f, 1.1f).Round(0x7a5034, 0xc08c58);
    s.Box(-1.8f, 1.1f, 3.6f, 1.4f).Fill(0xffc878, 1.1f);
    for (int i = 0; i < 9; ++i)
        s.Oval(-1.5f + i * 0.37f, 1.2f, 0.2f, 0.2f)
            .Fill(i % 3 == 0   ? 0xe84a34
                  : i % 3 == 1 ? 0xffc53d
                               : 0x5cb44b,
                  0.25f);
    for (int i = 0; i < 6; ++i)
        s.Shape({{-2.2f + i * 0.733f, 2.3f},
                 {-2.2f + (i + 1) * 0.733f, 2.3f},
                 {-1.7f + (i + 1) * 0.567f, 3.4f},
                 {-1.7f + i * 0.567f, 3.4f}})
            .Fill(i % 2 ? 0xfff4e4 : colour, 0.25f);
    s.Box(-2, 0, 0.12f, 2.4f).Fill(0x5a3a28);
    s.Box(1.88f, 0, 0.12f, 2.4f).Fill(0x5a3a28);
}

void Snowman(Sketch& s, Dice&)
{
    s.Oval(0, 0.55f, 0.62f, 0.58f).Round(0xb0c0dc, 0xffffff);
    s.Oval(0, 1.35f, 0.45f, 0.43f).Round(0xb0c0dc, 0xffffff);
    s.Oval(0, 1.98f, 0.31f, 0.30f).Round(0xb0c0dc, 0xffffff);
    s.Box(-0.36f, 2.18f, 0.72f, 0.08f).Fill(0x2a2434);
    s.Box(-0.22f, 2.2f, 0.44f, 0.4f).Fill(0x2a2434);
    s.Box(-0.34f, 1.62f, 0.68f, 0.14f).Fill(0xff5a44);
    s.Shape({{0, 2.02f}, {0, 1.92f}, {0.34f, 1.95f}}).Fill(0xff8a3a);
    for (const float x : {-0.1f, 0.12f})
        s.Oval(x, 2.08f, 0.035f, 0.035f).Fill(0x1a1a24);
}
}

const ThingKinds& Props()
{
    static const ThingKinds kinds = {
        {"skylantern", {-0.7f, 0.7f, 1.6f, 0.1f, SkyLantern}},
        {"waterlantern", {-0.7f, 0.7f, 0.9f, 0.1f, WaterLantern}},
        {"stonelantern", {-0.8f, 0.8f, 2.5f, 0, StoneLantern}},
        {"lamp", {-0.5f, 0.5f, 4.5f, 0, LampPost}},
        {"tent", {-2.8f, 2.8f, 4, 0, Tent}},
        {"stall", {-2.3f, 2.3f, 3.5f, 0, Stall}},
        {"snowman", {-0.7f, 0.7f, 2.7f, 0.1f, Snowman}},
    };
    return kinds;
}
