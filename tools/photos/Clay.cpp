/*
 * Turns limbs into a painted sprite by walking rays through a field of distances, without a mesh.
 * Limb rounds the given joints, makes tapered bones of them and stores them as a part, whose index
 * finds its skin. Bake gathers the bones round each block of pixels with Near, lets Meet walk the
 * rays from front to back, and multiplies what Colour and Lit return for the place found.
 * Distances are negative inside the clay. Limbs have to be added before Bake, which changes
 * nothing in the body.
 */
#include "tools/photos/Clay.h"

#include "tools/photos/Noise.h"

#include <stdexcept>

float Length(Point3 p)
{
    return std::sqrt(p.x * p.x + p.y * p.y + p.z * p.z);
}

namespace {
float Dot(Point3 a, Point3 b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

// The smaller one, with a round seam between both.
float Join(float a, float b, float soft)
{
    // The seam lies where both differ by less than soft, and it takes off at most a quarter of
    // soft: with soft 0.1 and both at 0.5, near is 0.1 and the result 0.475. A soft of 0 never
    // reaches the division.
    const float near = soft - std::fabs(a - b);
    return near <= 0 ? std::min(a, b) : std::min(a, b) - near * near * 0.25f / soft;
}
}

namespace {
// More joints on a smooth line through the given ones.
std::vector<Clay::Joint> Rounded(const std::vector<Clay::Joint>& joints)
{
    constexpr int parts = 3;
    const int last = static_cast<int>(joints.size()) - 1;
    if (last < 2)
        return joints;
    std::vector<Clay::Joint> round;
    for (int i = 0; i < last; ++i) {
        const Clay::Joint &before = joints[std::max(0, i - 1)], &from = joints[i], &to = joints[i + 1],
                          &after = joints[std::min(last, i + 2)];
        for (int part = 0; part < parts; ++part) {
            const float t = static_cast<float>(part) / parts;
            // A Catmull-Rom curve: t 0 gives b and t 1 gives c, so the limb passes through the
            // given joints, while a and d only set its direction there.
            const auto bend = [t](auto a, auto b, auto c, auto d) {
                return b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + (b * 3 - a - c * 3 + d) * t) * t) * (t * 0.5f);
            };
            round.push_back(
                {bend(before.at, from.at, to.at, after.at), bend(before.thick, from.thick, to.thick, after.thick)});
        }
    }
    // Each stretch leaves out its own end, so the last joint is added here. Eleven joints give 30
    // bones; twelve would give 33, more than Bones can hold.
    round.push_back(joints.back());
    return round;
}
}

void Clay::Bones::Add(const Joint& from, const Joint& to, const Joint& leaves, const Joint& reaches, float begin)
{
    if (count == Most)
        throw std::length_error("a limb has too many joints");
    const Point3 way = to.at - from.at;
    x[count] = from.at.x;
    y[count] = from.at.y;
    z[count] = from.at.z;
    wayX[count] = way.x;
    wayY[count] = way.y;
    wayZ[count] = way.z;
    perSquare[count] = 1 / std::max(1e-6f, Dot(way, way));
    thick[count] = from.thick;
    taper[count] = to.thick - from.thick;
    start[count] = begin;
    length[count] = Length(way);
    // The skin of a limb that gets thicker belongs to a place further on than the one next to it.
    const float steep = std::clamp(taper[count] / std::max(1e-5f, length[count]), -0.95f, 0.95f);
    // The tangent of the skin's slope, per length, turns metres off the axis into a part of the
    // way. A bone 1 long that thickens by 0.6 gets 0.6 / 0.8 = 0.75, so a place 0.2 off the axis
    // belongs 0.15 further on. The clamp keeps the root above zero.
    shift[count] = steep / std::sqrt(1 - steep * steep) / std::max(1e-5f, length[count]);
    // Factors of t, its square and its cube in a Hermite curve. They add up to way, so t 1 lands
    // on the next joint, with the slope that the next bone starts with.
    bends[count] = {leaves,
                    {way * 3 - leaves.at * 2 - reaches.at, taper[count] * 3 - leaves.thick * 2 - reaches.thick},
                    {leaves.at + reaches.at - way * 2, leaves.thick + reaches.thick - taper[count] * 2}};
    ++count;
}

void Clay::Bones::Add(const Bones& others, int nth)
{
    // A new field of Numbers has to be named here too, or the bones that Near picks out would
    // carry unset values.
    for (Numbers Bones::*numbers :
         {&Bones::x, &Bones::y, &Bones::z, &Bones::wayX, &Bones::wayY, &Bones::wayZ, &Bones::perSquare, &Bones::thick,
          &Bones::taper, &Bones::shift, &Bones::start, &Bones::length, &Bones::least, &Bones::most})
        (this->*numbers)[count] = (others.*numbers)[nth];
    bends[count] = others.bends[nth];
    ++count;
}

