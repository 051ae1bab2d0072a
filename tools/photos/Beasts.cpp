#include "tools/photos/Beasts.h"

#include "tools/photos/Clay.h"
#include "tools/photos/Noise.h"

#include <map>

namespace {
using Joints = std::vector<Clay::Joint>;
using Skin = Clay::Skin;

// A coat that is darker on the back and paler below, with a little life in it.
Skin Coat(std::uint32_t back, std::uint32_t belly, float from, float to)
{
    return [back = Rgb(back), belly = Rgb(belly), from, to](Point3 at, float along) {
        return Mix(belly, back, Smooth(from, to, at.y)) * (1 + 0.10f * Layers(at.x * 9, at.y * 7 + along * 3, 2));
    };
}

Skin Plain(std::uint32_t colour)
{
    return [colour = Rgb(colour)](Point3, float) { return colour; };
}

// Hair that hangs in strands.
Skin Hair(std::uint32_t colour)
{
    return [colour = Rgb(colour)](Point3 at, float along) {
        return colour * (1 + 0.5f * Noise(at.x * 40 + at.y * 22, along * 3));
    };
}

void Ball(Clay& clay, Point3 at, float size, const Skin& skin, bool isHard = true)
{
    clay.Limb({{at, size}, {at + Point3{size * 0.05f, 0, 0}, size}}, skin, 1, isHard);
}

// A dark eye with a spark of light.
void Eye(Clay& clay, Point3 at, float size)
{
    Ball(clay, at, size, [=](Point3 p, float) {
        return Length(p - at - Point3{size * 0.4f, size * 0.45f, size * 0.7f}) < size * 0.4f ? Rgb(0xffffff) * 1.6f
                                                                                             : Rgb(0x120c0a);
    });
}

// One leg: where it grows out of the body, the joint below that, two bones to the ankle, and the hoof.
struct LegPlan
{
    Clay::Joint root, second;
    float upper, lower;
    float knee, ankle, hoof; // how thick
    float bend;              // 1 where the knee points ahead, -1 where it points back
    float foot;              // where it stands at rest
};

// The place where two bones of these lengths meet between two points.
Point3 Knee(Point3 from, Point3 to, float upper, float lower, float bend)
{
    const float dx = to.x - from.x, dy = to.y - from.y,
                away = std::clamp(std::hypot(dx, dy), std::fabs(upper - lower) + 0.01f, (upper + lower) * 0.999f),
                along = (upper * upper - lower * lower + away * away) / (2 * away),
                out = bend * std::sqrt(std::max(0.0f, upper * upper - along * along));
    const float ux = dx / away, uy = dy / away;
    return {from.x + ux * along - uy * out, from.y + uy * along + ux * out, Mix(from.z, to.z, 0.5f)};
}

void Leg(Clay& clay, const LegPlan& plan, const Gait& gait, float start, float side, const Skin& skin, const Skin& hoof)
{
    // The foot stays on the ground and goes back, then swings ahead through the air.
    const float step = gait.step + start - std::floor(gait.step + start), ground = gait.isRunning ? 0.35f : 0.62f,
                reach = (plan.upper + plan.lower) * (gait.isRunning ? 1.25f : 0.62f);
    const bool isDown = step < ground;
    const float swing = isDown ? step / ground : (step - ground) / (1 - ground);
    const float x = plan.foot + reach * (isDown ? 0.5f - swing : swing - 0.5f),
                up = isDown ? 0 : std::sin(swing * 3.1416f) * reach * (gait.isRunning ? 0.42f : 0.24f);
    const float high = plan.hoof * 1.5f, z = plan.root.at.z * side;
    const Point3 root{plan.root.at.x, plan.root.at.y, z * 0.8f}, second{plan.second.at.x, plan.second.at.y, z},
        ankle{x - plan.hoof * 0.5f, up + high, z * 0.95f};
    const Point3 knee = Knee(second, ankle, plan.upper, plan.lower, plan.bend);
    // Legs that can't reach so far let the foot hang.
    const Point3 way = ankle - knee;
    const Point3 end = knee + way * std::min(1.0f, plan.lower / std::max(0.01f, Length(way)));
    clay.Limb({{root, plan.root.thick}, {second, plan.second.thick}, {knee, plan.knee}, {end, plan.ankle}}, skin);
    clay.Limb({{end, plan.ankle * 1.08f}, {end + Point3{plan.hoof * 0.55f, plan.hoof * 0.6f - high, 0}, plan.hoof}},
              hoof, 1, true);
}

// All four, one before the other.
void Legs(Clay& clay, const LegPlan& fore, const LegPlan& hind, const Gait& gait, const Skin& skin, const Skin& hoof)
{
    const float starts[] = {gait.isRunning ? 0.55f : 0.25f, gait.isRunning ? 0.68f : 0.75f, 0,
                            gait.isRunning ? 0.12f : 0.5f};
    for (int i = 0; i < 4; ++i)
        Leg(clay, i < 2 ? fore : hind, gait, starts[i], i % 2 ? -1 : 1, skin, hoof);
}

void Ears(Clay& clay, Point3 foot, Point3 tip, float wide, const Skin& skin)
{
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{foot.x, foot.y, foot.z * side}, wide * 0.7f},
                   {{Mix(foot.x, tip.x, 0.5f), Mix(foot.y, tip.y, 0.5f), Mix(foot.z, tip.z, 0.5f) * side}, wide},
                   {{tip.x, tip.y, tip.z * side}, wide * 0.25f}},
                  skin, 0.45f, true);
}

