/*
 * Builds six animals from limbs and balls, with the head towards +x, y upwards and the eyes on the
 * +z side. Their skins work out the colour from the point in space, so markings such as a white
 * belly are borders at fixed coordinates and must be moved along with the body. Limbs begin inside
 * the body, so that no gap shows at the joint. Swimmers hands out the builders by name.
 */
#include "tools/photos/BodyParts.h"

namespace {
using Skin = Clay::Skin;
constexpr Clay::Form Fin{.flat = 0.35f};

// Feathers in rows, a little paler at each tip.
Skin Feathers(std::uint32_t dark, std::uint32_t bright, float rows)
{
    // The colours are turned into pixels once, here, and not again for every point.
    return [dark = Rgb(dark), bright = Rgb(bright), rows](Point3 at, float) {
        // Rows slant along 0.8 * x - y. Tip climbs from 0 to 1 across a row and then falls back,
        // which draws the hard edge between feathers. With rows 9, one row is 1/9, about 0.11 m
        // high. Because of floor, tip stays positive below 0 too: -0.3 gives 0.7.
        const float row = (at.x * 0.8f - at.y) * rows, tip = row - std::floor(row);
        return Mix(dark, bright, Clamp01(0.35f + 0.65f * tip + 0.25f * Noise(at.x * rows, at.y * rows)));
    };
}

void Whale(Clay& clay, Dice&, const Gait&)
{
    // Dark above a slanting border, white below. The border lies at y = 0.85 for x = 5 and at
    // -0.25 for x = 0; behind that the square term drops it under the body, so the tail has no
    // white.
    const Skin skin = [](Point3 at, float) {
        const Pixel back =
            Mix(Rgb(0x2c4a72), Rgb(0x5a86b0), Clamp01(0.4f + 0.7f * Layers(at.x * 0.5f, at.y * 0.5f, 3)));
        // Its white throat has long furrows.
        const float edge = at.y + 0.25f - 0.22f * at.x + (at.x < 0 ? at.x * at.x * 0.05f : 0),
                    furrow = std::sin((at.y + 0.06f * at.x) * 19);
        // A furrow comes every 2π / 19, about 0.33 m, and darkens the white by 14% at most.
        const Pixel throat = Rgb(0xf4f8fc) * (0.86f + 0.14f * Smooth(-0.6f, 0.2f, furrow));
        return Mix(throat, back, Smooth(-0.12f, 0.12f, edge));
    };
    const Skin fin = [](Point3 at, float along) {
        // Paleness begins 1.5 m along the limb and is full at 5 m, about the length of a flipper.
        return Mix(Rgb(0x3c608a), Rgb(0xc8dcec), Smooth(1.5f, 5, along + 0.4f * Noise(at.x * 2, at.y * 2)) * 0.7f);
    };
    clay.Limb({{{7.0f, 0.35f, 0}, 0.45f},
               {{5.2f, 0.62f, 0}, 1.35f},
               {{2.4f, 0.9f, 0}, 2.1f},
               {{-1, 1.05f, 0}, 1.95f},
               {{-4, 1.3f, 0}, 1.15f},
               {{-6.4f, 1.6f, 0}, 0.58f},
               {{-7.9f, 1.75f, 0}, 0.34f}},
              skin);
    // The first joint is 1.92 m from the middle of the body, which is 2.1 m thick near there, so
    // the root is hidden.
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{2.3f, -0.3f, 1.5f * side}, 0.55f},
                   {{1.0f, -2.0f, 2.5f * side}, 0.52f},
                   {{-0.9f, -3.7f, 3 * side}, 0.16f}},
                  fin, Fin);
    // The two flukes spread up and down, with little depth, so that both can be seen from the
    // side.
    clay.Limb({{{-7.6f, 1.8f, 0}, 0.4f}, {{-9.1f, 2.8f, 0.3f}, 0.52f}, {{-10.7f, 4.1f, 0.5f}, 0.12f}}, fin, Fin);
    clay.Limb({{{-7.6f, 1.6f, 0}, 0.4f}, {{-9.0f, 0.8f, -0.3f}, 0.5f}, {{-10.5f, -0.6f, -0.5f}, 0.12f}}, fin, Fin);
    clay.Limb({{{-3.2f, 2.2f, 0}, 0.4f}, {{-4.2f, 2.9f, 0}, 0.1f}}, skin, Fin);
    Ball(clay, {4.7f, 0.55f, 1.42f}, 0.17f, Plain(0x101822));
    // The glint stands a little further out than the eye; deeper in, the eye would swallow it.
    Ball(clay, {4.77f, 0.63f, 1.56f}, 0.06f, Plain(0xffffff));
}

