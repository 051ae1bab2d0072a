/*
 * Builds three figures of stone and snow from limbs, which are chains of joints with a point and a
 * radius each. Every limb takes a skin, a function that gives the colour for a point on it, so
 * patterns run on from one limb to the next. What differs between two figures of a kind is rolled
 * while building and captured by the skin where it needs it. Stones hands out the builders by
 * name.
 */
#include "tools/photos/BodyParts.h"

namespace {
// Weathered stone with lichen, and moss where it is damp.
Pixel Weathered(Point3 at, std::uint32_t dark, std::uint32_t bright)
{
    // Depth is added to the other coordinates, so that the pattern also changes along z instead of
    // being drawn out into streaks.
    const float grain = Layers(at.x * 1.3f + at.z, at.y * 1.3f, 4),
                lichen = Layers(at.x * 2.3f + 7, at.y * 2.3f + at.z, 3);
    // A grain of 0 lies 55% of the way to the bright colour, and from 0.5 on the stone is fully
    // bright.
    const Pixel stone = Mix(Rgb(dark), Rgb(bright), Clamp01(0.55f + 0.9f * grain));
    return Mix(stone, Rgb(0xc8c890), 0.5f * Smooth(0.25f, 0.4f, lichen));
}

// Two upright stones that carry a third.
void StoneGate(Clay& clay, Dice& dice, const Gait&)
{
    // Moss covers the foot up to 0.1 m and has faded out at 0.9 m.
    const Clay::Skin stone = [](Point3 at, float) {
        return Mix(Rgb(0x6a7a44), Weathered(at, 0x7c7a78, 0xd8d0c4), Smooth(0.1f, 0.9f, at.y));
    };
    const float half = dice.Roll(1.8f, 2.2f), top = dice.Roll(4.5f, 5.1f), own = dice.Roll(0, 1);
    const Clay::Form hewn{.rough = 0.13f}, lying{.isHard = true, .rough = 0.13f};
    // Three limbs side by side make each upright a slab, about 1.7 m wide but only 0.84 m deep.
    // They start below the ground, which hides their round ends.
    for (const float side : {-1.0f, 1.0f})
        for (const float edge : {-0.42f, 0.0f, 0.42f}) {
            const float x = side * half + edge, lean = 0.06f * std::sin(own * 9 + side);
            clay.Limb({{{x * 1.02f, -0.4f, 0}, 0.42f},
                       {{x, top * 0.5f, 0}, 0.41f},
                       {{x * 0.97f + lean, top - 0.3f, 0}, 0.37f}},
                      stone, hewn);
        }
    // The lowest of these limbs reaches about 0.3 m below top and the uprights end just above it,
    // so no gap shows between them.
    for (const float up : {0.12f, 0.38f, 0.64f})
        clay.Limb({{{-half - 0.5f, top + up, 0}, 0.46f},
                   {{0, top + up + 0.05f, 0}, 0.44f},
                   {{half + 0.55f, top + up - 0.04f, 0}, 0.37f}},
                  stone, lying);
}

// What wind and water have left of a wall of rock, in layers.
void RockArch(Clay& clay, Dice& dice, const Gait&)
{
    const float own = dice.Roll(0, 50);
    const Clay::Skin stone = [own](Point3 at, float) {
        // The colour hangs on the bent height alone, so one layer keeps its colour right across
        // the arch. A noise of 0.5 moves a layer by 0.9 * 0.5 / 0.62, about 0.73 m.
        const float layer = at.y * 0.62f + 0.9f * Noise(at.x / 9 + own, at.y / 14),
                    band = Noise(own, layer) + 0.5f * Noise(own + 5, layer * 3.1f);
        return Mix(Mix(Rgb(0xb85c38), Rgb(0xf0b080), Smooth(-0.1f, 0.6f, band)), Rgb(0x84402c),
                   Smooth(0.1f, 0.6f, -band)) *
               (1 + 0.25f * Layers(at.x * 0.7f, at.y * 0.7f, 3));
    };
    const Clay::Form hewn{.rough = 1.3f};
    // One limb from foot to foot, with both ends at -6 in the ground. It is thinnest, 3.9, just
    // beside the crown.
    clay.Limb({{{-17.5f, -6, 0}, 6.6f},
               {{-16.5f, 5, 0}, 5.4f},
               {{-13.5f, 13, 0}, 4.7f},
               {{-6.5f, 19.2f, 0}, 4.2f},
               {{2, 20.6f, 0}, 3.9f},
               {{9.5f, 17.4f, 0}, 4.2f},
               {{14.5f, 10, 0}, 4.6f},
               {{16.5f, 2, 0}, 5.2f},
               {{17.5f, -6, 0}, 6.4f}},
              stone, hewn);
    // Blocks that have fallen from it.
    for (int i = 0; i < 5; ++i) {
        const float x = (i % 2 ? 1 : -1) * dice.Roll(19, 25), size = dice.Roll(0.9f, 2.4f);
        // A block of size 2 lies with its middle at 0.4, so 1.6 m of it is in the ground and 2.4 m
        // shows.
        clay.Limb({{{x, size * 0.2f, 3}, size}, {{x + size * 0.8f, size * 0.1f, 3}, size * 0.8f}}, stone,
                  {.isHard = true, .rough = 0.5f});
    }
}

// Three balls, and what was found for a face.
void Snowman(Clay& clay, Dice&, const Gait&)
{
    const Clay::Skin snow = [](Point3 at, float) {
        return Rgb(0xf6f9ff) * (1 + 0.05f * Layers(at.x * 5 + at.z, at.y * 5, 3));
    };
    const Clay::Form pressed{.rough = 0.02f};
    // Two joints this close are as good as a ball, and a limb can take the rough form. Each ball
    // sinks into the one below.
    clay.Limb({{{0, 0.5f, 0}, 0.62f}, {{0.02f, 0.52f, 0}, 0.62f}}, snow, pressed);
    clay.Limb({{{0, 1.32f, 0}, 0.44f}, {{0.02f, 1.34f, 0}, 0.44f}}, snow, pressed);
    clay.Limb({{{0, 1.97f, 0}, 0.31f}, {{0.02f, 1.98f, 0}, 0.31f}}, snow, pressed);
    const Clay::Skin coal = Plain(0x1c1a24), wood = Plain(0x6a4630);
    for (const float x : {-0.04f, 0.17f})
        Ball(clay, {x, 2.06f, 0.28f}, 0.04f, coal);
    // The depth follows the curve of the middle ball, so each button sits half in the snow.
    for (const float up : {1.1f, 1.34f, 1.55f})
        Ball(clay, {0.1f, up, up < 1.2f ? 0.40f : up < 1.5f ? 0.44f : 0.38f}, 0.045f, coal);
    clay.Limb({{{0.12f, 1.97f, 0.28f}, 0.06f}, {{0.46f, 1.93f, 0.42f}, 0.012f}}, Plain(0xff8a34), Clay::Hard);
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb({{{0.36f * side, 1.4f, 0.05f}, 0.032f},
                   {{0.72f * side, 1.56f, 0.1f}, 0.026f},
                   {{1.02f * side, 1.82f, 0.1f}, 0.018f}},
                  wood, Clay::Hard);
        clay.Limb({{{0.86f * side, 1.68f, 0.1f}, 0.018f}, {{1.06f * side, 1.62f, 0.12f}, 0.012f}}, wood, Clay::Hard);
    }
    // A scarf with one end that hangs down, and a hat.
    const Clay::Skin wool = [](Point3 at, float along) {
        // A stripe comes round every 2π / 22, about 0.29 along the scarf; the knitted shading is
        // on the red only.
        return std::sin(along * 22) > 0.3f ? Rgb(0xfff0d8) : Rgb(0xe83c38) * (1 + 0.1f * std::sin(at.y * 90));
    };
    std::vector<Clay::Joint> round;
    // Steps of 45 degrees; the ninth joint falls on the first and closes the ring.
    for (int i = 0; i <= 8; ++i)
        round.push_back({{0.30f * std::cos(i * 0.7854f), 1.69f, 0.30f * std::sin(i * 0.7854f)}, 0.085f});
    clay.Limb(round, wool, Clay::Hard);
    clay.Limb({{{-0.14f, 1.66f, 0.34f}, 0.08f}, {{-0.2f, 1.36f, 0.47f}, 0.085f}, {{-0.22f, 1.12f, 0.46f}, 0.085f}},
              wool, Clay::Hard);
    const Clay::Skin felt = [](Point3 at, float) {
        return at.y > 2.27f && at.y < 2.36f ? Rgb(0xe83c38) : Rgb(0x2c2838);
    };
    // The hat is a stack of rings. Only the first, at 2.24, is below 2.25 and becomes the wide
    // brim; the others are 0.07 apart and 0.08 thick, so they merge into a wall.
    for (float up = 2.24f; up < 2.66f; up += 0.07f) {
        std::vector<Clay::Joint> ring;
        const float reach = up < 2.25f ? 0.36f : 0.17f;
        for (int i = 0; i <= 8; ++i)
            ring.push_back(
                {{reach * std::cos(i * 0.7854f), up, reach * std::sin(i * 0.7854f)}, up < 2.25f ? 0.05f : 0.08f});
        clay.Limb(ring, felt, Clay::Hard);
    }
}
}

const FigureKinds& Stones()
{
    static const FigureKinds kinds = {
        {"stonegate", {7, 0.22f, StoneGate}},
        {"snowman", {2.7f, 0.08f, Snowman}},
        {"rockarch", {52, 2, RockArch}},
    };
    return kinds;
}