struct HorseLook
{
    Skin body, neck, legs, head, hair, hoof;
    float mane;
};

void BuildHorse(Clay& clay, const HorseLook& look, const Gait& gait)
{
    const float dip = gait.isRunning ? 0.08f * std::sin(gait.step * 6.2832f) : 0;
    clay.Limb({{{0.62f, 1.22f + dip, 0}, 0.27f},
               {{0.36f, 1.24f + dip, 0}, 0.335f},
               {{-0.08f, 1.20f, 0}, 0.345f},
               {{-0.48f, 1.27f - dip, 0}, 0.32f},
               {{-0.74f, 1.32f - dip, 0}, 0.27f}},
              look.body);
    const float low = gait.isRunning ? -0.12f : 0, far = gait.isRunning ? 0.12f : 0;
    const Point3 poll{1.14f + far, 2.08f + low + dip, 0};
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
    const float wind = gait.isRunning ? 0.16f : 0.03f;
    clay.Limb({{poll + Point3{0.05f, 0.11f, 0}, 0.045f},
               {poll + Point3{-0.09f, 0.04f, 0.02f}, look.mane},
               {{0.74f + far * 0.5f - wind, 1.84f + low * 0.5f + dip, 0.03f}, look.mane * 1.2f},
               {{0.50f - wind, 1.60f + dip, 0.03f}, look.mane * 0.8f}},
              look.hair, 0.6f, true);
    const float fly = gait.isRunning ? 0.5f : 0;
    clay.Limb({{{-0.96f, 1.46f - dip, 0}, 0.05f},
               {{-1.12f - 0.1f * fly, 1.36f + 0.1f * fly, 0}, 0.075f},
               {{-1.20f - 0.5f * fly, 0.98f + 0.5f * fly, 0}, 0.085f},
               {{-1.17f - 0.9f * fly, 0.62f + 0.9f * fly, 0}, 0.03f}},
              look.hair, 0.8f, true);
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
    return Mix(Rgb(0xfdf8f0), Rgb(0x1c181e), Smooth(-0.12f, 0.12f, std::sin(wave) + wide));
}

