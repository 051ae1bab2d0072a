/*
 * Paints plants as sprites and lists them by name in a table. Each painter makes a brush from the
 * order, lays limbs, tufts and dabs on it with the brush's own dice, and hands out the finished
 * sprite. Heights run from 0 at the foot to about 1 at the top, and the order's height mostly
 * decides how many dabs are laid. Later paint covers earlier paint, so the sequence of calls
 * decides what stands in front. The low bushes share one painter and differ in their colours and
 * share of flowers.
 */
#include "tools/photos/Brush.h"
#include "tools/photos/PlantKind.h"

namespace {
// The trunk of a cactus, or an arm that leaves it and bends up: ribs run along it and meet at its round top.
void CactusArm(Brush& brush, float reach, float low, float top, float half)
{
    // An arm is a level run, a quarter circle and an upright rest, measured as one way along all
    // three. With reach 0.2, low 0.3 and top 0.6 the run takes 0.1, the curve 0.157 and the rest
    // 0.2, so the length is 0.457. A reach of 0 leaves neither run nor curve, which makes a
    // straight trunk.
    const float side = reach < 0 ? -1.0f : 1.0f, bend = std::min(std::fabs(reach), 0.1f), out = std::fabs(reach) - bend,
                curve = 1.5708f * bend, length = out + curve + top - low - bend;
    // A row of dabs along it, where the skin is turned away from us to one side by so much.
    const auto line = [&](float turn, float wide, float step, float dab, Pixel colour) {
        for (float way = step; way < length; way += step) {
            // The angle goes from 0 on the run to a right angle on the upright part; the floor
            // under the curve avoids a division by zero for the trunk. End stays 0 until one half
            // width before the tip and reaches 1 there, so slim follows a circle: midway through
            // that stretch it is still 0.87 of half.
            const float angle = Clamp01((way - out) / std::max(0.0001f, curve)) * 1.5708f,
                        end = std::max(0.0f, 1 - (length - way) / half),
                        slim = half * std::sqrt(1 - end * end) * (0.86f + 0.14f * std::min(1.0f, way / half)),
                        off = std::sin(turn) * slim;
            // A turned line keeps its own distance from the centre of the bend, so the ribs stay
            // side by side around the curve.
            const float x = std::min(way, out) + (bend + off) * std::sin(angle),
                        y = low + bend - (bend + off) * std::cos(angle) + std::max(0.0f, way - out - curve);
            brush.Dab(side * x, y, half * dab, slim * wide * std::cos(turn), side > 0 ? angle : 3.1416f - angle,
                      brush.Lit(colour, 1.4f * side * std::sin(turn) * std::sin(angle), 0.1f + 0.6f * end));
        }
    };
    const float dense = half * 0.1f;
    // The dark skin comes first, then the ribs from the edges to the middle, so that the nearest
    // lies on top. Dabs of 0.2 at steps of 0.1 merge into lines, while the thorns, at steps of
    // 0.7, stay single specks.
    line(0, 1, dense, 0.2f, Rgb(0x2c6440));
    for (const float turn : {-1.2f, 1.2f, -0.8f, 0.8f, -0.4f, 0.4f, 0.0f}) {
        line(turn, 0.16f, dense, 0.2f, Rgb(0x5c9c50));
        line(turn, 0.06f, dense, 0.2f, Rgb(0x9ccc70));
        line(turn, 0.05f, half * 0.7f, 0.05f, Rgb(0xfff4d0)); // thorns
    }
}

Sprite Cactus(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.34f, order.seed);
    Dice& dice = brush.dice;
    const auto grow = [&](float reach, float low, float top, float half) {
        CactusArm(brush, reach, low, top, half);
        if (order.season != "spring")
            return;
        for (const float petal : {-1.2f, 1.2f, -0.7f, 0.7f, -0.25f, 0.25f})
            brush.Dab(reach + std::sin(petal) * half * 0.6f, top + std::cos(petal) * half * 0.35f, half * 0.5f,
                      half * 0.24f, 1.5708f - petal, brush.Lit(Rgb(petal > 0 ? 0xff8ab4 : 0xff5a94), petal, 0.6f));
        brush.Dab(reach, top + half * 0.1f, half * 0.3f, half * 0.2f, 0, brush.Lit(Rgb(0xffd84a), 0, 0.8f));
    };
    for (const float side : {-1.0f, 1.0f}) {
        const float low = dice.Roll(0.26f, 0.46f), reach = dice.Roll(0.17f, 0.23f);
        grow(side * reach, low, low + dice.Roll(0.26f, 0.4f), 0.044f);
    }
    // The trunk comes after the arms and covers their ends, which start at its middle.
    grow(0, -0.02f, 0.95f, 0.064f);
    // The sprite is a member of the brush, so a plain return would copy it. The brush must not be
    // used after this.
    return std::move(brush.sprite);
}

