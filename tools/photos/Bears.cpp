/*
 * Models a panda, two ice bears on a floe and two yellow ducks out of soft limbs and balls, and
 * lists them by name for Bears to hand out. Each modeller adds its parts to the Clay it is given,
 * together with a skin: a function that gives the colour for a point in space and a place along
 * the limb. The sitting bears share one body, which is moved, scaled and coloured through its
 * arguments. They face +z, with y up, and mirrored parts come from loops over side.
 */
#include "tools/photos/BodyParts.h"

namespace {
using Skin = Clay::Skin;

// What sets one bear apart from another. The limbs' colour also serves the ears and, where
// hasPatches is set, the patches round the eyes.
struct BearLook
{
    std::uint32_t fur, limbs, pads;
    bool hasPatches;
};

constexpr BearLook Bamboo{0xfffdf8, 0x2a2c36, 0x8a7a80, true}, Ice{0xfffcf6, 0xfff8ee, 0x9a9aac, false};

Skin Fur(std::uint32_t colour)
{
    return [colour = Rgb(colour)](Point3 at, float along) {
        return colour * (1 + 0.08f * Noise(at.x * 26, at.y * 15 + along * 5));
    };
}

// A bear that sits and looks at us.
void Bear(Clay& clay, Point3 seat, float size, const BearLook& look)
{
    // Turns the measures of a bear of size 1 into the scene. Thickness is scaled too, or a small
    // bear would come out bloated: at size 0.86 the head's 0.40 becomes 0.344.
    const auto part = [&](float x, float y, float z, float thick) {
        return Clay::Joint{seat + Point3{x, y, z} * size, thick * size};
    };
    const Skin fur = Fur(look.fur), limbs = Fur(look.limbs), dark = Plain(0x16141c);
    // It is asked about points in the scene, so it first undoes seat and size; the patches then
    // fit a bear of any size.
    const Skin face = [=](Point3 at, float along) {
        // Pandas look a little sad, which is why everybody loves them.
        const Point3 p = (at - seat) * (1 / size);
        // How far a point lies from the middle of an eye patch, mirrored by fabs. The share of up
        // in lean slants the patch, so that it runs outwards as it goes down. Level with the
        // middle, 0.09 to the side gives a patch value of 0.73, still dark, while 0.12 gives 1.3,
        // which is past 1.1 and all fur.
        const float side = std::fabs(p.x) - 0.185f, up = p.y - 1.43f, lean = side + up * 0.45f;
        const float patch = lean * lean * 90 + up * up * 42;
        // The test on p.z keeps the patches off the back of the head. A bear without patches
        // passes 1 and gets plain fur.
        return Mix(Rgb(look.limbs), fur(at, along), look.hasPatches && p.z > 0 ? Smooth(0.8f, 1.1f, patch) : 1);
    };
    clay.Limb({part(0, 0.44f, 0, 0.54f), part(0, 0.72f, 0, 0.49f), part(0, 0.94f, 0, 0.30f)}, fur);
    clay.Limb({part(-0.13f, 1.41f, 0.1f, 0.40f), part(0.13f, 1.41f, 0.1f, 0.40f)}, face);
    clay.Limb({part(-0.05f, 1.245f, 0.42f, 0.135f), part(0.05f, 1.245f, 0.42f, 0.135f)}, fur);
    clay.Limb({part(-0.03f, 1.315f, 0.545f, 0.045f), part(0.03f, 1.315f, 0.545f, 0.045f)}, dark, Clay::Hard);
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb({part(side * 0.37f, 1.77f, 0.02f, 0.14f), part(side * 0.39f, 1.79f, 0.02f, 0.14f)}, limbs);
        Ball(clay, seat + Point3{side * 0.17f, 1.46f, 0.478f} * size, 0.064f * size, dark);
        // The glints are shifted to the right on both eyes, not mirrored, as if one lamp lit them.
        // They stand farther out than the eyes, or the black would swallow them.
        Ball(clay, seat + Point3{side * 0.17f + 0.018f, 1.486f, 0.53f} * size, 0.021f * size,
             [](Point3, float) { return Rgb(0xffffff) * 1.5f; });
        clay.Limb({part(0, 1.225f, 0.555f, 0.011f), part(side * 0.045f, 1.19f, 0.55f, 0.011f),
                   part(side * 0.09f, 1.205f, 0.535f, 0.01f)},
                  dark, Clay::Hard);
        clay.Limb({part(side * 0.36f, 1.02f, 0.08f, 0.17f), part(side * 0.56f, 0.72f, 0.3f, 0.155f),
                   part(side * 0.34f, 0.58f, 0.52f, 0.135f)},
                  limbs);
        clay.Limb({part(side * 0.3f, 0.22f, 0.3f, 0.23f), part(side * 0.5f, 0.22f, 0.68f, 0.2f)}, limbs);
        // The soles of its feet.
        Ball(clay, seat + Point3{side * 0.52f, 0.2f, 0.83f} * size, 0.085f * size, Plain(look.pads));
        for (int toe = -1; toe <= 1; ++toe)
            Ball(clay, seat + Point3{side * 0.52f + toe * 0.085f, 0.325f - 0.02f * std::abs(toe), 0.8f} * size,
                 0.035f * size, Plain(look.pads));
    }
}

