/*
 * Models corals and fish as chains of round limbs in clay, each covered by a skin, a function that
 * gives the colour at a point. Coral and Fish first pick their looks with the dice, then build the
 * skins and pass them on with the limbs; Reef() lists both under their names. Shape and colour
 * come from the same dice, so adding or moving a roll changes whatever is rolled after it.
 */
#include "tools/photos/Figures.h"

namespace {
// Coral picks from these with a fixed 6, which has to match their count.
constexpr std::uint32_t Bright[] = {0xff6a7a, 0xff9a4a, 0xe868c0, 0xffd05a, 0xa87aff, 0x4ad8b8};

// Polyps all over, palest where the coral grows.
Clay::Skin Polyps(std::uint32_t colour, float high)
{
    // Both values are captured as copies, since the skin is used after this function has returned.
    // The height is a divisor, so it must not be 0.
    return [colour = Rgb(colour), high](Point3 at, float) {
        // Paleness depends on the share of the full height: with 2.5 it sets in at 1.375. Even at
        // its strongest a quarter of the coral's own colour is left.
        const float dots = Cracks(at.x * 11, at.y * 11 + at.z * 5), tip = Smooth(0.55f, 1.05f, at.y / high);
        return Mix(colour * (0.72f + 0.5f * Smooth(0.05f, 0.3f, dots)), Rgb(0xfff6ec), 0.75f * tip);
    };
}

// One branch and those that fork from it.
void Branch(Clay& clay, Dice& dice, Point3 from, Point3 way, float thick, int forks, const Clay::Skin& skin)
{
    const Point3 middle = from + way * 0.5f + Point3{dice.Roll(-0.1f, 0.1f), 0.05f, 0}, end = from + way;
    clay.Limb({{from, thick}, {middle, thick * 0.9f}, {end, thick * 0.72f}}, skin);
    // Each fork gets one fork fewer, which ends the recursion. Starting with 3 makes 1 + 3 + 6 + 6
    // = 16 limbs.
    for (int i = 0; i < forks; ++i) {
        // The forks spread evenly about the parent's direction: three of them turn by -0.95, 0 and
        // 0.95 before the dice shift each by up to 0.25.
        const float turn = (i - (forks - 1) * 0.5f) * 0.95f + dice.Roll(-0.25f, 0.25f), cosine = std::cos(turn),
                    sine = std::sin(turn);
        // The direction is turned in the plane of x and y, lifted a little and shortened to 0.72,
        // while depth is rolled anew. A fork starts at 0.74 of the thickness where its parent
        // ended at 0.72, so the joint shows no step.
        Branch(clay, dice, end,
               Point3{way.x * cosine + way.y * sine, way.y * cosine - way.x * sine + 0.1f, dice.Roll(-0.25f, 0.25f)} *
                   0.72f,
               thick * 0.74f, forks - 1, skin);
    }
}

void Coral(Clay& clay, Dice& dice, const Gait&)
{
    const std::uint32_t colour = Bright[dice.Pick(6)];
    switch (dice.Pick(4)) {
    case 0: {
        // A dome with furrows like a brain.
        const float turn = dice.Roll(0, 6);
        // The noise bends what would be straight stripes across x, and the rolled turn shifts it,
        // so that domes differ in their furrows.
        const Clay::Skin furrows = [colour = Rgb(colour), turn](Point3 at, float) {
            const float bend = std::sin(at.x * 9 + 2.6f * Noise(at.x * 2.3f + turn, at.y * 2.3f + at.z) * 3);
            return colour * (0.55f + 0.6f * Smooth(-0.5f, 0.5f, bend));
        };
        for (const float x : {-0.45f, 0.35f})
            clay.Limb({{{x, 0.1f, 0}, 0.85f}, {{x + 0.15f, 0.25f, 0}, 0.8f}}, furrows);
        return;
    }
    case 1:
        // A family of tubes.
        for (int i = 0; i < 7; ++i) {
            // Tubes further out are shorter, by up to 0.45. The lowest top is 0.35, so Polyps
            // never divides by 0 here.
            const float x = dice.Roll(-0.9f, 0.9f), top = dice.Roll(0.8f, 2.3f) - 0.5f * std::fabs(x),
                        z = dice.Roll(-0.4f, 0.4f);
            clay.Limb({{{x * 0.6f, 0, z}, 0.17f}, {{x * 0.85f, top * 0.5f, z}, 0.19f}, {{x, top, z}, 0.24f}},
                      Polyps(colour, top));
            // The dark mouth reaches to top + 0.32, past the tube's round end at top + 0.24, or it
            // would be buried inside.
            clay.Limb(
                {{{x, top + 0.16f, z}, 0.13f}, {{x, top + 0.19f, z}, 0.13f}},
                [](Point3, float) { return Rgb(0x3a1c30); }, Clay::Hard);
        }
        return;
    // Picks 2 and 3 both end up here.
    default:
        for (const float side : {-0.5f, 0.5f})
            Branch(clay, dice, {0.5f * side, 0, 0},
                   {0.7f * side + dice.Roll(-0.15f, 0.15f), 0.85f, dice.Roll(-0.2f, 0.2f)}, 0.17f, 3,
                   Polyps(colour, 2.5f));
    }
}

void Fish(Clay& clay, Dice& dice, const Gait&)
{
    const struct
    {
        std::uint32_t body, band, fin;
    } looks[] = {{0xff8a2a, 0xffffff, 0xffb44a}, {0x2a8aff, 0xffe04a, 0xffd83a}, {0xffdc3a, 0x2a3a6a, 0xfff0a0},
                 {0xff6aa8, 0xffe8f0, 0xff9ac8}, {0x5ad0e8, 0x2a5ac8, 0xa0f0ff}, {0x9a6aff, 0xffc83a, 0xc8a0ff}};
    const auto& look = looks[dice.Pick(6)];
    // look refers into a local array, but the capture copies the entry itself, so the skin doesn't
    // depend on that array.
    const Clay::Skin scales = [look](Point3 at, float) {
        // Both are distances from a stripe's edge, negative inside, and the smaller one decides.
        // At x = 0.08 the first is -0.05, which gives the band's colour; at x = 0.2 they are 0.07
        // and 0.405, which gives the body's.
        const float band = std::fabs(at.x - 0.08f) - 0.05f, tail = std::fabs(at.x + 0.24f) - 0.035f;
        const Pixel body = Mix(Rgb(0xfff8e8), Rgb(look.body), Smooth(-0.2f, 0.02f, at.y));
        return Mix(Rgb(look.band), body, Smooth(-0.008f, 0.008f, std::min(band, tail)));
    };
    const Clay::Skin fin = [look](Point3 at, float along) {
        return Rgb(look.fin) * (0.82f + 0.18f * std::sin((at.y * 2 + at.x) * 70 + along));
    };
    clay.Limb({{{0.47f, -0.01f, 0}, 0.05f},
               {{0.28f, 0.01f, 0}, 0.165f},
               {{0.05f, 0.01f, 0}, 0.225f},
               {{-0.2f, 0, 0}, 0.13f},
               {{-0.38f, 0, 0}, 0.05f}},
              scales, {.flat = 0.55f});
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{-0.36f, 0, 0}, 0.035f}, {{-0.5f, 0.1f * side, 0}, 0.06f}, {{-0.63f, 0.2f * side, 0}, 0.022f}}, fin,
                  {.flat = 0.3f});
    clay.Limb({{{0.16f, 0.2f, 0}, 0.04f}, {{-0.02f, 0.27f, 0}, 0.06f}, {{-0.2f, 0.19f, 0}, 0.02f}}, fin,
              {.flat = 0.3f});
    // This fin and the eye exist only at positive z, so the fish has one side made to be looked
    // at.
    clay.Limb({{{0.1f, -0.06f, 0.12f}, 0.035f}, {{-0.02f, -0.13f, 0.17f}, 0.05f}, {{-0.1f, -0.17f, 0.18f}, 0.015f}},
              fin, {.flat = 0.4f, .isHard = true});
    clay.Limb(
        {{{0.33f, 0.05f, 0.075f}, 0.042f}, {{0.335f, 0.05f, 0.075f}, 0.042f}},
        [](Point3 at, float) {
            const float x = at.x - 0.34f, y = at.y - 0.055f, away = x * x + y * y;
            // The pupil has a radius of about 0.026 within an eye of 0.042, and a corner of it
            // towards the nose and upwards is white as a glint.
            return away < 0.0007f ? (x > 0.002f && y > 0.004f ? Rgb(0xffffff) : Rgb(0x101018)) : Rgb(0xfffdf4);
        },
        Clay::Hard);
}
}

const FigureKinds& Reef()
{
    static const FigureKinds kinds = {{"coral", {4, 0.14f, Coral}}, {"fish", {1.2f, 0.05f, Fish, 0.4f}}};
    return kinds;
}