// A flat roof of leaves on a forked trunk.
Sprite Acacia(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.85f, order.seed);
    Dice& dice = brush.dice;
    const Pixel bark = Rgb(0x6a5040);
    const float bend = dice.Roll(-0.06f, 0.06f);
    brush.Limb(0, 0, bend, 0.42f, 0.032f, 0.024f, bark);
    // Boughs leave the trunk one above the other, rise first, and spread out below the leaves.
    for (int i = 0; i < 6; ++i) {
        const float reach = -0.55f + i * 0.22f, low = 0.36f - 0.03f * (i % 3);
        // Both curves go from 0 to 1 with t, but x sets out at slope 0.6 and ends at 1.4, while y
        // sets out at 1.5 and ends at 0.5. The start of x is put on the slanted trunk at the
        // height of low.
        const auto x = [&](float t) { return Mix(bend * low / 0.42f, reach, t * (0.6f + 0.4f * t)); };
        const auto y = [&](float t) { return Mix(low, 0.82f, t * (1.5f - 0.5f * t)); };
        // An eighth is exact in a float, so there are just eight pieces and the last ends at t =
        // 1.
        for (float t = 0; t < 1; t += 0.125f) {
            const float next = t + 0.125f;
            brush.Limb(x(t), y(t), x(next), y(next), 0.017f - 0.01f * t, 0.017f - 0.01f * next, bark);
        }
    }
    const Pixel dark = Rgb(order.season == "autumn" ? 0x7a6a24 : 0x3a6428),
                bright = Rgb(order.season == "autumn" ? 0xd8b44c : 0x94b84c);
    for (int i = 0; i < 17; ++i) {
        // The square lowers the outermost tufts by only 0.05, which keeps the roof flat.
        const float x = -0.68f + i * 0.085f, y = 0.86f - 0.11f * x * x + dice.Roll(-0.03f, 0.03f);
        brush.Tuft(x, y, 0.11f, 0, 0.8f, 0.5f, dark, bright,
                   static_cast<int>(std::clamp(order.height * 0.35f, 16.0f, 90.0f)), 0.014f);
    }
    return std::move(brush.sprite);
}

