/*
 * Paints flowers, reeds and grasses as sprites, out of dabs and limbs laid over each other. Each
 * painter sets up a brush from the order, takes its chances from the brush's dice and hands the
 * sprite over. Later paint covers earlier, so the order of the dabs is part of the picture, and so
 * is the order of the rolls: one more shifts those that follow for the same seed. A table ties
 * each name to a painter, with colours and counts filled in where the painter serves several.
 */
#include "tools/photos/Brush.h"
#include "tools/photos/PlantKind.h"

namespace {
// A flower or a blade, painted on a stalk; the petals are the colour of the name.
Sprite Flower(const PlantOrder& order, std::uint32_t petal, std::uint32_t heart, int petals, float size)
{
    Brush brush(order.light, order.height, 0.4f, order.seed);
    Dice& dice = brush.dice;
    // The larger the head, the shorter the stalk, to leave room above it: a size of 0.24 puts the
    // top between 0.63 and 0.79.
    const float lean = dice.Roll(-0.12f, 0.12f), top = dice.Roll(0.8f, 1) * (1.03f - size);
    const Pixel green = Mix(Rgb(0x3f7a2c), Rgb(0x7eb044), dice.Roll());
    brush.Limb(0, 0, lean, top, 0.014f, 0.010f, green);
    for (int i = 0; i < 3; ++i) {
        // Each grows out of the stalk, a little below its own middle.
        const float side = i % 2 ? 1.0f : -1.0f, up = 0.14f + i * 0.15f, stalk = lean * (up - 0.1f) / top;
        brush.Dab(stalk + side * 0.07f, up, 0.13f, 0.022f, side > 0 ? 0.9f : 2.2f, brush.Lit(green, side * 0.4f, 0.4f));
    }
    const Pixel colour = Mix(Rgb(petal), Rgb(0xffffff), dice.Roll(0, 0.16f));
    // Some look at us, others at the sky.
    const float wide = size * std::min(0.30f, 1.7f / petals), flat = dice.Roll(0.5f, 0.9f);
    // A darker ring of petals lies behind a brighter one.
    for (int ring = petals > 8 ? 0 : 1; ring < 2; ++ring)
        for (int i = 0; i < petals; ++i) {
            // The rings are half a petal apart and the one behind reaches farther out, so that it
            // shows in the gaps of the front one. With eight petals or fewer there is only the
            // front ring.
            const float turn = 6.2832f * (i + 0.5f * ring) / petals + dice.Roll(-0.08f, 0.08f),
                        reach = size * (ring ? 0.60f : 0.68f);
            const Pixel lit = brush.Lit(colour * (ring ? dice.Roll(0.88f, 1.1f) : 0.72f), std::cos(turn) * 0.3f,
                                        0.45f + std::sin(turn) * 0.25f);
            const auto dab = [&](float out, float part, Pixel paint) {
                brush.Dab(lean + std::cos(turn) * reach * out, top + std::sin(turn) * reach * flat * out,
                          size * 0.42f * part, wide * part, turn, paint);
            };
            dab(1, 1, lit * 0.86f);
            // Petals are hollow: brighter at their rim than where they grow from.
            dab(1.12f, 0.84f, lit);
            dab(0.62f, 0.55f, lit * 0.7f);
        }
    brush.Dab(lean, top, size * 0.36f, size * 0.31f, 0, brush.Lit(Rgb(heart), 0.2f, 0.4f));
    brush.Dab(lean, top, size * 0.20f, size * 0.17f, 0, brush.Lit(Rgb(heart) * 0.6f, 0.2f, 0.4f));
    // A member isn't moved out by itself on return, so without this the sprite would be copied.
    return std::move(brush.sprite);
}

// A water lily between its round leaves.
Sprite Lotus(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 1.3f, order.seed);
    Dice& dice = brush.dice;
    for (int i = 0; i < 4; ++i)
        brush.Dab(dice.Roll(-0.75f, 0.75f), dice.Roll(0, 0.12f), dice.Roll(0.32f, 0.5f), 0.075f, 0,
                  brush.Lit(Mix(Rgb(0x2f7a4a), Rgb(0x7cc060), dice.Roll()), dice.Roll(-0.4f, 0.6f), 0.7f));
    // One plant in three is leaves alone.
    if (dice.Pick(3) == 0)
        return std::move(brush.sprite);
    const float x = dice.Roll(-0.3f, 0.3f), y = 0.42f;
    brush.Limb(x, 0.05f, x, y, 0.02f, 0.02f, Rgb(0x5a9a4a));
    const Pixel pink = Mix(Rgb(0xff7aae), Rgb(0xffe8f0), dice.Roll());
    for (int ring = 0; ring < 2; ++ring)
        for (int i = -3; i <= 3; ++i) {
            // Both rings fan out around straight up, 1.57. The one behind opens to 1.38 on either
            // side, almost flat; the front one opens to 0.9 and stays closer to the middle.
            const float turn = 1.57f - i * (ring ? 0.30f : 0.46f), reach = ring ? 0.15f : 0.19f;
            brush.Dab(x + std::cos(turn) * reach, y + 0.02f + std::sin(turn) * reach * 0.9f, 0.16f, 0.055f, turn,
                      brush.Lit(pink * (ring ? 1.08f : 0.85f), -i * 0.25f, 0.4f));
        }
    return std::move(brush.sprite);
}