void Panda(Clay& clay, Dice&, const Gait&)
{
    Bear(clay, {0, 0, 0}, 1, Bamboo);
    // Supper, held in both paws.
    const Skin cane = [](Point3, float along) {
        // How much of a 0.34 stretch has passed, from 0 to 1; both ends of it are dark. At 0.35
        // this is about 0.03, close to a knot, and at 0.51 it is 0.5, in the pale middle.
        const float knot = along / 0.34f - std::floor(along / 0.34f);
        return Mix(Rgb(0x3f7a2c), Rgb(0x94cc4c), Smooth(0, 0.12f, std::min(knot, 1 - knot)));
    };
    clay.Limb({{{-0.62f, 0.38f, 0.68f}, 0.04f}, {{0.78f, 0.88f, 0.68f}, 0.036f}}, cane, Clay::Hard);
    for (const auto& [x, y] : {std::pair{1.12f, 1.14f}, {1.22f, 0.86f}, {1.02f, 0.62f}, {0.84f, 1.26f}})
        clay.Limb({{{0.74f, 0.87f, 0.68f}, 0.02f},
                   {{Mix(0.74f, x, 0.5f), Mix(0.87f, y, 0.55f), 0.7f}, 0.055f},
                   {{x, y, 0.7f}, 0.01f}},
                  Plain(0x7ac048), {.flat = 0.4f, .isHard = true});
}

// Somebody has knitted the little one a scarf.
void Scarf(Clay& clay, Point3 neck, float size)
{
    const Skin wool = [](Point3 at, float along) {
        return (std::sin(along * 20) > 0.55f ? Rgb(0xffe8c0) : Rgb(0xe8382e)) * (1 + 0.1f * std::sin(at.y * 90));
    };
    std::vector<Clay::Joint> round;
    // 0.7854 is an eighth of a full turn, so joint 8 falls on joint 0 and closes the ring.
    for (int i = 0; i <= 8; ++i)
        round.push_back({neck + Point3{0.34f * std::cos(i * 0.7854f), 0, 0.1f + 0.34f * std::sin(i * 0.7854f)} * size,
                         0.085f * size});
    clay.Limb(round, wool, Clay::Hard);
    clay.Limb({{neck + Point3{0.14f, -0.04f, 0.44f} * size, 0.08f * size},
               {neck + Point3{0.2f, -0.5f, 0.54f} * size, 0.09f * size}},
              wool, Clay::Hard);
}

// A mother and her cub, who travel on a piece of ice.
void IceBears(Clay& clay, Dice& dice, const Gait&)
{
    const Skin ice = [](Point3 at, float) {
        const Pixel deep =
            Mix(Rgb(0x2a90d0), Rgb(0xa8e4fc), Clamp01(0.6f + at.y * 1.1f + 0.4f * Layers(at.x * 1.3f, at.y * 4, 3)));
        return Mix(deep, Rgb(0xf6fbff), Smooth(0.02f, 0.13f, at.y + 0.06f * Noise(at.x * 3, 1)));
    };
    // A plate with a ragged rim over what the sea has left of its keel.
    for (int row = -3; row <= 3; ++row) {
        // z * z draws the outer rows in, which rounds the floe: in row 3, z is 1.08 and the left
        // end moves in by 0.13. Each row then rolls its left end before its right.
        const float z = row * 0.36f, left = -2.7f + 0.11f * z * z + dice.Roll(0, 0.35f),
                    right = 2.6f - 0.13f * z * z - dice.Roll(0, 0.35f);
        clay.Limb({{{left, 0.06f, z}, 0.17f}, {{right, 0.02f, z}, 0.19f}}, ice, {.rough = 0.05f});
        clay.Limb({{{left * 0.84f, -0.2f, z}, 0.2f}, {{right * 0.8f, -0.24f, z}, 0.2f}}, ice, {.rough = 0.05f});
    }
    Bear(clay, {-0.6f, 0.16f, 0}, 1.45f, Ice);
    Bear(clay, {1.3f, 0.16f, 0.2f}, 0.86f, Ice);
    // The neck lies 1.03 above the seat in the bear's own measure, hence the 0.86. Seat and size
    // repeat those of the small bear, so change them together or the scarf slips off.
    Scarf(clay, {1.3f, 0.16f + 1.03f * 0.86f, 0.2f}, 0.86f);
}

