/*
 * Models a horse, a zebra and a deer out of rounded limbs, with the head towards positive x and y
 * upwards. Horse and Zebra choose skins and hand them to BuildHorse, which holds the one shape
 * they share; Deer builds its own. A skin gives the colour at a point of the body. The gait moves
 * the legs and, in BuildHorse, body, head, mane and tail as well. Horses lists the builders by
 * name.
 */
#include "tools/photos/BodyParts.h"

namespace {
using Skin = Clay::Skin;

// Horse and Zebra fill this by position, so the order of the fields matters; the skins share a
// type, and a swap would still compile. mane is a thickness, not a colour.
struct HorseLook
{
    Skin body, neck, legs, head, hair, hoof;
    float mane;
};

void BuildHorse(Clay& clay, const HorseLook& look, const Gait& gait)
{
    const bool isRunning = gait.pace == Gait::Running;
    // One full sine for a step from 0 to 1, so the last picture joins the first. The front goes up
    // while the rear goes down: at 0.25 the chest rises to 1.30 and the croup sinks to 1.24.
    const float dip = isRunning ? 0.08f * std::sin(gait.step * 6.2832f) : 0;
    clay.Limb({{{0.62f, 1.22f + dip, 0}, 0.27f},
               {{0.36f, 1.24f + dip, 0}, 0.335f},
               {{-0.08f, 1.20f, 0}, 0.345f},
               {{-0.48f, 1.27f - dip, 0}, 0.32f},
               {{-0.74f, 1.32f - dip, 0}, 0.27f}},
              look.body);
    const float low = isRunning ? -0.12f : 0, far = isRunning ? 0.12f : 0;
    // Eye, ears, muzzle and forelock are placed from this point and follow it. A runner stretches
    // forward and lowers its head, so at step 0.25 it lies at 1.26 and 2.04.
    const Point3 poll{1.14f + far, 2.08f + low + dip, 0};
    // The root of the neck takes neither low nor far and the middle takes half, so the neck bends
    // without leaving the chest.
    clay.Limb(
        {{{0.56f, 1.38f + dip, 0}, 0.25f}, {{0.84f + far * 0.5f, 1.72f + low * 0.5f + dip, 0}, 0.165f}, {poll, 0.115f}},
        look.neck);
    clay.Limb({{poll + Point3{0.04f, -0.02f, 0}, 0.125f},
               {poll + Point3{0.19f, -0.17f, 0}, 0.11f},
               {poll + Point3{0.40f, -0.42f, 0}, 0.068f},
               {poll + Point3{0.45f, -0.49f, 0}, 0.066f}},
              look.head);
    Eye(clay, poll + Point3{0.15f, -0.05f, 0.10f}, 0.026f);
    Ball(clay, poll + Point3{0.47f, -0.46f, 0.045f}, 0.014f, Plain(0x1c1210));
    Ears(clay, poll + Point3{-0.01f, 0.08f, 0.06f}, poll + Point3{0.03f, 0.25f, 0.07f}, 0.038f, look.body);
    const float wind = isRunning ? 0.16f : 0.03f;
    clay.Limb({{poll + Point3{0.05f, 0.11f, 0}, 0.045f},
               {poll + Point3{-0.09f, 0.04f, 0.02f}, look.mane},
               {{0.74f + far * 0.5f - wind, 1.84f + low * 0.5f + dip, 0.03f}, look.mane * 1.2f},
               {{0.50f - wind, 1.60f + dip, 0.03f}, look.mane * 0.8f}},
              look.hair, {.flat = 0.6f, .isHard = true});
    const float fly = isRunning ? 0.5f : 0;
    // The root ignores fly, and the points behind it go back and up by equal amounts: at a run the
    // tip moves from -1.17 and 0.62 to -1.62 and 1.07.
    clay.Limb({{{-0.96f, 1.46f - dip, 0}, 0.05f},
               {{-1.12f - 0.1f * fly, 1.36f + 0.1f * fly, 0}, 0.075f},
               {{-1.20f - 0.5f * fly, 0.98f + 0.5f * fly, 0}, 0.085f},
               {{-1.17f - 0.9f * fly, 0.62f + 0.9f * fly, 0}, 0.03f}},
              look.hair, {.flat = 0.8f, .isHard = true});
    Legs(clay,
         {{{0.52f, 1.14f, 0.16f}, 0.19f}, {{0.50f, 0.88f, 0}, 0.115f}, 0.42f, 0.37f, 0.062f, 0.042f, 0.062f, 1, 0.52f},
         {{{-0.70f, 1.26f, 0.15f}, 0.25f},
          {{-0.56f, 0.94f, 0}, 0.165f},
          0.46f,
          0.44f,
          0.068f,
          0.045f,
          0.062f,
          -1,
          -0.72f},
         gait, look.legs, look.hoof);
}

void Horse(Clay& clay, Dice& dice, const Gait& gait)
{
    const struct
    {
        std::uint32_t back, belly, hair, foot;
    } coats[] = {{0x9a5428, 0xb87040, 0x2a1812, 0x2a1812},
                 {0xf4eee6, 0xe0d8d4, 0xfffaf0, 0xb0a498},
                 {0x4a3a36, 0x5a4a44, 0x181214, 0x181214},
                 {0xd8a060, 0xecc48c, 0xfff0d4, 0xf8e8d0}};
    const auto& coat = coats[dice.Pick(4)];
    const Skin body = Coat(coat.back, coat.belly, 0.8f, 1.4f);
    const Skin legs = [up = Rgb(coat.back), foot = Rgb(coat.foot)](Point3 at, float) {
        return Mix(foot, up, Smooth(0.25f, 0.75f, at.y));
    };
    BuildHorse(clay, {body, body, legs, body, Hair(coat.hair), Plain(0x2e2420), 0.085f}, gait);
}

Pixel Stripe(float wave, float wide)
{
    // wide shifts the balance: above 0 the dark stripes grow broader, below 0 the light ones. A
    // pair of stripes takes 2 pi of wave, about 0.137 of x at the zebra body's factor of 46.
    return Mix(Rgb(0xfdf8f0), Rgb(0x1c181e), Smooth(-0.12f, 0.12f, std::sin(wave) + wide));
}

void Zebra(Clay& clay, Dice& dice, const Gait& gait)
{
    // Shifts the noise so that two zebras can differ; body, neck and legs hold a copy of it.
    const float own = dice.Roll(0, 6);
    const Skin body = [own](Point3 at, float) {
        // The stripes stand upright in front of x 0.1 and lean more and more towards the
        // hindquarters. At height 1.2 the lean is 0.
        const float lean = 0.35f * (at.y - 1.2f) * Smooth(0.1f, -0.8f, at.x);
        const float wave = (lean - at.x) * 46 + 1.3f * Noise(at.x * 3 + own, at.y * 3);
        return Mix(Rgb(0xfdf8f0), Stripe(wave, -0.05f), Smooth(0.86f, 0.96f, at.y));
    };
    const Skin neck = [own](Point3 at, float along) {
        return Stripe(along * 48 + 0.8f * Noise(at.x * 5 + own, at.y * 5), -0.05f);
    };
    const Skin legs = [own](Point3 at, float along) {
        return Stripe((along + 0.3f * at.x) * 58 + Noise(at.x * 4 + own, at.y * 4), -0.15f);
    };
    const Skin head = [](Point3, float along) {
        return Mix(Stripe(along * 88, 0), Rgb(0x2a2226), Smooth(0.38f, 0.46f, along));
    };
    const Skin mane = [](Point3, float along) { return Stripe(along * 46, 0.1f); };
    BuildHorse(clay, {body, neck, legs, head, mane, Plain(0x1c181e), 0.075f}, gait);
}

void Deer(Clay& clay, Dice&, const Gait& gait)
{
    const Skin body = [](Point3 at, float) {
        const Pixel back = Mix(Rgb(0xfff0dc), Rgb(0xb8703a), Smooth(0.86f, 1.02f, at.y + 0.05f * Noise(at.x * 6, 1)));
        // White spots in rows along the back.
        const float row = (at.y - 1.0f) / 0.11f, spot = at.x / 0.13f + 0.5f * std::floor(row);
        // Odd rows are shifted by half a spot. At height 1.165 row is 1.5, so x 0.13 gives 1 + 0.5
        // and hits the middle of a spot; in row 0 the same x falls between two.
        const float dx = spot - std::floor(spot) - 0.5f, dy = row - std::floor(row) - 0.5f;
        const float white = Smooth(0.06f, 0.03f, dx * dx + dy * dy) * Smooth(1.04f, 1.08f, at.y);
        return Mix(back * (1 + 0.08f * Noise(at.x * 22, at.y * 22)), Rgb(0xfff4e4), white * 0.85f);
    };
    const Skin fur = Coat(0xb8703a, 0xd89860, 0.9f, 1.3f), white = Plain(0xfff4e4);
    clay.Limb({{{0.42f, 1.08f, 0}, 0.17f},
               {{0.2f, 1.08f, 0}, 0.215f},
               {{-0.2f, 1.08f, 0}, 0.21f},
               {{-0.56f, 1.13f, 0}, 0.18f}},
              body);
    const Point3 poll{0.80f, 1.74f, 0};
    clay.Limb({{{0.42f, 1.16f, 0}, 0.16f}, {{0.62f, 1.44f, 0}, 0.095f}, {poll, 0.075f}}, fur);
    clay.Limb({{poll + Point3{0.02f, 0, 0}, 0.09f},
               {poll + Point3{0.16f, -0.07f, 0}, 0.068f},
               {poll + Point3{0.33f, -0.15f, 0}, 0.038f}},
              fur);
    Ball(clay, poll + Point3{0.36f, -0.145f, 0}, 0.026f, Plain(0x1c1412));
    Eye(clay, poll + Point3{0.11f, 0.015f, 0.066f}, 0.023f);
    Ears(clay, poll + Point3{-0.03f, 0.05f, 0.05f}, poll + Point3{-0.17f, 0.15f, 0.15f}, 0.042f, fur);
    const Skin horn = Plain(0xc8a478);
    for (const float side : {-1.0f, 1.0f}) {
        const auto at = [&](float x, float y, float z) { return poll + Point3{x, y, z * side}; };
        clay.Limb({{at(0, 0.07f, 0.04f), 0.02f},
                   {at(-0.10f, 0.26f, 0.12f), 0.017f},
                   {at(-0.04f, 0.48f, 0.16f), 0.014f},
                   {at(0.08f, 0.62f, 0.13f), 0.006f}},
                  horn, Clay::Hard);
        // Both side points start on the main horn, about half-way between its first two points and
        // between the next two. If the horn is moved, they must follow.
        clay.Limb({{at(-0.04f, 0.16f, 0.08f), 0.014f}, {at(0.10f, 0.30f, 0.11f), 0.005f}}, horn, Clay::Hard);
        clay.Limb({{at(-0.08f, 0.38f, 0.14f), 0.014f}, {at(-0.20f, 0.54f, 0.17f), 0.005f}}, horn, Clay::Hard);
    }
    clay.Limb({{{-0.73f, 1.20f, 0}, 0.05f}, {{-0.80f, 1.08f, 0}, 0.035f}}, white);
    // The gait enters here alone: unlike the horse's, the deer's body and head hold still at a
    // run.
    Legs(clay,
         {{{0.36f, 1.0f, 0.09f}, 0.125f}, {{0.36f, 0.78f, 0}, 0.07f}, 0.37f, 0.36f, 0.034f, 0.024f, 0.034f, 1, 0.38f},
         {{{-0.52f, 1.08f, 0.09f}, 0.165f},
          {{-0.42f, 0.82f, 0}, 0.10f},
          0.40f,
          0.42f,
          0.036f,
          0.025f,
          0.034f,
          -1,
          -0.56f},
         gait, fur, Plain(0x2a1c18));
}
}

const FigureKinds& Horses()
{
    // The last number matches the two that follow the joints of the front legs: 0.42 + 0.37 =
    // 0.79, and 0.37 + 0.36 = 0.73 for the deer. Change them together.
    static const FigureKinds kinds = {
        {"horse", {2.9f, 0.14f, Horse, 0, 0.79f}},
        {"zebra", {2.9f, 0.14f, Zebra, 0, 0.79f}},
        {"deer", {2.4f, 0.10f, Deer, 0, 0.73f}},
    };
    return kinds;
}
