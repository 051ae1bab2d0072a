#include "tools/photos/Clay.h"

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
    const float near = std::max(0.0f, soft - std::fabs(a - b)) / soft;
    return std::min(a, b) - near * near * soft * 0.25f;
}
}

void Clay::Limb(const std::vector<Joint>& joints, const Skin& skin, float flat, bool isHard)
{
    const int number = static_cast<int>(mSkins.size());
    mSkins.push_back(skin);
    float start = 0;
    for (std::size_t i = 0; i + 1 < joints.size(); ++i) {
        const Point3 way = joints[i + 1].at - joints[i].at;
        const float length = Length(way);
        mBones.push_back({joints[i].at, way, joints[i].thick, joints[i + 1].thick, flat,
                          mSoft * (isHard ? 0.15f : flat), start, length, std::max(1e-6f, Dot(way, way)), number});
        start += length;
    }
}

float Clay::Bone::Distance(Point3 p, float* along) const
{
    const Point3 off = p - from;
    const float part = Clamp01(Dot(off, way) / square);
    Point3 away = off - way * part;
    away.z /= flat;
    if (along)
        *along = start + length * part;
    return (Length(away) - Mix(thickFrom, thickTo, part)) * flat;
}

float Clay::Distance(const Bones& bones, Point3 p)
{
    float distance = 1e3f;
    for (const Bone* bone : bones)
        distance = Join(distance, bone->Distance(p), bone->soft);
    return distance;
}

Pixel Clay::Colour(const Bones& bones, Point3 p) const
{
    // Skins fade into each other where limbs grow together; hard parts end sharply.
    float nearest = 1e3f, seam = 1;
    for (const Bone* bone : bones)
        if (const float distance = bone->Distance(p); distance < nearest) {
            nearest = distance;
            seam = bone->soft * 0.5f;
        }
    Pixel sum{};
    float all = 0;
    for (const Bone* bone : bones) {
        float along;
        const float part = 1 - (bone->Distance(p, &along) - nearest) / seam;
        if (part <= 0)
            continue;
        sum += mSkins[bone->skin](p, along) * (part * part);
        all += part * part;
    }
    return sum * (1 / all);
}

Pixel Clay::Lit(const Light& light, const Bones& all, Point3 p, Point3 normal) const
{
    const Point3 sun{std::fabs(light.toSun[0]), light.toSun[1], -light.toSun[2]};
    float sunny = 1;
    for (float way = mSoft * 0.5f; way < mSoft * 14; way *= 1.7f)
        sunny = std::min(sunny, 0.4f + 2.2f * Distance(all, p + normal * (mSoft * 0.2f) + sun * way) / way);
    // Hollows see less of the sky.
    const float open = Clamp01(0.35f + 0.65f * Distance(all, p + normal * mSoft) / mSoft);
    // The light goes a little round every corner, and the ground throws some of it back.
    const float facing = Clamp01(0.16f + 0.84f * Dot(normal, sun));
    return light.shade * ((0.66f + 0.30f * normal.y) * open) +
           light.sun * (facing * Clamp01(sunny) + 0.10f * Clamp01(-normal.y) * open + 0.06f);
}

Sprite Clay::Bake(const Light& light, float scale) const
{
    Bones all;
    float left = 0, right = 0, top = 0, low = 0, front = 0;
    for (const Bone& bone : mBones) {
        all.push_back(&bone);
        for (const auto& [at, thick] : {std::pair{bone.from, bone.thickFrom}, {bone.from + bone.way, bone.thickTo}}) {
            left = std::min(left, at.x - thick);
            right = std::max(right, at.x + thick);
            top = std::max(top, at.y + thick);
            low = std::min(low, at.y - thick);
            front = std::max(front, at.z + thick);
        }
    }
    const float pixel = 1 / scale, forward = light.Forward();
    const int width = static_cast<int>((right - left) * scale) + 4, height = static_cast<int>((top - low) * scale) + 4;
    Sprite sprite{Image(width, height), (forward > 0 ? -left : right) * scale + 2, top * scale + 2, scale};
    // Only what is near a block of pixels can be seen there.
    constexpr int Block = 8;
    Bones near;
    for (int blockY = 0; blockY < height; blockY += Block)
        for (int blockX = 0; blockX < width; blockX += Block) {
            const auto place = [&](float x, float y) {
                return Point3{(x - sprite.footX) * pixel * forward, (sprite.footY - y) * pixel, 0};
            };
            const Point3 middle = place(blockX + Block * 0.5f, blockY + Block * 0.5f);
            near.clear();
            for (const Bone& bone : mBones) {
                const Bone flat{{bone.from.x, bone.from.y, 0},
                                {bone.way.x, bone.way.y, 0},
                                bone.thickFrom,
                                bone.thickTo,
                                1,
                                0,
                                0,
                                0,
                                std::max(1e-6f, bone.way.x * bone.way.x + bone.way.y * bone.way.y),
                                0};
                if (flat.Distance(middle) - 0.3f * std::fabs(bone.thickFrom - bone.thickTo) <
                    Block * 0.8f * pixel + mSoft)
                    near.push_back(&bone);
            }
            if (near.empty())
                continue;
            for (int y = blockY; y < std::min(height, blockY + Block); ++y)
                for (int x = blockX; x < std::min(width, blockX + Block); ++x) {
                    Point3 p = place(x + 0.5f, y + 0.5f), closest = p;
                    p.z = front + pixel;
                    float nearest = 1e3f;
                    for (int step = 0; step < 160 && p.z > -front - pixel; ++step) {
                        const float distance = Distance(near, p);
                        if (distance < nearest) {
                            nearest = distance;
                            closest = p;
                        }
                        if (distance < pixel * 0.05f)
                            break;
                        p.z -= distance * 0.85f;
                    }
                    const float cover = Clamp01(1.05f - nearest * scale);
                    if (cover <= 0)
                        continue;
                    const float step = std::max(pixel, mSoft * 0.04f), here = Distance(near, closest);
                    Point3 normal{Distance(near, closest + Point3{step, 0, 0}) - here,
                                  Distance(near, closest + Point3{0, step, 0}) - here,
                                  Distance(near, closest + Point3{0, 0, step}) - here};
                    normal = normal * (1 / std::max(1e-6f, Length(normal)));
                    const Pixel colour = Colour(near, closest) * Lit(light, all, closest, normal);
                    sprite.picture.At(x, y) = WithCover(colour, cover);
                }
        }
    return sprite;
}
