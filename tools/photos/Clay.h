#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"

#include <functional>
#include <vector>

// A place in a body, in metres: ahead, up, and towards the eye.
struct Point3
{
    float x = 0, y = 0, z = 0;

    friend Point3 operator+(Point3 a, Point3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Point3 operator-(Point3 a, Point3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Point3 operator*(Point3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
};

float Length(Point3 p);

// A body of soft clay: limbs that grow into each other, lit as one piece. It stands on 0,0 and looks ahead.
class Clay
{
public:
    // How thick a limb is at a place.
    struct Joint
    {
        Point3 at;
        float thick;
    };
    // What the skin looks like: gets the place, and how far along its limb that is, in metres.
    using Skin = std::function<Pixel(Point3 at, float along)>;

    explicit Clay(float soft) : mSoft(soft) {}

    // A chain of joints. Flat ones are thinner towards the eye; hard ones don't grow into others.
    void Limb(const std::vector<Joint>& joints, const Skin& skin, float flat = 1, bool isHard = false);
    Sprite Bake(const Light& light, float scale) const;

private:
    struct Bone
    {
        Point3 from, way;
        float thickFrom, thickTo, flat, soft, start, length, square;
        int skin;

        float Distance(Point3 p, float* along = nullptr) const;
    };
    using Bones = std::vector<const Bone*>;

    static float Distance(const Bones& bones, Point3 p);
    Pixel Colour(const Bones& bones, Point3 p) const;
    // Sun and sky on a place that looks so, with what the body keeps from it.
    Pixel Lit(const Light& light, const Bones& all, Point3 p, Point3 normal) const;

    float mSoft;
    std::vector<Bone> mBones;
    std::vector<Skin> mSkins;
};