Sprite Tulip(const PlantOrder& order, Pixel petal)
{
    Brush brush(order.light, order.height, 0.35f, order.seed);
    const float lean = brush.dice.Roll(-0.06f, 0.06f);
    const Pixel green = Rgb(0x4f8f3a);
    brush.Limb(0, 0, lean, 0.7f, 0.016f, 0.013f, green);
    brush.Dab(-0.08f, 0.22f, 0.24f, 0.035f, 1.9f, brush.Lit(green, -0.4f, 0.3f));
    brush.Dab(0.08f, 0.20f, 0.22f, 0.035f, 1.2f, brush.Lit(green * 1.15f, 0.5f, 0.3f));
    // The middle petal comes last, in front of the two beside it, and is brighter than they are.
    for (const float side : {-1.0f, 1.0f, 0.0f})
        brush.Dab(lean + side * 0.055f, 0.82f, 0.13f, 0.062f, 1.57f - side * 0.22f,
                  brush.Lit(petal * (side == 0 ? 1.1f : 0.86f), side, 0.3f));
    return std::move(brush.sprite);
}

Sprite Spike(const PlantOrder& order, std::uint32_t dark, std::uint32_t bright, int stems, float head)
{
    Brush brush(order.light, order.height, 0.5f, order.seed);
    Dice& dice = brush.dice;
    for (int stem = 0; stem < stems; ++stem) {
        // The stems fan out from nearly one foot: of five, the outer two lean by 0.3, give or take
        // 0.05, and start at a fifth of that.
        const float lean = (stem - (stems - 1) * 0.5f) / stems * 0.75f + dice.Roll(-0.05f, 0.05f),
                    top = dice.Roll(0.78f, 1);
        // The stalk ends inside the head: with a head of 0.5 it stops at 0.7 of the stem's height,
        // while the ears begin at 0.5, so no gap shows.
        brush.Limb(lean * 0.2f, 0, lean, top * (1 - head * 0.6f), 0.008f, 0.006f, Rgb(0x6a8f4a));
        // Each ear is darker at its foot, or a field would look like confetti.
        const float shade = dice.Roll(0, 0.3f);
        for (int i = 0; i < 14; ++i) {
            const float part = i / 13.0f, t = 1 - head + head * part, side = i % 2 ? 1.0f : -1.0f;
            brush.Dab(lean * (0.2f + 0.8f * t) + side * 0.014f * (1.1f - part), top * t, 0.034f - 0.012f * part,
                      0.019f - 0.008f * part, 1.57f - side * 0.4f,
                      brush.Lit(Mix(Rgb(dark), Rgb(bright), Clamp01(shade + 0.55f * part + dice.Roll(0, 0.2f))),
                                side * 0.35f, 0.4f));
        }
    }
    return std::move(brush.sprite);
}

// Candles of flowers above a star of leaves, each plant in one colour.
Sprite Lupin(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.34f, order.seed);
    Dice& dice = brush.dice;
    const std::pair<std::uint32_t, std::uint32_t> colours[] = {
        {0x5a2aa0, 0xb490f8}, {0xa82a90, 0xff9ade}, {0x2c48c0, 0x98b8ff}, {0xd04a94, 0xffc8e4}, {0x7a2a98, 0xe0a0ff}};
    const auto [dark, bright] = colours[dice.Pick(5)];
    const Pixel green = Mix(Rgb(0x3a7a34), Rgb(0x78b04c), dice.Roll());
    for (int i = 0; i < 9; ++i) {
        const float turn = 0.15f + i * 0.355f;
        brush.Dab(std::cos(turn) * 0.13f, 0.16f + std::sin(turn) * 0.12f, 0.12f, 0.026f, turn,
                  brush.Lit(green * dice.Roll(0.8f, 1.1f), std::cos(turn), 0.4f));
    }
    // The number of whorls grows with the height ordered, but stays within 9 and 20: a height of
    // 120 gives 13.
    const int whorls = static_cast<int>(std::clamp(order.height / 9, 9.0f, 20.0f));
    // The middle candle is painted last, over the others, and is the tallest; the test for 0 below
    // relies on its foot being exactly 0 here.
    for (const float foot : {-0.09f, 0.1f, 0.0f}) {
        const float lean = foot + dice.Roll(-0.05f, 0.05f), top = foot == 0 ? 1 : dice.Roll(0.66f, 0.86f);
        brush.Limb(foot * 0.4f, 0.05f, lean, top * 0.92f, 0.011f, 0.006f, green);
        for (int whorl = 0; whorl < whorls; ++whorl) {
            // The candle tapers: with 13 whorls, half shrinks from almost 0.06 at the foot to
            // about 0.013 at the tip, and the florets get smaller too.
            const float part = (whorl + 0.5f) / whorls, y = top * Mix(0.36f, 0.99f, part),
                        half = 0.052f * std::pow(1 - part, 0.6f) + 0.006f, size = 0.025f * (1.15f - part * 0.6f);
            // Outer florets come first and the middle one last, so that it lies on top; the outer
            // ones hang a little lower, which rounds the whorl.
            for (const float side : {-1.0f, 1.0f, -0.45f, 0.5f, 0.0f}) {
                const float x = Mix(foot * 0.4f, lean, y) + side * half, up = y - std::fabs(side) * 0.012f;
                const Pixel petal = Mix(Rgb(dark), Rgb(bright), Clamp01(0.08f + 0.35f * part + dice.Roll(0, 0.5f)));
                brush.Dab(x, up, size, size * 0.72f, 1.57f - side * 0.7f, brush.Lit(petal, side, 0.35f));
                brush.Dab(x, up + size * 0.45f, size * 0.45f, size * 0.3f, 0,
                          brush.Lit(Mix(petal, Rgb(0xffffff), 0.55f), side, 0.5f), 0.8f);
            }
        }
    }
    return std::move(brush.sprite);
}

