/*
 * Models a canoe, a rowboat, a gondola and a flying carpet, with the people who ride in three of
 * them, and lists them by name for Boats to hand out. The three boats share one hull builder,
 * which sets bow and stern by length, width and height. Riders are placed from a seat point, and a
 * hat must get the same seat as its rider or it will not meet the head. Dice choose the paint, the
 * cloth and the wave of the carpet.
 */
#include "tools/photos/BodyParts.h"

namespace {
using Joints = std::vector<Clay::Joint>;
using Skin = Clay::Skin;

// Planks that run along a hull.
Skin Planks(std::uint32_t colour, float wide)
{
    return [colour = Rgb(colour), wide](Point3 at, float along) {
        // Falls to 0 at each multiple of wide, where two planks meet, so with 0.17 the seams lie
        // at heights 0, 0.17, 0.34 and so on. There the colour drops to 0.55 of itself.
        const float seam = std::fabs(std::sin(at.y * 3.1416f / wide));
        return colour * (0.55f + 0.45f * Smooth(0, 0.3f, seam)) * (1 + 0.14f * Noise(along * 3, at.y * 17));
    };
}

// Both sides of an open boat, so far to its ends, with a pale rim.
void Hull(Clay& clay, float half, float wide, float low, float high, std::uint32_t colour)
{
    const Skin planks = Planks(colour, 0.17f), rim = Plain(0xf4e0b8);
    // One line of the hull from end to end. The fourth power keeps it low amidships and lifts it
    // late, and 1 - t * t brings the width to 0 at both ends, where the two sides meet. Lower
    // lines are narrower, as up is negative there. For the canoe, t 0.66 with up 0 gives x 2.11,
    // height 0.47 and 0.2 to the side.
    const auto edge = [&](float side, float up, float reach) {
        Joints joints;
        for (const float t : {-1.0f, -0.66f, -0.33f, 0.0f, 0.33f, 0.66f, 1.0f})
            joints.push_back(
                {{t * half * reach, Mix(low, high, t * t * t * t) + up, side * wide * (1 - t * t) * (0.7f + 0.5f * up)},
                 0.1f});
        return joints;
    };
    for (const float side : {-1.0f, 1.0f}) {
        // Four lines, one below the other, each shorter than the one above: the lowest reaches
        // 0.875 of the length, which slants bow and stern.
        for (const float down : {0.0f, 0.13f, 0.26f, 0.39f})
            clay.Limb(edge(side, -down, 1 - 0.32f * down), planks);
        Joints top = edge(side, 0.08f, 1.01f);
        for (Clay::Joint& joint : top)
            joint.thick = 0.055f;
        clay.Limb(top, rim, Clay::Hard);
    }
}

// People are a little larger than life, or nobody would notice them.
Clay::Joint Part(Point3 seat, Point3 at, float thick)
{
    // Scales both the place and the thickness, measured from the seat, so a grown rider keeps its
    // shape and stays seated.
    constexpr float tall = 1.25f;
    return {seat + at * tall, thick * tall};
}

// Somebody who sits there in a robe.
void Rider(Clay& clay, Point3 seat, std::uint32_t robe, std::uint32_t face)
{
    const Skin cloth = [robe = Rgb(robe)](Point3 at, float) {
        return robe * (0.86f + 0.14f * std::sin(at.x * 17 + 3 * Noise(at.x * 2, at.y * 2)));
    };
    clay.Limb(
        {Part(seat, {0, 0.06f, 0}, 0.31f), Part(seat, {-0.02f, 0.5f, 0}, 0.24f), Part(seat, {0, 0.86f, 0}, 0.15f)},
        cloth);
    clay.Limb({Part(seat, {0, 0.1f, 0.1f}, 0.17f), Part(seat, {0.44f, 0.02f, 0.14f}, 0.14f)}, cloth);
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({Part(seat, {0.02f, 0.8f, 0.2f * side}, 0.085f), Part(seat, {0.22f, 0.5f, 0.27f * side}, 0.08f),
                   Part(seat, {0.52f, 0.58f, 0.2f * side}, 0.07f)},
                  cloth, Clay::Hard);
    clay.Limb({Part(seat, {0.02f, 1.12f, 0}, 0.17f), Part(seat, {0.05f, 1.07f, 0}, 0.16f)}, Plain(face), Clay::Hard);
    clay.Limb({Part(seat, {0.18f, 1.1f, 0}, 0.03f), Part(seat, {0.21f, 1.08f, 0}, 0.025f)}, Plain(face), Clay::Hard);
    clay.Limb({Part(seat, {0.12f, 1.14f, 0.125f}, 0.022f), Part(seat, {0.12f, 1.15f, 0.125f}, 0.022f)}, Plain(0x1c1214),
              Clay::Hard);
}

// A hat of plaited straw, ring upon ring.
void StrawHat(Clay& clay, Point3 seat)
{
    const Skin straw = [](Point3 p, float along) {
        return Rgb(0xf0cc7c) * (0.78f + 0.22f * std::sin(along * 50 + p.y * 60));
    };
    for (int ring = 0; ring < 6; ++ring) {
        // Dividing by 5.6 instead of 5 keeps the top ring open a little: the rings shrink from
        // 0.44 to about 0.05 and never reach 0.
        const float reach = 0.44f * (1 - ring / 5.6f);
        Joints round;
        for (int i = 0; i <= 8; ++i)
            round.push_back(Part(
                seat, {reach * std::cos(i * 0.7854f), 1.22f + 0.055f * ring, reach * std::sin(i * 0.7854f)}, 0.044f));
        clay.Limb(round, straw);
    }
}

void Turban(Clay& clay, Point3 seat)
{
    for (const float up : {1.25f, 1.32f, 1.39f}) {
        // Each roll is thinner than the one below: 0.15, 0.1325 and 0.115.
        const float size = 0.15f - 0.25f * (up - 1.25f);
        clay.Limb({Part(seat, {-0.04f, up, 0}, size), Part(seat, {0.09f, up - 0.02f, 0}, size)}, Plain(0xfffaf0),
                  Clay::Hard);
    }
    clay.Limb({Part(seat, {0.19f, 1.27f, 0.04f}, 0.04f), Part(seat, {0.19f, 1.29f, 0.04f}, 0.04f)}, Plain(0xff3a5a),
              Clay::Hard);
}

void Canoe(Clay& clay, Dice& dice, const Gait&)
{
    const std::uint32_t paints[] = {0xe8a03c, 0x3aa89a, 0xe0563c, 0x9a6238};
    Hull(clay, 3.2f, 0.5f, 0.34f, 1.02f, paints[dice.Pick(4)]);
    const Point3 seat{-0.2f, 0.42f, 0};
    Rider(clay, seat, 0xe8432c, 0xd09a70);
    StrawHat(clay, seat);
    // The paddle is placed from the seat but does not go through Part. A change of tall there
    // moves the hands and leaves the paddle where it is. Its lower end comes to -0.13, below the
    // boat.
    clay.Limb({{seat + Point3{0.36f, 1.35f, 0.36f}, 0.036f}, {seat + Point3{1.14f, -0.55f, 0.75f}, 0.036f}},
              Plain(0xb88a54), Clay::Hard);
}

void Rowboat(Clay& clay, Dice& dice, const Gait&)
{
    const std::uint32_t paints[] = {0xd8563c, 0x3a80b8, 0x9a6238, 0x4aa07c};
    Hull(clay, 2.7f, 0.62f, 0.46f, 0.86f, paints[dice.Pick(4)]);
    for (const float x : {-1.1f, 0.1f, 1.2f})
        clay.Limb({{{x, 0.42f, -0.42f}, 0.07f}, {{x, 0.42f, 0.42f}, 0.07f}}, Plain(0xe0bc88), Clay::Hard);
    clay.Limb({{{0.5f, 0.62f, 0.62f}, 0.03f},
               {{-1.5f, 0.52f, 0.8f}, 0.03f},
               {{-2.0f, 0.5f, 0.82f}, 0.075f},
               {{-2.3f, 0.49f, 0.84f}, 0.07f}},
              Plain(0xf0d8a8), Clay::Hard);
}

// Who stands at the stern, in stripes and a hat with a ribbon.
void Gondolier(Clay& clay, Point3 feet)
{
    const Skin shirt = [](Point3 at, float) { return std::sin(at.y * 48) > 0.1f ? Rgb(0xfffaf2) : Rgb(0xd8303c); };
    const auto part = [&](float x, float y, float z, float thick) {
        return Clay::Joint{feet + Point3{x, y, z}, thick};
    };
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb({part(0.12f * side, 0, 0.1f * side, 0.1f), part(0.02f, 0.8f, 0.09f * side, 0.14f)}, Plain(0x2a2838));
        // Both hands come to the +z side, one 0.24 above the other, where the oar passes.
        clay.Limb({part(0, 1.42f, 0.2f * side, 0.09f), part(0.22f, 1.16f, 0.26f, 0.075f),
                   part(0.44f, 1.28f + 0.12f * side, 0.3f, 0.07f)},
                  shirt, Clay::Hard);
    }
    clay.Limb({part(0.02f, 0.86f, 0, 0.19f), part(0, 1.4f, 0, 0.2f)}, shirt);
    clay.Limb({part(0.03f, 1.78f, 0, 0.17f), part(0.05f, 1.74f, 0, 0.16f)}, Plain(0xdca07c), Clay::Hard);
    Joints brim;
    for (int i = 0; i <= 8; ++i)
        brim.push_back(part(0.03f + 0.22f * std::cos(i * 0.7854f), 1.9f, 0.22f * std::sin(i * 0.7854f), 0.06f));
    clay.Limb(brim, Plain(0xf4d890), Clay::Hard);
    // The skin is asked about points in the scene, so the edge of the red band is counted from the
    // feet. For feet at 0.6 it lies at 2.6, with straw above it.
    clay.Limb(
        {part(0.02f, 1.93f, 0, 0.17f), part(0.02f, 1.97f, 0, 0.16f)},
        [feet](Point3 at, float) { return Rgb(at.y < feet.y + 2 ? 0xd8303c : 0xf4d890); }, Clay::Hard);
    clay.Limb({part(0.62f, 1.75f, 0.34f, 0.035f), part(-1.3f, -0.9f, 0.9f, 0.035f), part(-1.65f, -1.35f, 1, 0.075f)},
              Plain(0xb88a58), Clay::Hard);
}