// Stands in the water on roots that arch out of its trunk, each from another height.
Sprite Mangrove(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.62f, order.seed);
    Dice& dice = brush.dice;
    const Pixel bark = Rgb(0x7a6250), shade = Rgb(0x4e3e38);
    const auto root = [&](float from, float reach, float width, Pixel colour) {
        // Some lean like props, others bend down steeply; each has a knot or two.
        const float bend = dice.Roll(1.1f, 2.2f), knot = dice.Roll(0, 6);
        float x = 0, y = from;
        for (int i = 1; i <= 9; ++i) {
            // The reach is used up early and the drop late, which makes the arch: with a bend of
            // 2, a third of the way along has 56% of the reach but 11% of the drop.
            const float t = i / 9.0f, nextX = reach * (1 - std::pow(1 - t, bend)) + 0.007f * std::sin(knot + t * 7),
                        nextY = Mix(from, -0.03f, std::pow(t, bend));
            brush.Limb(x, y, nextX, nextY, width * (1.2f - 0.6f * t), width * (1.15f - 0.6f * t), colour);
            x = nextX;
            y = nextY;
        }
    };
    // These thin dark roots go on before the trunk and stay behind it. The later loop puts thicker
    // ones in front, on alternate sides, and lets higher ones reach further, up to 0.28 for the
    // last.
    for (int i = 0; i < 9; ++i)
        root(dice.Roll(0.10f, 0.30f), dice.Roll(-0.26f, 0.26f), 0.009f, shade);
    const float lean = dice.Roll(-0.05f, 0.05f);
    brush.Limb(0, -0.02f, 0, 0.22f, 0.022f, 0.030f, bark);
    brush.Limb(0, 0.22f, lean, 0.52f, 0.030f, 0.020f, bark);
    for (int i = 0; i < 8; ++i)
        root(0.10f + 0.022f * i, (i % 2 ? 1 : -1) * dice.Roll(0.07f, 0.13f + 0.022f * i), 0.014f, bark);
    // The heads are gathered first and painted after all boughs, since they have to be sorted by
    // height.
    std::vector<std::pair<float, float>> crowns;
    for (int i = 0; i < 13; ++i) {
        const float x = -0.48f + i * 0.08f, y = 0.74f - 0.62f * x * x + dice.Roll(-0.07f, 0.09f);
        // Each bough leaves the trunk at its own height and bends up.
        if (i % 2 == 0) {
            const float from = 0.50f - 0.22f * std::fabs(x) + dice.Roll(-0.03f, 0.03f), bend = from + 0.05f;
            brush.Limb(lean * from * 2, from, x * 0.5f, bend, 0.013f, 0.009f, bark);
            brush.Limb(x * 0.5f, bend, x * 0.9f, y - 0.03f, 0.009f, 0.004f, bark);
        }
        crowns.push_back({x * 0.95f, y});
    }
    // The heads of leaves in front hang lowest.
    std::sort(crowns.begin(), crowns.end(), [](const auto& a, const auto& b) { return a.second > b.second; });
    for (const auto& [x, y] : crowns)
        brush.Tuft(x, y, 0.125f, 0, 0.70f, 0.4f, Rgb(0x1f5a34), Rgb(0x7ab850),
                   static_cast<int>(std::clamp(order.height * 0.4f, 16.0f, 190.0f)), 0.0135f);
    return std::move(brush.sprite);
}