void Dolphin(Clay& clay, Dice&, const Gait&)
{
    // White below a wavy line near y = 0, then the light flank, which darkens to the back between
    // 0.05 and 0.3.
    const Skin skin = [](Point3 at, float) {
        return Mix(Rgb(0xf0f6fa), Mix(Rgb(0x8ab8d8), Rgb(0x3c6e98), Smooth(0.05f, 0.3f, at.y)),
                   Smooth(-0.05f, 0.05f, at.y + 0.03f * std::sin(at.x * 4)));
    };
    const Skin fin = Plain(0x3c6e98);
    // The jump from 0.065 to 0.17 within 0.18 m sets the forehead off from the beak.
    clay.Limb({{{1.46f, -0.02f, 0}, 0.035f},
               {{1.12f, 0.03f, 0}, 0.065f},
               {{0.94f, 0.12f, 0}, 0.17f},
               {{0.45f, 0.16f, 0}, 0.255f},
               {{-0.2f, 0.16f, 0}, 0.24f},
               {{-0.85f, 0.1f, 0}, 0.125f},
               {{-1.35f, 0.02f, 0}, 0.05f}},
              skin);
    clay.Limb({{{-0.05f, 0.36f, 0}, 0.1f}, {{-0.34f, 0.56f, 0}, 0.07f}, {{-0.52f, 0.68f, 0}, 0.02f}}, fin, Fin);
    clay.Limb({{{0.42f, 0, 0.16f}, 0.08f}, {{0.24f, -0.22f, 0.24f}, 0.065f}, {{0.02f, -0.38f, 0.26f}, 0.02f}}, fin,
              Fin);
    // As with the whale, one fluke goes up and one down, to show both from the side.
    clay.Limb({{{-1.3f, 0.03f, 0}, 0.055f}, {{-1.55f, 0.15f, 0.05f}, 0.07f}, {{-1.78f, 0.32f, 0.08f}, 0.015f}}, fin,
              Fin);
    clay.Limb({{{-1.3f, 0.01f, 0}, 0.055f}, {{-1.55f, -0.13f, -0.05f}, 0.07f}, {{-1.74f, -0.34f, -0.08f}, 0.015f}}, fin,
              Fin);
    Ball(clay, {0.96f, 0.12f, 0.155f}, 0.03f, Plain(0x101822));
    Ball(clay, {0.97f, 0.135f, 0.178f}, 0.011f, Plain(0xffffff));
}

void Turtle(Clay& clay, Dice&, const Gait&)
{
    const Skin shell = [](Point3 at, float) {
        // Low values are the seams: dark up to 0.05, plate from 0.13 on. The larger factor for y
        // makes the plates longer than they are high.
        const float seam = Cracks(at.x * 3.3f + 3.2f, at.y * 4.4f);
        const Pixel plate = Mix(Rgb(0x8a5a24), Rgb(0xc89a44), Smooth(0.2f, 0.8f, seam));
        return Mix(Rgb(0xfff0c0), Mix(Rgb(0x5a3c1c), plate, Smooth(0.05f, 0.13f, seam)), Smooth(0.05f, 0.1f, at.y));
    };
    const Skin skin = [](Point3 at, float) {
        return Mix(Rgb(0xd8e8a8), Rgb(0x3f8a50), Smooth(0.07f, 0.15f, Cracks(at.x * 9, at.y * 9 + at.z * 4)));
    };
    // Three limbs side by side make a shell that is wider than it is high. Their ends are drawn in
    // by 0.6 and 0.7, which rounds the outline.
    for (const float z : {-0.24f, 0.0f, 0.24f})
        clay.Limb({{{-0.72f, 0.14f, z * 0.6f}, 0.14f},
                   {{-0.25f, 0.22f, z}, 0.29f},
                   {{0.3f, 0.22f, z}, 0.30f},
                   {{0.68f, 0.15f, z * 0.7f}, 0.18f}},
                  shell);
    clay.Limb({{{0.72f, 0.14f, 0}, 0.12f}, {{0.98f, 0.22f, 0}, 0.13f}, {{1.2f, 0.22f, 0}, 0.10f}}, skin);
    Ball(clay, {1.16f, 0.27f, 0.10f}, 0.034f, Plain(0x14100c));
    Ball(clay, {1.175f, 0.285f, 0.128f}, 0.012f, Plain(0xffffff));
    for (const float side : {-1.0f, 1.0f}) {
        // The flippers on the far side are shifted by 0.18, the front one forwards and the rear
        // one backwards, or the near ones would hide them.
        const float back = side > 0 ? 0 : 0.18f;
        clay.Limb({{{0.55f, 0.06f, 0.34f * side}, 0.14f},
                   {{0.62f + back, -0.36f, 0.55f * side}, 0.16f},
                   {{0.28f + back, -0.86f, 0.7f * side}, 0.05f}},
                  skin, Fin);
        clay.Limb({{{-0.62f, 0.06f, 0.22f * side}, 0.1f},
                   {{-0.92f - back, -0.1f, 0.3f * side}, 0.1f},
                   {{-1.16f - back, -0.26f, 0.34f * side}, 0.04f}},
                  skin, Fin);
    }
}