void Gondola(Clay& clay, Dice&, const Gait&)
{
    Hull(clay, 5.3f, 0.62f, 0.44f, 1.75f, 0x2c2838);
    // The iron at its bow, with a tooth for each part of the town.
    clay.Limb({{{5.2f, 1.7f, 0}, 0.09f}, {{5.5f, 2.3f, 0}, 0.08f}, {{5.25f, 2.75f, 0}, 0.1f}}, Plain(0xe8e4f0),
              Clay::Hard);
    for (int i = 0; i < 5; ++i)
        clay.Limb({{{5.42f, 1.92f + i * 0.13f, 0}, 0.035f}, {{5.66f, 1.94f + i * 0.13f, 0}, 0.03f}}, Plain(0xe8e4f0),
                  Clay::Hard);
    const Skin velvet = Plain(0xc02c40);
    clay.Limb({{{-1.3f, 0.62f, 0}, 0.24f}, {{0.9f, 0.62f, 0}, 0.24f}}, velvet);
    clay.Limb({{{-1.4f, 0.7f, 0}, 0.2f}, {{-1.55f, 1.15f, 0}, 0.16f}}, velvet);
    clay.Limb({{{-1.62f, 1.32f, -0.2f}, 0.05f}, {{-1.62f, 1.32f, 0.2f}, 0.05f}}, Plain(0xffd060), Clay::Hard);
    // He stands towards -x, the end away from the iron.
    Gondolier(clay, {-3.5f, 0.6f, 0});
}