Sprite Blades(const PlantOrder& order, Pixel dark, Pixel bright)
{
    Brush brush(order.light, order.height, 0.6f, order.seed);
    Dice& dice = brush.dice;
    for (int blade = 0; blade < 16; ++blade) {
        const float foot = dice.Roll(-0.25f, 0.25f), lean = dice.Roll(-0.3f, 0.3f), top = dice.Roll(0.5f, 1);
        const Pixel colour = Mix(dark, bright, dice.Roll());
        for (int i = 0; i < 9; ++i) {
            const float t = i / 9.0f;
            // The square bends the blade: it leaves the ground upright and halfway up has only a
            // quarter of its lean. The dabs turn along with the bend.
            brush.Dab(foot + lean * t * t, top * t, 0.075f * top, 0.014f * (1.1f - t), 1.57f - lean * t * 1.6f,
                      brush.Lit(colour, lean * 2, 0.2f + 0.5f * t));
        }
    }
    return std::move(brush.sprite);
}
}

const PlantKinds& Flowers()
{
    static const PlantKinds kinds = {
        {"grass",
         {0.7f,
          [](const PlantOrder& o) {
              // Only autumn has colours of its own; grass in any other season gets the second
              // pair.
              return Blades(o, Rgb(o.season == "autumn" ? 0x8a7030 : 0x3f7a2a),
                            Rgb(o.season == "autumn" ? 0xe0c070 : 0x9ccc50));
          }}},
        {"reeds", {2, [](const PlantOrder& o) { return Blades(o, Rgb(0x7a7a3a), Rgb(0xd8c880)); }}},
        {"wheat", {1.0f, [](const PlantOrder& o) { return Spike(o, 0xc88a28, 0xffdc80, 5, 0.34f); }}},
        {"lavender", {0.8f, [](const PlantOrder& o) { return Spike(o, 0x5a3aa8, 0xb896f0, 7, 0.5f); }}},
        {"lupin", {1.0f, Lupin}},
        {"poppy", {0.7f, [](const PlantOrder& o) { return Flower(o, 0xe8321c, 0x2a1a20, 6, 0.24f); }}},
        {"daisy", {0.5f, [](const PlantOrder& o) { return Flower(o, 0xffffff, 0xf8c020, 9, 0.22f); }}},
        {"cosmos",
         {0.9f,
          [](const PlantOrder& o) {
              // The colour comes from the seed, not from the dice, so three seeds in a row give
              // three colours, and the rolls in Flower stay as they are.
              return Flower(o, o.seed % 3 == 0 ? 0xffffff : o.seed % 3 == 1 ? 0xf078b0 : 0xc83a88, 0xf8c830, 8, 0.20f);
          }}},
        {"sunflower", {1.7f, [](const PlantOrder& o) { return Flower(o, 0xffc21c, 0x5a3418, 14, 0.19f); }}},
        {"lotus", {0.9f, Lotus}},
        {"tulip",
         {0.5f,
          [](const PlantOrder& o) {
              // The seed picks the colour here too: 7 leaves a remainder of 2, the third one.
              const std::uint32_t colours[] = {0xe8283c, 0xffc21c, 0xff7aa8, 0xf8f0f0, 0xa83ac0};
              return Tulip(o, Rgb(colours[o.seed % 5]));
          }}},
    };
    return kinds;
}