void Clay::Bones::Measure(Point3 p, float flat, Numbers& distances, Numbers& parts) const
{
    const float thin = 1 / flat;
    for (int i = 0; i < count; ++i) {
        const float dx = p.x - x[i], dy = p.y - y[i], dz = p.z - z[i];
        const float next = (dx * wayX[i] + dy * wayY[i] + dz * wayZ[i]) * perSquare[i];
        const float offX = dx - wayX[i] * next, offY = dy - wayY[i] * next, offZ = (dz - wayZ[i] * next) * thin;
        const float off = std::sqrt(offX * offX + offY * offY + offZ * offZ);
        const float part = std::min(1.0f, std::max(0.0f, next + off * shift[i]));
        const float ax = dx - wayX[i] * part, ay = dy - wayY[i] * part, az = (dz - wayZ[i] * part) * thin;
        parts[i] = part;
        distances[i] = std::sqrt(ax * ax + ay * ay + az * az) - thick[i] - taper[i] * part;
    }
}

// Takes the rough place along the bone in part and leaves the refined one there for the caller.
float Clay::Bones::Measure(int nth, Point3 p, float flat, float& part) const
{
    const Joint &first = bends[nth][0], &second = bends[nth][1], &third = bends[nth][2];
    const Point3 from = Point3{x[nth], y[nth], z[nth]} - p;
    const auto seen = [flat](Point3 way) { return Point3{way.x, way.y, way.z / flat}; };
    const auto away = [&](float t) { return seen(from + (first.at + (second.at + third.at * t) * t) * t); };
    // The straight bone has nearly found the place whose skin is nearest; Newton's method takes the last steps to where
    // the distance no longer changes faster than the limb swells.
    for (int step = 0; step < 2; ++step) {
        const Point3 here = away(part), way = seen(first.at + (second.at * 2 + third.at * (3 * part)) * part),
                     bend = seen(second.at * 2 + third.at * (6 * part));
        const float far = Length(here) + 1e-6f, along = Dot(here, way) / far, square = Dot(way, way) / far + 1e-6f,
                    swells = first.thick + (second.thick * 2 + third.thick * (3 * part)) * part,
                    bulges = second.thick * 2 + third.thick * (6 * part);
        const float curve = square + (Dot(here, bend) - along * along) / far - bulges;
        // Where the curvature is small or negative, Newton's step would run far off or the wrong
        // way, so the divisor is at least 0.3 of square. Least and most hold the place near its
        // own bone.
        part = std::clamp(part - (along - swells) / std::max(square * 0.3f, curve), least[nth], most[nth]);
    }
    return Length(away(part)) - thick[nth] - (first.thick + (second.thick + third.thick * part) * part) * part;
}

void Clay::Limb(const std::vector<Joint>& bends, const Skin& skin, const Form& form)
{
    const std::vector<Joint> joints = Rounded(bends);
    // The skin's index is taken before the skin is stored, so both lists must grow together below.
    // The fifth and sixth values narrow the seam of hard limbs and shrink distances that depth
    // stretched by 1 / flat or grain makes change faster; otherwise a ray could step through the
    // skin.
    Part limb{{},
              0,
              form.flat,
              form.rough,
              mSoft * (form.isHard ? 0.15f : form.flat),
              form.flat * (form.rough > 0 ? 0.6f : 1),
              mSkins.size(),
              {}};
    // Where the limb goes at a joint: from the one before to the next.
    const auto way = [&](std::size_t nth) {
        const std::size_t from = nth > 0 ? nth - 1 : 0, to = std::min(nth + 1, joints.size() - 1);
        const float share = 1.0f / (to - from);
        return Joint{(joints[to].at - joints[from].at) * share, (joints[to].thick - joints[from].thick) * share};
    };
    float start = 0;
    for (std::size_t i = 0; i + 1 < joints.size(); ++i) {
        limb.bones.Add(joints[i], joints[i + 1], way(i), way(i + 1), start);
        // Neighbours overlap a little, so that no seam shows where they meet.
        limb.bones.least[i] = i > 0 ? -0.2f : 0;
        limb.bones.most[i] = i + 2 < joints.size() ? 1.2f : 1;
        start += Length(joints[i + 1].at - joints[i].at);
    }
    for (const Joint& joint : joints)
        limb.middle = limb.middle + joint.at * (1.0f / joints.size());
    for (const Joint& joint : joints)
        limb.reach = std::max(limb.reach, Length(joint.at - limb.middle) + joint.thick + form.rough);
    mSkins.push_back(skin);
    mParts.push_back(limb);
}