void Zebra(Clay& clay, Dice& dice, const Gait& gait)
{
    const float own = dice.Roll(0, 6);
    const Skin body = [own](Point3 at, float) {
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
                  horn, 1, true);
        clay.Limb({{at(-0.04f, 0.16f, 0.08f), 0.014f}, {at(0.10f, 0.30f, 0.11f), 0.005f}}, horn, 1, true);
        clay.Limb({{at(-0.08f, 0.38f, 0.14f), 0.014f}, {at(-0.20f, 0.54f, 0.17f), 0.005f}}, horn, 1, true);
    }
    clay.Limb({{{-0.73f, 1.20f, 0}, 0.05f}, {{-0.80f, 1.08f, 0}, 0.035f}}, white);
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

void Elephant(Clay& clay, Dice&, const Gait& gait)
{
    const Skin skin = [](Point3 at, float along) {
        const float folds = 0.5f + 0.5f * std::sin(along * 30 + 2 * Noise(at.x * 2, at.y * 2));
        return Mix(Rgb(0x8a8490), Rgb(0xb0a8b0), Clamp01(0.5f + 0.6f * Layers(at.x * 1.6f, at.y * 1.6f, 3))) *
               (1 - 0.10f * folds * folds);
    };
    clay.Limb(
        {{{0.95f, 2.25f, 0}, 0.82f}, {{0.1f, 2.28f, 0}, 1.0f}, {{-0.8f, 2.26f, 0}, 0.95f}, {{-1.3f, 2.2f, 0}, 0.78f}},
        skin);
    clay.Limb({{{1.2f, 2.55f, 0}, 0.62f}, {{1.75f, 2.85f, 0}, 0.52f}, {{1.95f, 2.55f, 0}, 0.42f}}, skin);
    const float curl = 0.15f * std::sin(gait.step * 6.2832f);
    clay.Limb({{{2.1f, 2.5f, 0}, 0.33f},
               {{2.42f, 2.0f, 0}, 0.235f},
               {{2.52f, 1.4f, 0}, 0.175f},
               {{2.56f + curl, 0.9f, 0}, 0.135f},
               {{2.74f + curl, 0.58f, 0}, 0.11f},
               {{2.98f + curl, 0.55f, 0}, 0.09f}},
              skin);
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{2.08f, 2.12f, 0.26f * side}, 0.09f},
                   {{2.5f, 1.78f, 0.36f * side}, 0.07f},
                   {{2.95f, 1.82f, 0.34f * side}, 0.02f}},
                  Plain(0xfff6e4), 1, true);
    // Ears like two maps of a far land.
    const Skin ear = [skin](Point3 at, float along) {
        return Mix(skin(at, along), Rgb(0xc09494), 0.3f + 0.25f * Noise(at.x * 5, at.y * 5));
    };
    for (const float side : {-1.0f, 1.0f}) {
        const float z = 0.62f * side;
        clay.Limb({{{1.56f, 2.98f, z}, 0.26f},
                   {{1.16f, 2.66f, z * 1.85f}, 0.48f},
                   {{1.06f, 2.26f, z * 1.95f}, 0.44f},
                   {{1.28f, 1.80f, z * 1.8f}, 0.2f}},
                  ear, 0.2f);
    }
    Eye(clay, {2.08f, 2.84f, 0.40f}, 0.042f);
    clay.Limb({{{-2.0f, 2.45f, 0}, 0.07f}, {{-2.2f, 1.95f, 0}, 0.05f}, {{-2.2f, 1.45f, 0}, 0.04f}}, skin);
    clay.Limb({{{-2.2f, 1.45f, 0}, 0.05f}, {{-2.22f, 1.2f, 0}, 0.07f}}, Plain(0x3a3438));
    const Skin nail = [](Point3 at, float) {
        return Mix(Rgb(0xe8dcd0), Rgb(0x8a8490), Smooth(0.12f, 0.2f, at.y + 0.1f * std::fabs(std::sin(at.x * 16))));
    };
    Gait calm = gait;
    calm.isRunning = false;
    Legs(clay,
         {{{0.95f, 1.9f, 0.45f}, 0.50f}, {{0.95f, 1.45f, 0}, 0.34f}, 0.53f, 0.51f, 0.28f, 0.26f, 0.285f, 1, 0.95f},
         {{{-1.2f, 1.9f, 0.45f}, 0.56f}, {{-1.1f, 1.45f, 0}, 0.38f}, 0.54f, 0.52f, 0.28f, 0.26f, 0.285f, 1, -1.15f},
         calm, skin, nail);
}

