#include "tools/photos/ThingKind.h"

namespace {
struct Coat
{
    std::uint32_t shade, fur;     // of head and belly
    std::uint32_t darkLimb, limb; // of arms, legs and ears
    std::uint32_t patch;          // around the eyes
};

constexpr Coat Bamboo = {0xd0d0c8, 0xfffffa, 0x14161c, 0x3a3c46, 0x1c1e26};
constexpr Coat Ice = {0x84a0d8, 0xfff8ee, 0x88a4dc, 0xfff4e8, 0xdce6f6};

void Face(Sketch& s, const Coat& coat)
{
    for (const float side : {-1.0f, 1.0f}) {
        s.Oval(side * 0.34f, 1.72f, 0.15f, 0.15f).Round(coat.darkLimb, coat.limb);
        s.Oval(side * 0.34f, 1.70f, 0.07f, 0.07f).Fill(Dim(coat.limb), 0, 0.4f);
    }
    s.Move(-0.5f, 1.34f)
        .Curve(-0.5f, 1.92f, 0.5f, 1.92f, 0.5f, 1.34f)
        .Curve(0.48f, 0.94f, -0.48f, 0.94f, -0.5f, 1.34f)
        .Close()
        .Rise(coat.shade, coat.fur);
    for (const float side : {-1.0f, 1.0f}) {
        s.Move(side * 0.08f, 1.50f)
            .Curve(side * 0.18f, 1.62f, side * 0.36f, 1.48f, side * 0.33f, 1.33f)
            .Curve(side * 0.28f, 1.22f, side * 0.10f, 1.32f, side * 0.08f, 1.50f)
            .Close()
            .Fill(coat.patch);
        s.Oval(side * 0.18f, 1.44f, 0.055f, 0.065f).Fill(0x0c0c12);
        s.Oval(side * 0.18f + 0.02f, 1.465f, 0.02f, 0.022f).Fill(0xffffff, 0.5f);
        s.Soft(side * 0.32f, 1.22f, 0.12f, 0.09f, 0xff8a8a, 0.5f);
    }
    s.Oval(0, 1.24f, 0.19f, 0.13f).Fill(0xfffefa);
    s.Oval(0, 1.31f, 0.07f, 0.048f).Fill(0x16141c);
    s.Oval(0.015f, 1.325f, 0.025f, 0.012f).Fill(0xffffff, 0, 0.7f);
    s.Move(0, 1.27f).Line(0, 1.22f).Stroke(0.018f, 0x3a3038);
    s.Move(-0.09f, 1.21f).Curve(-0.06f, 1.16f, -0.01f, 1.17f, 0, 1.21f).Stroke(0.018f, 0x3a3038);
    s.Move(0.09f, 1.21f).Curve(0.06f, 1.16f, 0.01f, 1.17f, 0, 1.21f).Stroke(0.018f, 0x3a3038);
}

// A bear that sits and looks at us.
void Bear(Sketch& s, const Coat& coat)
{
    s.Move(-0.5f, 0.08f)
        .Curve(-0.82f, 0.6f, -0.5f, 1.25f, 0, 1.25f)
        .Curve(0.5f, 1.25f, 0.82f, 0.6f, 0.5f, 0.08f)
        .Curve(0.3f, -0.05f, -0.3f, -0.05f, -0.5f, 0.08f)
        .Close()
        .Rise(coat.shade, coat.fur);
    s.Soft(-0.45f, 0.5f, 0.35f, 0.6f, Dim(coat.shade), 0.35f);
    for (const float side : {-1.0f, 1.0f}) {
        s.Oval(side * 0.46f, 0.2f, 0.29f, 0.21f).Round(coat.darkLimb, coat.limb);
        s.Oval(side * 0.54f, 0.21f, 0.12f, 0.13f).Fill(0xb09aa0, 0, 0.55f);
        s.Move(side * 0.34f, 1.08f)
            .Curve(side * 0.78f, 1, side * 0.8f, 0.6f, side * 0.5f, 0.44f)
            .Curve(side * 0.24f, 0.38f, side * 0.16f, 0.56f, side * 0.3f, 0.68f)
            .Curve(side * 0.44f, 0.78f, side * 0.3f, 0.9f, side * 0.34f, 1.08f)
            .Close()
            .Round(coat.darkLimb, coat.limb);
    }
    Face(s, coat);
}

void Panda(Sketch& s, Dice&)
{
    Bear(s, Bamboo);
    // Supper, held in both paws.
    s.Move(-0.62f, 0.38f).Line(0.78f, 0.86f).Stroke(0.075f, 0x7ab83c);
    for (const float knot : {0.25f, 0.5f, 0.75f})
        s.Oval(-0.62f + 1.4f * knot, 0.38f + 0.48f * knot, 0.03f, 0.048f).Fill(0x4a8a2c);
    for (const auto& [x, y] : {std::pair{1.12f, 1.1f}, {1.2f, 0.82f}, {1.02f, 0.62f}, {0.84f, 1.22f}})
        s.Move(0.74f, 0.85f)
            .Curve(0.8f, y, x - 0.1f, y + 0.06f, x, y)
            .Curve(x - 0.14f, y - 0.08f, 0.9f, 0.84f, 0.74f, 0.85f)
            .Close()
            .Fill(x > 1.1f ? 0x8ad048 : 0x5aa838);
    for (const float side : {-0.36f, 0.34f})
        s.Oval(side, side < 0 ? 0.5f : 0.7f, 0.13f, 0.11f).Round(Bamboo.darkLimb, Bamboo.limb);
    // A firefly has sat down on its nose.
    s.Soft(0.02f, 1.37f, 0.16f, 0.16f, 0xe8ff80, 0.6f, 0.9f);
    s.Oval(0.02f, 1.37f, 0.028f, 0.028f).Fill(0xf8ffb0, 3);
}

// A mother and her cub, who travel on a piece of ice.
void IceBears(Sketch& s, Dice& dice)
{
    s.Move(-2.9f, 0.3f).Line(2.8f, 0.3f).Curve(2.7f, -0.1f, 2.4f, -0.3f, 2.1f, -0.4f).Line(-2.2f, -0.4f);
    s.Curve(-2.5f, -0.2f, -2.8f, 0, -2.9f, 0.3f).Close().Rise(0x2088c8, 0xa8e4fc);
    for (int i = 0; i < 12; ++i)
        s.Soft(dice.Roll(-2.3f, 2.3f), dice.Roll(0, 0.24f), dice.Roll(0.15f, 0.5f), 0.1f, 0xf0feff, 0.8f);
    s.Move(-3, 0.28f)
        .Curve(-2.4f, 0.72f, -0.8f, 0.66f, 0.1f, 0.7f)
        .Curve(1.4f, 0.72f, 2.6f, 0.6f, 2.9f, 0.28f)
        .Curve(1.6f, 0.16f, -1.6f, 0.14f, -3, 0.28f)
        .Close()
        .Round(0xb8d0f0, 0xffffff);
    s.Soft(-0.5f, 0.42f, 1.5f, 0.18f, 0x3a6ab0, 0.6f);
    s.Soft(1.2f, 0.38f, 0.8f, 0.12f, 0x3a6ab0, 0.6f);
    s.At(-0.55f, 0.42f, 1.5f, [&] { Bear(s, Ice); });
    s.At(1.15f, 0.34f, 0.86f, [&] {
        Bear(s, Ice);
        // Somebody has knitted the little one a scarf.
        s.Move(-0.42f, 1.06f)
            .Curve(-0.2f, 0.88f, 0.2f, 0.88f, 0.42f, 1.06f)
            .Line(0.4f, 0.9f)
            .Curve(0.2f, 0.72f, -0.2f, 0.72f, -0.4f, 0.9f)
            .Close()
            .Round(0xb02030, 0xff5a4a);
        s.Shape({{0.12f, 0.86f}, {0.34f, 0.9f}, {0.44f, 0.4f}, {0.2f, 0.38f}}).Round(0xb02030, 0xff5a4a);
        s.Box(0.2f, 0.46f, 0.23f, 0.07f).Fill(0xffe0a0);
    });
}
}

const ThingKinds& Bears()
{
    static const ThingKinds kinds = {
        {"panda", {-0.9f, 1.3f, 2, 0.1f, Panda}},
        {"icebears", {-3.1f, 3, 3.4f, 0.4f, IceBears}},
    };
    return kinds;
}