float Clay::Part::Distance(Point3 p, float* along) const
{
    Bones::Numbers distances, parts;
    bones.Measure(p, flat, distances, parts);
    const float nearest = *std::min_element(distances.begin(), distances.begin() + bones.count);
    // Between two bones a place belongs to both.
    float distance = 0, all = 0, way = 0;
    for (int i = 0; i < bones.count; ++i) {
        // Shares fall from 1 for the nearest bone to 0 for one 0.11 of its thickness further away.
        // With thick 0.1, a bone 0.0055 further gets 0.5, squared 0.25, so the two weigh 0.8 and
        // 0.2.
        float share = 1 - (distances[i] - nearest) / std::max(1e-5f, 0.11f * bones.thick[i]);
        if (share <= 0)
            continue;
        share *= share;
        // This refines parts[i], which the next line reads, so the order matters.
        distance += share * bones.Measure(i, p, flat, parts[i]);
        way += share * (bones.start[i] + bones.length[i] * parts[i]);
        all += share;
    }
    distance /= all;
    if (along)
        *along = way / all;
    // Beyond the reach of its neighbours nobody sees the grain.
    if (rough > 0 && distance < rough * 2 + soft * 2) {
        const float grain = 0.26f / std::sqrt(rough);
        distance -= rough * Layers((p.x + 0.6f * p.z) * grain, (p.y + 0.5f * p.z) * grain, 4);
    }
    return distance * steep;
}

float Clay::Distance(const Parts& parts, Point3 p, bool isRough)
{
    float distance = 1e3f;
    for (const Part& part : parts) {
        const float least = part.AtLeast(p);
        // Join changes nothing once two distances differ by soft, so a limb whose ball is that
        // much further away needs no closer look.
        if (least >= distance + part.soft)
            continue;
        distance =
            isRough && least > part.soft * 2 ? std::min(distance, least) : Join(distance, part.Distance(p), part.soft);
    }
    return distance;
}

Clay::Parts Clay::Near(Point3 middle, float reach) const
{
    Parts near;
    for (const Part& part : mParts) {
        const float dx = part.middle.x - middle.x, dy = part.middle.y - middle.y, far = part.reach + reach;
        if (dx * dx + dy * dy > far * far)
            continue;
        // Seen from the front, depth doesn't matter.
        Bones flat = part.bones;
        // The bones are laid flat into the plane of middle. Their perSquare still counts the old
        // depth and has to be reckoned anew, or places along them would come out wrong.
        flat.z.fill(middle.z);
        flat.wayZ.fill(0);
        for (int i = 0; i < flat.count; ++i)
            flat.perSquare[i] = 1 / std::max(1e-6f, flat.wayX[i] * flat.wayX[i] + flat.wayY[i] * flat.wayY[i]);
        Bones::Numbers distances, parts;
        flat.Measure(middle, 1, distances, parts);
        Part seen = part;
        seen.bones.count = 0;
        for (int i = 0; i < flat.count; ++i)
            if (distances[i] < reach + part.rough + 0.3f * std::fabs(flat.taper[i]))
                seen.bones.Add(part.bones, i);
        if (seen.bones.count > 0)
            near.push_back(seen);
    }
    return near;
}

std::pair<Point3, float> Clay::Meet(const Parts& near, Point3 from, float pixel)
{
    float nearest = 1e3f;
    Point3 closest = from;
    const float end = -from.z;
    for (int step = 0; step < 160 && from.z > end && nearest > pixel * 0.05f; ++step) {
        const float distance = Distance(near, from, true);
        if (distance < nearest) {
            nearest = distance;
            closest = from;
        }
        // Blended and hewn distances aren't exact, so the step stays short of what they promise.
        from.z -= distance * 0.85f;
    }
    return {closest, nearest};
}

Point3 Clay::Facing(const Parts& near, Point3 p, float step)
{
    const float here = Distance(near, p);
    const Point3 slope{Distance(near, p + Point3{step, 0, 0}) - here, Distance(near, p + Point3{0, step, 0}) - here,
                       Distance(near, p + Point3{0, 0, step}) - here};
    return slope * (1 / std::max(1e-6f, Length(slope)));
}