// A giant: a red trunk as wide as a house under a narrow crown.
Sprite Redwood(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.2f, order.seed);
    Dice& dice = brush.dice;
    // Half the trunk at a height: wide at the roots, then slowly thinner.
    const auto half = [](float y) { return 0.041f - 0.036f * y + 0.020f * std::exp(-y * 34); };
    for (int root = -3; root <= 3; ++root)
        brush.Limb(root * 0.011f, 0.06f, root * 0.0185f, 0.004f, 0.015f, 0.009f, Rgb(0x7a4028));
    // Half the trunk shrinks from 0.061 at the ground to 0.038 at height 0.1, where the flare of
    // the roots has nearly gone. Each piece begins as wide as the one below it ended, so no steps
    // show.
    for (float y = 0.03f; y < 0.94f; y += 0.03f)
        brush.Limb(0, y, 0, y + 0.03f, half(y), half(y + 0.03f), Rgb(0x8a4a30));
    // These rolls are taken in winter alone, so the same seed gives other furrows and twigs then.
    if (order.season == "winter")
        for (int i = 0; i < 26; ++i)
            brush.Dab(dice.Roll(-0.07f, 0.07f), dice.Roll(-0.004f, 0.004f), 0.014f, 0.006f, 0,
                      brush.Lit(Rgb(0xf4f8ff), 0, 0.9f));
    // Furrows run up the bark, in the shade on one side and red in the sun on the other.
    const std::uint32_t furrows[] = {0x4e2618, 0x6a3420, 0xa05c38, 0xc07c50};
    for (int i = 0; i < 240; ++i) {
        // Side is a share of the half width and not a distance, so a furrow leans in with the
        // taper and never leaves the trunk.
        const float side = dice.Roll(-0.93f, 0.93f), y = dice.Roll(0.01f, 0.6f), top = y + dice.Roll(0.03f, 0.11f);
        brush.Limb(side * half(y), y, side * half(top), top, 0.0013f, 0.0009f, Rgb(furrows[dice.Pick(4)]));
    }
    // Who stands close sees finer twigs.
    const float fine = std::clamp(500 / order.height, 0.36f, 1.0f);
    // Smaller twigs need more dabs to cover the same crown: a height of 1000 gives a fine of 0.5
    // and 1500 / 0.25 = 6000 dabs, each with a quarter of the area.
    const int dabs = static_cast<int>(std::clamp(order.height * 2.4f, 160.0f, 1500.0f) / (fine * fine));
    for (int i = 0; i < dabs; ++i) {
        // The crown keeps its full reach up to about t = 0.38 and then closes to a tip, while the
        // sine of y cuts it into tiers about 0.05 apart.
        const float t = std::pow(dice.Roll(), 0.8f), y = 0.42f + 0.57f * t,
                    reach = 0.15f * std::sin(std::min(1.0f, (1.05f - t) * 1.5f) * 1.57f) *
                            (0.6f + 0.4f * std::fabs(std::sin(y * 60)));
        const float side = dice.Roll(-1, 1);
        brush.Dab(side * reach, y - std::fabs(side) * 0.02f, 0.018f * fine, 0.006f * fine, side > 0 ? -0.4f : 0.4f,
                  brush.Lit(order.season == "winter" && dice.Roll() < 0.3f
                                ? Rgb(0xf4f8ff)
                                : Mix(Rgb(0x1f4a2c), Rgb(0x6a9a48), dice.Roll(0, 0.9f)),
                            side, 0.3f));
    }
    return std::move(brush.sprite);
}

// A low round bush with its flowers or fruit in dabs.
Sprite Cushion(const PlantOrder& order, Pixel dark, Pixel bright, Pixel bloom, float share)
{
    Brush brush(order.light, order.height, 0.8f, order.seed);
    Dice& dice = brush.dice;
    const int dabs = static_cast<int>(std::clamp(order.height * 6, 60.0f, 700.0f));
    for (int i = 0; i < dabs; ++i) {
        // The square root spreads the dabs evenly over the half disc; without it they would crowd
        // in the middle. A roll of 0.25 gives half the radius, within which a quarter of the area
        // lies.
        const float t = static_cast<float>(i) / dabs, turn = dice.Roll(0, 3.1416f), away = std::sqrt(dice.Roll());
        const float x = std::cos(turn) * away * 0.68f, y = 0.05f + std::sin(turn) * away * 0.85f;
        // Flowers grow likelier towards the top: a share of 0.7 gives a chance of 0.25 at y = 0.05
        // and 0.84 at y = 0.9. With a share of 0.95 the chance passes 1 near the top, where every
        // dab is then a flower.
        const Pixel colour =
            dice.Roll() < share * (0.3f + y) ? bloom : Mix(dark, bright, dice.Roll(0, 0.5f) + 0.5f * y);
        brush.Dab(x, y, 0.05f, 0.03f, dice.Roll(0, 3.14f), brush.Lit(colour, x, y) * (0.6f + 0.4f * t));
    }
    return std::move(brush.sprite);
}