void Giraffe(Clay& clay, Dice& dice, const Gait& gait)
{
    const float own = dice.Roll(0, 50);
    const Skin coat = [own](Point3 at, float) {
        const float size = at.y > 3.6f ? 0.26f : 0.34f;
        const float seam = Cracks(at.x / size + own, at.y / size + 0.3f * at.z);
        const Pixel patch = Mix(Rgb(0xb86a28), Rgb(0x8a4818), Clamp01(0.5f + Noise(at.x * 3, at.y * 3 + own)));
        return Mix(Rgb(0xffe8b8), patch, Smooth(0.08f, 0.17f, seam) * Smooth(0.9f, 1.6f, at.y));
    };
    const Skin plain = Coat(0xf0c880, 0xfff0d0, 0.4f, 1.6f);
    clay.Limb({{{0.62f, 2.75f, 0}, 0.44f},
               {{0.1f, 2.62f, 0}, 0.52f},
               {{-0.5f, 2.42f, 0}, 0.44f},
               {{-0.72f, 2.36f, 0}, 0.36f}},
              coat);
    const Point3 poll{1.85f, 5.45f, 0};
    clay.Limb({{{0.72f, 2.95f, 0}, 0.40f}, {{1.05f, 3.75f, 0}, 0.25f}, {{1.5f, 4.75f, 0}, 0.175f}, {poll, 0.14f}},
              coat);
    clay.Limb({{poll + Point3{0.03f, 0, 0}, 0.17f},
               {poll + Point3{0.28f, -0.12f, 0}, 0.13f},
               {poll + Point3{0.58f, -0.28f, 0}, 0.085f},
               {poll + Point3{0.68f, -0.33f, 0}, 0.08f}},
              plain);
    Eye(clay, poll + Point3{0.17f, 0.06f, 0.13f}, 0.042f);
    Ball(clay, poll + Point3{0.72f, -0.28f, 0.05f}, 0.018f, Plain(0x3a2414));
    Ears(clay, poll + Point3{-0.06f, 0.08f, 0.1f}, poll + Point3{-0.26f, 0.16f, 0.26f}, 0.06f, plain);
    for (const float side : {-1.0f, 1.0f}) {
        clay.Limb(
            {{poll + Point3{0.02f, 0.1f, 0.07f * side}, 0.036f}, {poll + Point3{-0.03f, 0.33f, 0.08f * side}, 0.03f}},
            plain, 1, true);
        Ball(clay, poll + Point3{-0.03f, 0.35f, 0.08f * side}, 0.045f, Plain(0x3a2414));
    }
    clay.Limb({{poll + Point3{-0.12f, 0.06f, 0}, 0.05f},
               {{1.34f, 4.78f, 0}, 0.07f},
               {{0.84f, 3.82f, 0}, 0.08f},
               {{0.42f, 3.2f, 0}, 0.05f}},
              Hair(0x8a4a20), 0.5f, true);
    clay.Limb({{{-1.02f, 2.5f, 0}, 0.045f}, {{-1.2f, 2.1f, 0}, 0.03f}, {{-1.2f, 1.7f, 0}, 0.03f}}, plain);
    clay.Limb({{{-1.2f, 1.7f, 0}, 0.05f}, {{-1.2f, 1.4f, 0}, 0.03f}}, Hair(0x2a1a12), 1, true);
    Gait calm = gait;
    calm.isRunning = false;
    Legs(clay, {{{0.6f, 2.6f, 0.2f}, 0.30f}, {{0.6f, 2.05f, 0}, 0.17f}, 0.98f, 0.96f, 0.09f, 0.062f, 0.095f, 1, 0.62f},
         {{{-0.66f, 2.3f, 0.2f}, 0.32f}, {{-0.55f, 1.85f, 0}, 0.19f}, 0.88f, 0.90f, 0.09f, 0.062f, 0.095f, -1, -0.74f},
         calm, coat, Plain(0x4a3020));
}