Pixel Clay::Colour(const Parts& near, Point3 p) const
{
    // Skins fade into each other where limbs grow together; hard parts end sharply.
    float nearest = 1e3f, seam = 1;
    // The nearest limb sets both the start and the width of the fade, so a first pass must find
    // it. With no limbs at all, the sum of shares below would be 0, which is why Bake skips empty
    // blocks.
    for (const Part& part : near)
        if (const float distance = part.Distance(p); distance < nearest) {
            nearest = distance;
            seam = part.soft * 0.5f;
        }
    Pixel sum{};
    float all = 0;
    for (const Part& part : near) {
        float along;
        const float share = 1 - (part.Distance(p, &along) - nearest) / seam;
        if (share <= 0)
            continue;
        sum += mSkins[part.skin](p, along) * (share * share);
        all += share * share;
    }
    return sum * (1 / all);
}

Pixel Clay::Lit(const Light& light, Point3 p, Point3 normal) const
{
    // Here x is ahead and z towards the eye, so the sun is put ahead whichever way the body is
    // turned, and its depth changes sign.
    const Point3 sun{std::fabs(light.toSun[0]), light.toSun[1], -light.toSun[2]};
    float sunny = 1;
    // Seven steps towards the sun, from 0.5 to about 12 times mSoft. A distance of 0.27 of the way
    // or more leaves full light. It asks mParts, since what throws the shadow may lie outside the
    // block of pixels, and starts a little off the skin so that the place doesn't shade itself.
    for (float way = mSoft * 0.5f; way < mSoft * 14; way *= 1.7f)
        sunny = std::min(sunny, 0.4f + 2.2f * Distance(mParts, p + normal * (mSoft * 0.2f) + sun * way) / way);
    // Hollows see less of the sky.
    const float open = Clamp01(0.35f + 0.65f * Distance(mParts, p + normal * mSoft) / mSoft);
    // The light goes a little round every corner, and the ground throws some of it back.
    const float facing = Clamp01(0.16f + 0.84f * Dot(normal, sun));
    return light.shade * ((0.66f + 0.30f * normal.y) * open) +
           light.sun * (facing * Clamp01(sunny) + 0.10f * Clamp01(-normal.y) * open + 0.06f);
}

Sprite Clay::Bake(const Light& light, float scale, float below) const
{
    // Limbs swell a little where they grow together.
    const float spare = mSoft * 0.6f;
    float left = 0, right = 0, top = 0, front = 0;
    for (const Part& part : mParts)
        for (int i = 0; i < part.bones.count; ++i)
            for (const float end : {0.0f, 1.0f}) {
                const Bones& bones = part.bones;
                const float thick = bones.thick[i] + bones.taper[i] * end + spare, x = bones.x[i] + bones.wayX[i] * end;
                left = std::min(left, x - thick);
                right = std::max(right, x + thick);
                top = std::max(top, bones.y[i] + bones.wayY[i] * end + thick);
                front = std::max(front, std::fabs(bones.z[i] + bones.wayZ[i] * end) + thick);
            }
    const float pixel = 1 / scale, forward = light.Forward();
    const int width = static_cast<int>((right - left) * scale) + 4,
              height = static_cast<int>((top + below) * scale) + 2;
    // Two pixels stay free on either side. With left -0.25, right 0.5 and scale 100 the width is
    // 79, and the foot lies at 27, or at 52 when the body is mirrored.
    Sprite sprite{Image(width, height), (forward > 0 ? -left : right) * scale + 2, top * scale + 2, scale};
    const auto place = [&](float x, float y) {
        return Point3{(x - sprite.footX) * pixel * forward, (sprite.footY - y) * pixel, front};
    };
    // Pixels that lie together see the same few limbs.
    constexpr int Block = 8;
    for (int blockY = 0; blockY < height; blockY += Block)
        for (int blockX = 0; blockX < width; blockX += Block) {
            // From the middle of a block to its corner is 5.7 pixels, and 6.4 are taken; mSoft
            // adds limbs that only swell the skin here.
            const Parts near = Near(place(blockX + Block * 0.5f, blockY + Block * 0.5f), Block * 0.8f * pixel + mSoft);
            for (int y = blockY; y < std::min(height, blockY + Block) && !near.empty(); ++y)
                for (int x = blockX; x < std::min(width, blockX + Block); ++x) {
                    const auto [at, away] = Meet(near, place(x + 0.5f, y + 0.5f), pixel);
                    // Meet stops within 0.05 of a pixel, which gives full cover; a ray that passes
                    // half a pixel away gets 0.55, which softens the outline.
                    const float cover = Clamp01(1.05f - away * scale);
                    if (cover > 0)
                        sprite.picture.At(x, y) = WithCover(
                            Colour(near, at) * Lit(light, at, Facing(near, at, std::max(pixel, mSoft * 0.04f))), cover);
                }
        }
    return sprite;
}