void Penguin(Clay& clay, Dice&, const Gait&)
{
    const Skin coat = [](Point3 at, float) {
        // White begins where this is above 0: towards +x, and a little round to the +z side.
        // Between 0.72 and 0.9 the border moves 0.10 forwards, which leaves more dark at the head.
        const float front = at.x + 0.30f * at.z - 0.05f - 0.10f * Smooth(0.72f, 0.9f, at.y);
        const Pixel white = Mix(Rgb(0xfffcf4), Rgb(0xffc444), Smooth(0.66f, 0.80f, at.y));
        // The last factor has its limits reversed: it is 1 up to 0.86 and falls to 0 at 0.90,
        // which ends the white below the crown.
        return Mix(Rgb(0x222c44), white, Smooth(-0.015f, 0.015f, front) * Smooth(0.90f, 0.86f, at.y));
    };
    const Skin dark = Plain(0x28344e), orange = Plain(0xff8a34);
    clay.Limb({{{0, 0.25f, 0}, 0.215f},
               {{0.01f, 0.50f, 0}, 0.235f},
               {{0.01f, 0.74f, 0}, 0.155f},
               {{0.025f, 0.93f, 0}, 0.135f}},
              coat);
    clay.Limb({{{0.12f, 0.945f, 0}, 0.045f}, {{0.29f, 0.915f, 0}, 0.014f}}, orange, Clay::Hard);
    // Here the pale ball is the larger one and forms a ring; the dark one stands out only 5 mm in
    // front of it.
    Ball(clay, {0.085f, 0.975f, 0.112f}, 0.022f, Plain(0xfff8ec));
    Ball(clay, {0.092f, 0.977f, 0.126f}, 0.013f, Plain(0x101018));
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb({{{-0.03f, 0.70f, 0.17f * side}, 0.055f},
                   {{-0.08f, 0.48f, 0.25f * side}, 0.07f},
                   {{-0.13f, 0.26f, 0.27f * side}, 0.03f}},
                  dark, {.flat = 0.6f, .isHard = true});
        // The feet are the lowest part and rest close to 0.
        clay.Limb({{{0.0f, 0.035f, 0.10f * side}, 0.045f}, {{0.15f, 0.025f, 0.13f * side}, 0.04f}}, orange, Clay::Hard);
    }
    clay.Limb({{{-0.16f, 0.14f, 0}, 0.07f}, {{-0.28f, 0.05f, 0}, 0.03f}}, dark);
}