void Buffalo(Clay& clay, Dice&, const Gait& gait)
{
    const Skin skin = Coat(0x5a5460, 0x6e6670, 0.7f, 1.5f), horn = [](Point3, float along) {
        return Mix(Rgb(0x6a6058), Rgb(0xe8dcc4), Smooth(0.1f, 0.7f, along)) * (1 - 0.15f * std::sin(along * 60));
    };
    clay.Limb({{{0.72f, 1.12f, 0}, 0.36f},
               {{0.42f, 1.2f, 0}, 0.46f},
               {{-0.2f, 1.12f, 0}, 0.48f},
               {{-0.74f, 1.16f, 0}, 0.40f},
               {{-0.98f, 1.14f, 0}, 0.30f}},
              skin);
    const Point3 poll{1.32f, 1.36f, 0};
    clay.Limb({{{0.72f, 1.26f, 0}, 0.33f}, {poll, 0.21f}}, skin);
    clay.Limb({{poll + Point3{0.02f, 0.02f, 0}, 0.2f},
               {poll + Point3{0.24f, -0.17f, 0}, 0.155f},
               {poll + Point3{0.44f, -0.36f, 0}, 0.115f}},
              skin);
    clay.Limb({{poll + Point3{0.46f, -0.38f, 0}, 0.11f}, {poll + Point3{0.51f, -0.42f, 0}, 0.095f}}, Plain(0x2a2428));
    Eye(clay, poll + Point3{0.17f, -0.02f, 0.165f}, 0.034f);
    Ears(clay, poll + Point3{-0.08f, 0.0f, 0.19f}, poll + Point3{-0.2f, -0.08f, 0.42f}, 0.07f, skin);
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{poll + Point3{0.02f, 0.14f, 0.12f * side}, 0.075f},
                   {poll + Point3{-0.16f, 0.18f, 0.38f * side}, 0.066f},
                   {poll + Point3{-0.42f, 0.30f, 0.50f * side}, 0.05f},
                   {poll + Point3{-0.56f, 0.52f, 0.40f * side}, 0.016f}},
                  horn, 1, true);
    clay.Limb({{{-1.24f, 1.28f, 0}, 0.045f}, {{-1.38f, 0.9f, 0}, 0.03f}, {{-1.36f, 0.62f, 0}, 0.045f}}, skin);
    Legs(clay,
         {{{0.62f, 0.98f, 0.2f}, 0.24f}, {{0.62f, 0.72f, 0}, 0.15f}, 0.32f, 0.28f, 0.095f, 0.07f, 0.09f, 1, 0.62f},
         {{{-0.82f, 1.02f, 0.2f}, 0.28f}, {{-0.72f, 0.74f, 0}, 0.17f}, 0.34f, 0.32f, 0.095f, 0.07f, 0.09f, -1, -0.86f},
         gait, skin, Plain(0x241e22));
}