// It waves from end to end, and whoever rides it sits as on a sofa.
void Carpet(Clay& clay, Dice& dice, const Gait&)
{
    const std::uint32_t cloths[][2] = {{0xc82c4a, 0x2a2a6a}, {0x6a34aa, 0xe0508a}, {0x1c78a8, 0xd8443c}};
    const auto& cloth = cloths[dice.Pick(3)];
    const float wave = dice.Roll(0, 6);
    // A wave along x, with the -z edge tilted up so that the pattern can be seen from the front.
    // Weave, fringe and rider all ask here for their height, which keeps them together.
    const auto height = [wave](float x, float z) { return 0.22f * std::sin(x * 1.5f + wave) - 0.34f * z; };
    const Skin woven = [ground = Rgb(cloth[0]), inner = Rgb(cloth[1])](Point3 at, float) {
        // Above 0 in the border and below it in the field. Across the carpet the gold band runs
        // from about 0.73 to 0.82 either side of the middle, with the ground colour outside it.
        const float side = std::max(std::fabs(at.x) - 2.5f, std::fabs(at.z) * 1.3f - 0.95f);
        if (side > 0.12f)
            return ground;
        if (side > 0)
            return Rgb(0xffd060);
        const float star = std::fabs(std::sin(at.x * 2.5f)) + std::fabs(std::cos(at.z * 2.2f));
        // star peaks at 2, so this gives cream spots, each in a ring of the ground colour. At z 0
        // and x 0.63 both terms are near 1 and the spot is cream.
        return star > 1.72f ? Rgb(0xffe8b0) : star > 1.45f ? ground : inner;
    };
    for (int row = -4; row <= 4; ++row) {
        const float z = row * 0.23f;
        Joints joints;
        // Eleven joints from -2.9 to 2.9. The limit of 3 leaves room for rounding, so the last one
        // is not lost.
        for (float x = -2.9f; x < 3; x += 0.58f)
            joints.push_back({{x, height(x, z), z}, 0.11f});
        clay.Limb(joints, woven);
        for (const float end : {-2.95f, 2.95f})
            clay.Limb({{{end, height(end, z), z}, 0.022f}, {{end * 1.09f, height(end, z) - 0.06f, z}, 0.016f}},
                      Plain(0xffe8b0), Clay::Hard);
    }
    const Point3 seat{-0.1f, height(-0.1f, 0) + 0.26f, 0};
    Rider(clay, seat, 0xf6ecdc, 0xb8805a);
    Turban(clay, seat);
}
}

const FigureKinds& Boats()
{
    static const FigureKinds kinds = {{"canoe", {6.6f, 0.07f, Canoe, 0.3f}},
                                      {"rowboat", {5.6f, 0.07f, Rowboat, 0.25f}},
                                      {"gondola", {11.4f, 0.08f, Gondola, 0.6f}},
                                      {"carpet", {6.4f, 0.06f, Carpet, 0.8f}}};
    return kinds;
}