// Larger than any tug, and made for a bath.
void BathDuck(Clay& clay, Dice&, const Gait&)
{
    const Skin yellow = [](Point3 at, float) { return Mix(Rgb(0xf8b418), Rgb(0xffe23a), Smooth(-0.5f, 2.5f, at.y)); };
    clay.Limb({{{-3.2f, 1.9f, 0}, 1.0f}, {{-1.6f, 1.2f, 0}, 1.9f}, {{0.8f, 1.2f, 0}, 2.1f}, {{2, 1.5f, 0}, 1.6f}},
              yellow);
    clay.Limb({{{-3.4f, 2.2f, 0}, 0.8f}, {{-4.3f, 3.5f, 0}, 0.28f}}, yellow);
    clay.Limb({{{1.6f, 3.0f, 0}, 1.3f}, {{1.7f, 5, 0}, 2.0f}}, yellow);
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb({{{0.9f, 1.9f, 1.9f * side}, 0.75f},
                   {{-0.7f, 1.8f, 2.0f * side}, 0.85f},
                   {{-2.5f, 2.5f, 1.7f * side}, 0.3f}},
                  yellow, {.flat = 0.5f, .isHard = true});
        Ball(clay, {2.75f, 5.6f, 1.5f * side}, 0.36f, Plain(0x14101a));
        Ball(clay, {2.88f, 5.78f, 1.78f * side}, 0.13f, Plain(0xffffff));
    }
    const Skin beak = Plain(0xff7a24);
    clay.Limb({{{3.4f, 4.85f, 0}, 0.62f}, {{4.6f, 4.95f, 0}, 0.42f}, {{5.1f, 5.15f, 0}, 0.2f}}, beak, Clay::Hard);
    clay.Limb({{{3.4f, 4.5f, 0}, 0.5f}, {{4.5f, 4.35f, 0}, 0.28f}}, Plain(0xe85a18), Clay::Hard);
}

// One that has just left the nest, its feet in the water.
void Duckling(Clay& clay, Dice&, const Gait&)
{
    const Skin down = [](Point3 at, float) {
        return Mix(Rgb(0xf8c030), Rgb(0xffe868), Smooth(0, 0.7f, at.y + 0.06f * Noise(at.x * 30, at.y * 30)));
    };
    clay.Limb({{{-0.34f, 0.2f, 0}, 0.12f}, {{-0.14f, 0.1f, 0}, 0.23f}, {{0.12f, 0.12f, 0}, 0.24f}}, down);
    clay.Limb({{{-0.36f, 0.24f, 0}, 0.09f}, {{-0.5f, 0.34f, 0}, 0.03f}}, down);
    clay.Limb({{{0.16f, 0.3f, 0}, 0.14f}, {{0.22f, 0.54f, 0}, 0.215f}}, down);
    const Skin orange = Plain(0xff8a2a);
    clay.Limb({{{0.38f, 0.5f, 0}, 0.07f}, {{0.53f, 0.49f, 0}, 0.035f}}, orange, Clay::Hard);
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb({{{0.06f, 0.2f, 0.2f * side}, 0.09f}, {{-0.2f, 0.24f, 0.19f * side}, 0.04f}}, down,
                  {.flat = 0.5f, .isHard = true});
        // The feet hang below 0. The sign of side puts one at -0.22 and the other at -0.10, as if
        // it were paddling.
        clay.Limb({{{-0.12f, -0.08f, 0.1f * side}, 0.035f},
                   {{-0.34f, -0.2f, 0.12f * side}, 0.03f},
                   {{-0.54f, -0.16f + 0.06f * side, 0.12f * side}, 0.075f}},
                  orange, Clay::Hard);
        Ball(clay, {0.33f, 0.6f, 0.15f * side}, 0.035f, Plain(0x14101a));
    }
}
}

const FigureKinds& Bears()
{
    // Built at the first call and shared by later ones, so the reference stays good.
    static const FigureKinds kinds = {
        {"panda", {2, 0.12f, Panda}},
        {"icebears", {6, 0.14f, IceBears, 0.4f}},
        {"bathduck", {10, 0.5f, BathDuck, 0.9f}},
        {"duckling", {1.1f, 0.05f, Duckling, 0.45f}},
    };
    return kinds;
}