void Camel(Clay& clay, Dice& dice, const Gait& gait)
{
    const std::uint32_t cloths[][2] = {
        {0xc8283c, 0xffc53d}, {0x2a6ab8, 0xffe08a}, {0x7a3aa8, 0xffc53d}, {0x1a8a7a, 0xfff0b0}};
    const auto& cloth = cloths[dice.Pick(4)];
    const Skin fur = Coat(0xc08a50, 0xdcae78, 0.9f, 2.0f), shag = Hair(0x8a5a30);
    // A blanket with a woven border lies over the hump.
    const Skin body = [fur, red = Rgb(cloth[0]), gold = Rgb(cloth[1])](Point3 at, float along) {
        const float side = std::fabs(at.x + 0.05f) - 0.46f, hem = 1.28f - at.y, out = std::max(side, hem);
        if (out > 0)
            return fur(at, along);
        const float woven = std::fabs(std::sin(at.x * 26)) + std::fabs(std::sin(at.y * 26));
        return out > -0.05f || (out > -0.13f && out < -0.10f) || (out < -0.17f && woven < 0.55f) ? gold : red;
    };
    clay.Limb(
        {{{0.62f, 1.48f, 0}, 0.29f}, {{0.2f, 1.5f, 0}, 0.38f}, {{-0.3f, 1.52f, 0}, 0.37f}, {{-0.72f, 1.5f, 0}, 0.27f}},
        body);
    clay.Limb({{{0.1f, 1.74f, 0}, 0.26f}, {{-0.06f, 2.06f, 0}, 0.19f}, {{-0.26f, 1.74f, 0}, 0.26f}}, body);
    const Point3 poll{1.56f, 2.30f, 0};
    clay.Limb({{{0.66f, 1.46f, 0}, 0.24f},
               {{1.0f, 1.34f, 0}, 0.165f},
               {{1.28f, 1.56f, 0}, 0.13f},
               {{1.40f, 1.96f, 0}, 0.105f},
               {poll, 0.10f}},
              fur);
    clay.Limb({{poll, 0.125f},
               {poll + Point3{0.2f, -0.01f, 0}, 0.10f},
               {poll + Point3{0.42f, -0.09f, 0}, 0.078f},
               {poll + Point3{0.47f, -0.11f, 0}, 0.075f}},
              fur);
    Eye(clay, poll + Point3{0.13f, 0.05f, 0.10f}, 0.028f);
    Ball(clay, poll + Point3{0.53f, -0.08f, 0.03f}, 0.014f, Plain(0x3a2418));
    Ears(clay, poll + Point3{-0.07f, 0.07f, 0.06f}, poll + Point3{-0.15f, 0.17f, 0.09f}, 0.034f, fur);
    clay.Limb({{{0.98f, 1.17f, 0}, 0.04f}, {{1.28f, 1.40f, 0}, 0.05f}, {{1.44f, 1.84f, 0}, 0.03f}}, shag, 0.6f, true);
    // Bridle and reins.
    const Skin strap = Plain(cloth[0]);
    clay.Limb({{poll + Point3{0.31f, 0.05f, 0.05f}, 0.016f},
               {poll + Point3{0.32f, -0.06f, 0.09f}, 0.016f},
               {poll + Point3{0.30f, -0.14f, 0.04f}, 0.016f}},
              strap, 1, true);
    clay.Limb(
        {{poll + Point3{0.32f, -0.05f, 0.09f}, 0.012f}, {{1.2f, 1.78f, 0.14f}, 0.012f}, {{0.5f, 1.86f, 0.2f}, 0.012f}},
        strap, 1, true);
    // Two bags on each side, and a rolled carpet.
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{-0.2f, 1.42f, 0.42f * side}, 0.15f}, {{0.12f, 1.42f, 0.42f * side}, 0.15f}}, Plain(cloth[1]), 0.7f,
                  true);
    clay.Limb({{{-0.99f, 1.58f, 0}, 0.04f}, {{-1.1f, 1.2f, 0}, 0.028f}, {{-1.08f, 0.98f, 0}, 0.05f}}, fur);
    Gait calm = gait;
    calm.isRunning = false;
    Legs(clay,
         {{{0.56f, 1.32f, 0.16f}, 0.2f}, {{0.56f, 1.06f, 0}, 0.115f}, 0.50f, 0.45f, 0.072f, 0.046f, 0.085f, 1, 0.58f},
         {{{-0.66f, 1.38f, 0.16f}, 0.23f},
          {{-0.52f, 1.08f, 0}, 0.14f},
          0.50f,
          0.52f,
          0.072f,
          0.046f,
          0.085f,
          -1,
          -0.70f},
         calm, fur, Plain(0x9a6a3c));
}

