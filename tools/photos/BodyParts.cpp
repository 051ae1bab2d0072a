/*
 * Builds shared parts of figures out of Clay limbs. The skins are closures that hold their colours
 * by value and turn a point into a colour; Ball, Eye, Ears and Legs add limbs that wear such
 * skins. Legs runs Leg four times with different offsets into the gait. Leg works out where the
 * foot is in its step, lets Knee place the joint between the bones, then adds the leg and its
 * hoof.
 */
#include "tools/photos/BodyParts.h"

Clay::Skin Plain(std::uint32_t colour)
{
    return [colour = Rgb(colour)](Point3, float) { return colour; };
}

Clay::Skin Coat(std::uint32_t back, std::uint32_t belly, float from, float to)
{
    return [back = Rgb(back), belly = Rgb(belly), from, to](Point3 at, float along) {
        return Mix(belly, back, Smooth(from, to, at.y)) * (1 + 0.10f * Layers(at.x * 9, at.y * 7 + along * 3, 2));
    };
}

Clay::Skin Hair(std::uint32_t colour)
{
    return [colour = Rgb(colour)](Point3 at, float along) {
        return colour * (1 + 0.5f * Noise(at.x * 40 + at.y * 22, along * 3));
    };
}

void Ball(Clay& clay, Point3 at, float size, const Clay::Skin& skin, const Clay::Form& form)
{
    clay.Limb({{at, size}, {at + Point3{size * 0.05f, 0, 0}, size}}, skin, form);
}

void Eye(Clay& clay, Point3 at, float size)
{
    // The spark's centre lies 0.92 of the size from the eye's centre, just under the surface. It
    // isn't mirrored with z, so both eyes of a head shine on the same side.
    Ball(clay, at, size, [=](Point3 p, float) {
        return Length(p - at - Point3{size * 0.4f, size * 0.45f, size * 0.7f}) < size * 0.4f ? Rgb(0xffffff) * 1.6f
                                                                                             : Rgb(0x120c0a);
    });
}

void Ears(Clay& clay, Point3 foot, Point3 tip, float wide, const Clay::Skin& skin)
{
    for (const float side : {-1.0f, 1.0f})
        clay.Limb({{{foot.x, foot.y, foot.z * side}, wide * 0.7f},
                   {{Mix(foot.x, tip.x, 0.5f), Mix(foot.y, tip.y, 0.5f), Mix(foot.z, tip.z, 0.5f) * side}, wide},
                   {{tip.x, tip.y, tip.z * side}, wide * 0.25f}},
                  skin, {.flat = 0.45f, .isHard = true});
}

namespace {
// The place where two bones of these lengths meet between two points.
Point3 Knee(Point3 from, Point3 to, float upper, float lower, float bend)
{
    // Law of cosines in the x-y plane; z is just halved. Bones of 3 and 4 over a distance of 5
    // give along 1.8 and out 2.4. The clamp keeps the triangle possible and away above zero, but
    // needs bones long enough that its lower limit stays below the upper.
    const float dx = to.x - from.x, dy = to.y - from.y,
                away = std::clamp(std::hypot(dx, dy), std::fabs(upper - lower) + 0.01f, (upper + lower) * 0.999f),
                along = (upper * upper - lower * lower + away * away) / (2 * away),
                out = bend * std::sqrt(std::max(0.0f, upper * upper - along * along));
    const float ux = dx / away, uy = dy / away;
    return {from.x + ux * along - uy * out, from.y + uy * along + ux * out, Mix(from.z, to.z, 0.5f)};
}

void Leg(Clay& clay, const LegPlan& plan, const Gait& gait, float start, float side, const Clay::Skin& skin,
         const Clay::Skin& hoof)
{
    // The foot stays on the ground and goes back, then swings ahead through the air.
    const bool isRunning = gait.pace == Gait::Running;
    // Taking off the floor keeps step from 0 up to 1: 0.9 + 0.25 becomes 0.15, which is on the
    // ground at a walk.
    const float step = gait.step + start - std::floor(gait.step + start), ground = isRunning ? 0.35f : 0.62f,
                reach = (plan.upper + plan.lower) * (isRunning ? 1.25f : 0.62f);
    const bool isDown = step < ground;
    const float swing = isDown ? step / ground : (step - ground) / (1 - ground);
    // Both halves meet at plus and minus half the reach, where the sine is about zero, so the foot
    // doesn't jump.
    float x = plan.foot + reach * (isDown ? 0.5f - swing : swing - 0.5f),
          up = isDown ? 0 : std::sin(swing * 3.1416f) * reach * (isRunning ? 0.42f : 0.24f);
    // Standing feet stay down, spread by their start offsets alone if the gait's step is 0.
    if (gait.pace == Gait::Standing) {
        x = plan.foot + reach * 0.75f * (0.5f - step);
        up = 0;
    }
    const float high = plan.hoof * 1.5f, z = plan.root.at.z * side;
    // The root's z sets the width of the whole leg; the z of second isn't used.
    const Point3 root{plan.root.at.x, plan.root.at.y, z * 0.8f}, second{plan.second.at.x, plan.second.at.y, z},
        ankle{x - plan.hoof * 0.5f, up + high, z * 0.95f};
    const Point3 knee = Knee(second, ankle, plan.upper, plan.lower, plan.bend);
    // Legs that can't reach so far let the foot hang.
    const Point3 way = ankle - knee;
    const Point3 end = knee + way * std::min(1.0f, plan.lower / std::max(0.01f, Length(way)));
    clay.Limb({{root, plan.root.thick}, {second, plan.second.thick}, {knee, plan.knee}, {end, plan.ankle}}, skin);
    clay.Limb({{end, plan.ankle * 1.08f}, {end + Point3{plan.hoof * 0.55f, plan.hoof * 0.6f - high, 0}, plan.hoof}},
              hoof, Clay::Hard);
}
}

void Legs(Clay& clay, const LegPlan& fore, const LegPlan& hind, const Gait& gait, const Clay::Skin& skin,
          const Clay::Skin& hoof)
{
    const bool isRunning = gait.pace == Gait::Running;
    // Order is fore, fore, hind, hind, with sides 1 and -1 in turn. Walking feet land a quarter of
    // a cycle apart; running ones land in close pairs.
    const float starts[] = {isRunning ? 0.55f : 0.25f, isRunning ? 0.68f : 0.75f, 0, isRunning ? 0.12f : 0.5f};
    for (int i = 0; i < 4; ++i)
        Leg(clay, i < 2 ? fore : hind, gait, starts[i], i % 2 ? -1 : 1, skin, hoof);
}