void Flamingo(Clay& clay, Dice& dice, const Gait&)
{
    const Skin body = Feathers(0xf07a96, 0xffc0cc, 9), pink = Plain(0xffa4b6), leg = Plain(0xee7088);
    clay.Limb({{{-0.40f, 0.80f, 0}, 0.03f},
               {{-0.16f, 0.87f, 0}, 0.125f},
               {{0.10f, 0.89f, 0}, 0.13f},
               {{0.22f, 0.92f, 0}, 0.07f}},
              body);
    // Only the wing on the +z side is built.
    clay.Limb({{{-0.42f, 0.79f, 0.08f}, 0.025f}, {{-0.14f, 0.90f, 0.11f}, 0.08f}, {{0.08f, 0.93f, 0.10f}, 0.07f}},
              Feathers(0xe85a7c, 0xffa8b8, 14), {.flat = 0.6f, .isHard = true});
    // Some look ahead, others for shrimps.
    const float bow = dice.Pick(3) ? 0 : -0.12f;
    // Bowing also moves the head forwards: 0.36 + 0.4 * 0.12 = 0.408, at a height of 1.37.
    const Point3 head{0.36f + 0.4f * -bow, 1.49f + bow, 0};
    // The upper joints take 0.4 of the bow and then all of it, so the neck bends gradually. Beak
    // and eye are placed from head and follow by themselves.
    clay.Limb({{{0.20f, 0.93f, 0}, 0.06f},
               {{0.36f, 1.04f, 0}, 0.040f},
               {{0.33f, 1.19f, 0}, 0.034f},
               {{0.23f, 1.32f + bow * 0.4f, 0}, 0.032f},
               {{0.25f, 1.45f + bow, 0}, 0.034f},
               {head, 0.048f}},
              pink);
    clay.Limb({{head + Point3{0.03f, -0.005f, 0}, 0.034f}, {head + Point3{0.10f, -0.045f, 0}, 0.026f}}, Plain(0xfff0ec),
              Clay::Hard);
    // Starts at the point and thickness where the pale part ends, so the two meet without a step.
    clay.Limb({{head + Point3{0.10f, -0.045f, 0}, 0.026f}, {head + Point3{0.105f, -0.115f, 0}, 0.008f}},
              Plain(0x1c1620), Clay::Hard);
    Ball(clay, head + Point3{0.015f, 0.012f, 0.042f}, 0.011f, Plain(0x2a1420));
    clay.Limb({{{0.0f, 0.80f, 0.05f}, 0.024f}, {{-0.03f, 0.42f, 0.05f}, 0.017f}, {{0.0f, 0.0f, 0.05f}, 0.012f}}, leg,
              Clay::Hard);
    // Half of them stand on both legs; the others bend the second knee forwards and hold the foot
    // up at 0.60.
    if (dice.Pick(2))
        clay.Limb({{{0.05f, 0.80f, -0.05f}, 0.024f}, {{0.02f, 0.43f, -0.05f}, 0.017f}, {{0.11f, 0.0f, -0.05f}, 0.012f}},
                  leg, Clay::Hard);
    else
        clay.Limb(
            {{{0.05f, 0.80f, -0.05f}, 0.024f}, {{0.16f, 0.50f, -0.05f}, 0.017f}, {{-0.08f, 0.60f, -0.05f}, 0.011f}},
            leg, Clay::Hard);
}

void Swan(Clay& clay, Dice&, const Gait&)
{
    const Skin white = Feathers(0xdce4f0, 0xffffff, 7), plain = Plain(0xffffff);
    // The body reaches down to -0.05, so it sits slightly in the water and not on top of it.
    clay.Limb({{{-0.72f, 0.36f, 0}, 0.03f},
               {{-0.40f, 0.22f, 0}, 0.17f},
               {{0.10f, 0.17f, 0}, 0.22f},
               {{0.40f, 0.22f, 0}, 0.13f}},
              white);
    // The wings rise towards the tail, above the body's own end at 0.36.
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{-0.72f, 0.48f, 0.06f * side}, 0.03f},
                   {{-0.38f, 0.40f, 0.14f * side}, 0.13f},
                   {{0.02f, 0.34f, 0.17f * side}, 0.145f},
                   {{0.22f, 0.26f, 0.17f * side}, 0.07f}},
                  white, {.flat = 0.6f, .isHard = true});
    // Neck, bill and eye all start from this point; moving it moves them together.
    const Point3 head{0.52f, 1.0f, 0};
    clay.Limb({{{0.36f, 0.26f, 0}, 0.11f},
               {{0.55f, 0.44f, 0}, 0.068f},
               {{0.50f, 0.64f, 0}, 0.052f},
               {{0.38f, 0.82f, 0}, 0.048f},
               {{0.40f, 0.97f, 0}, 0.05f},
               {head, 0.064f}},
              plain);
    clay.Limb({{head + Point3{0.05f, -0.01f, 0}, 0.034f}, {head + Point3{0.19f, -0.06f, 0}, 0.014f}}, Plain(0xff8a3a),
              Clay::Hard);
    // This is the dark knob at the root of the bill; the eye is the next ball.
    Ball(clay, head + Point3{0.06f, 0.012f, 0.02f}, 0.026f, Plain(0x1a1418));
    Ball(clay, head + Point3{0.025f, 0.015f, 0.056f}, 0.012f, Plain(0x1a1418));
}
}

const FigureKinds& Swimmers()
{
    // Entries with three values leave the last one at its default.
    static const FigureKinds kinds = {
        {"whale", {18.5f, 0.9f, Whale, 4.2f}}, {"dolphin", {3.3f, 0.12f, Dolphin, 0.5f}},
        {"turtle", {2.5f, 0.16f, Turtle, 1}},  {"penguin", {1.1f, 0.07f, Penguin}},
        {"flamingo", {1.6f, 0.05f, Flamingo}}, {"swan", {1.6f, 0.08f, Swan}},
    };
    return kinds;
}