void Sheep(Clay& clay, Dice& dice, const Gait& gait)
{
    const Skin wool = [](Point3 at, float) {
        return Mix(Rgb(0xe4dccc), Rgb(0xfffcf4), Clamp01(0.5f + 0.9f * Noise(at.x * 9, at.y * 9 + at.z * 5)));
    };
    const Skin dark = Plain(0x3a3034);
    clay.Limb({{{0.24f, 0.62f, 0}, 0.23f}, {{-0.28f, 0.61f, 0}, 0.24f}}, wool);
    // Its curls lie in rows round the body.
    for (int i = 0; i < 48; ++i) {
        const float x = -0.48f + 0.115f * (i % 9) + dice.Roll(-0.02f, 0.02f),
                    turn = -0.7f + 0.62f * (i / 9) + 0.3f * (i % 2), out = 0.215f - 0.45f * x * x;
        Ball(clay, {x, 0.62f + out * std::sin(turn), out * std::cos(turn)}, 0.075f, wool, false);
    }
    clay.Limb({{{0.46f, 0.78f, 0}, 0.105f}, {{0.60f, 0.72f, 0}, 0.085f}, {{0.72f, 0.63f, 0}, 0.055f}}, dark, 1, true);
    Ball(clay, {0.44f, 0.87f, 0}, 0.095f, wool, false);
    Ball(clay, {0.585f, 0.765f, 0.072f}, 0.022f, Plain(0xfffaf0));
    Ball(clay, {0.592f, 0.765f, 0.088f}, 0.012f, Plain(0x100c0c));
    Ears(clay, {0.47f, 0.80f, 0.09f}, {0.40f, 0.74f, 0.22f}, 0.034f, dark);
    Legs(clay,
         {{{0.22f, 0.52f, 0.1f}, 0.08f}, {{0.22f, 0.38f, 0}, 0.045f}, 0.16f, 0.18f, 0.034f, 0.028f, 0.034f, 1, 0.23f},
         {{{-0.3f, 0.52f, 0.1f}, 0.09f}, {{-0.28f, 0.38f, 0}, 0.05f}, 0.16f, 0.18f, 0.034f, 0.028f, 0.034f, -1, -0.32f},
         gait, dark, dark);
}

struct Beast
{
    float metres; // how long or high it is
    float soft;   // how far its limbs grow into each other
    void (*build)(Clay&, Dice&, const Gait&);
};

const std::map<std::string, Beast>& Beasts()
{
    static const std::map<std::string, Beast> beasts = {
        {"horse", {2.9f, 0.14f, Horse}},       {"zebra", {2.9f, 0.14f, Zebra}},     {"deer", {2.4f, 0.10f, Deer}},
        {"elephant", {5.4f, 0.30f, Elephant}}, {"giraffe", {5.9f, 0.20f, Giraffe}}, {"buffalo", {3.3f, 0.16f, Buffalo}},
        {"camel", {3.2f, 0.14f, Camel}},       {"sheep", {1.3f, 0.06f, Sheep}},
    };
    return beasts;
}
}

std::optional<Sprite> PaintBeast(const std::string& name, const Light& light, std::uint32_t seed, float scale,
                                 const Gait& gait)
{
    const auto beast = Beasts().find(name);
    if (beast == Beasts().end())
        return std::nullopt;
    Clay clay(beast->second.soft);
    Dice dice(seed);
    beast->second.build(clay, dice, gait);
    return clay.Bake(light, scale);
}

float BeastSize(const std::string& name)
{
    const auto beast = Beasts().find(name);
    return beast == Beasts().end() ? 0 : beast->second.metres;
}

std::set<std::string> BeastNames()
{
    std::set<std::string> names;
    for (const auto& [name, beast] : Beasts())
        names.insert(name);
    return names;
}