// Five boughs leave a short stem just below its top, and each ends in a tuft. Fruit goes on after
// the leaves so that it shows.
Sprite Vine(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.5f, order.seed);
    Dice& dice = brush.dice;
    brush.Limb(0, 0, 0.02f, 0.62f, 0.026f, 0.018f, Rgb(0x6a4c38));
    const bool isAutumn = order.season == "autumn", isWinter = order.season == "winter";
    const Pixel dark = Rgb(isAutumn   ? 0x8a1c24
                           : isWinter ? 0x8a98b0
                                      : 0x3a7028),
                bright = Rgb(isAutumn   ? (order.seed % 3 ? 0xe85030 : 0xf0a838)
                             : isWinter ? 0xffffff
                                        : 0xa4cc50);
    for (int i = 0; i < 5; ++i) {
        const float x = -0.3f + i * 0.15f, y = 0.66f + dice.Roll(-0.06f, 0.1f);
        brush.Limb(0.02f, 0.55f, x, y, 0.014f, 0.008f, Rgb(0x6a4c38));
        // In winter only snow lies on the bare wood.
        brush.Tuft(x, y, isWinter ? 0.09f : 0.19f, 0, 0.6f, 0.4f, dark, bright,
                   static_cast<int>(std::clamp(order.height * 0.5f, 10.0f, 60.0f)), 0.045f);
    }
    for (int i = 0; i < 16 && !isWinter; ++i)
        brush.Dab(dice.Roll(-0.3f, 0.3f), dice.Roll(0.4f, 0.62f), 0.026f, 0.026f, 0,
                  brush.Lit(Rgb(0x5a2a78), 0.3f, 0.4f));
    return std::move(brush.sprite);
}

Sprite Fern(const PlantOrder& order)
{
    Brush brush(order.light, order.height, 0.9f, order.seed);
    Dice& dice = brush.dice;
    for (int frond = 0; frond < 11; ++frond) {
        const float side = -1 + frond * 0.2f + dice.Roll(-0.08f, 0.08f);
        const Pixel green = Mix(Rgb(0x2c6a30), Rgb(0x98cc58), dice.Roll());
        for (float t = 0.06f; t < 1; t += 0.05f) {
            // Outer fronds bend more: with side 1 the height peaks at 0.60 near t = 0.81 and then
            // sinks towards 0.57, whereas a middle frond climbs on towards 0.94.
            const float x = side * 0.75f * t, y = 1.5f * t * (1 - 0.62f * t * (0.6f + 0.4f * std::fabs(side)));
            for (const float leaf : {-1.0f, 1.0f})
                brush.Dab(x + leaf * 0.03f, y, 0.11f * (1.1f - t), 0.016f, 0.5f * leaf + 1.57f - side,
                          brush.Lit(green, side, 0.5f), 0.95f);
        }
    }
    return std::move(brush.sprite);
}
}

const PlantKinds& Wildwood()
{
    // Built at the first call and kept until the program ends, so the reference stays valid. The
    // lambdas fix the colours for Cushion and so give it the same form as the other painters.
    static const PlantKinds kinds = {
        {"cactus", {6, Cactus}},
        {"acacia", {9, Acacia}},
        {"mangrove", {9, Mangrove}},
        {"redwood", {62, Redwood}},
        {"vine", {1.7f, Vine}},
        {"fern", {1.1f, Fern}},
        {"heather",
         {0.6f,
          [](const PlantOrder& o) {
              return Cushion(o, Rgb(0x4a4a30), Rgb(0x8a8a4c), o.seed % 3 ? Rgb(0xc05ac0) : Rgb(0xe890d0), 0.95f);
          }}},
        {"tea",
         {0.9f, [](const PlantOrder& o) { return Cushion(o, Rgb(0x1f5a2c), Rgb(0x9ad048), Rgb(0xc8f070), 0.2f); }}},
        {"desertrose",
         {1.3f, [](const PlantOrder& o) { return Cushion(o, Rgb(0x6a5a3c), Rgb(0x7a9a58), Rgb(0xff5a8a), 0.7f); }}},
    };
    return kinds;
}
