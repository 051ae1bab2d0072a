#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"

#include <array>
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

// Flat limbs are thinner towards the eye, hard ones don't grow into others, and rough ones are hewn, in metres.
struct ClayForm
{
    float flat = 1;
    bool isHard = false;
    float rough = 0;
};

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

    using Form = ClayForm;
    static constexpr Form Hard{1, true, 0};

    // Runs smoothly through its joints.
    void Limb(const std::vector<Joint>& joints, const Skin& skin, const Form& form = {});
    // Below is how far down it can be seen, in metres.
    Sprite Bake(const Light& light, float scale, float below) const;

private:
    // The bones of a limb, number by number, so that the distances to several are reckoned at once.
    struct Bones
    {
        static constexpr int Most = 32;
        using Numbers = std::array<float, Most>;

        // The limb leaves one joint and reaches the other in the directions given, so that it runs smoothly through
        // both.
        void Add(const Joint& from, const Joint& to, const Joint& leaves, const Joint& reaches, float start);
        void Add(const Bones& others, int nth);
        // How far a place roughly is from the skin of each, and how far along each it is, from 0 to 1.
        void Measure(Point3 p, float flat, Numbers& distances, Numbers& parts) const;
        // The same exactly for one of them.
        float Measure(int nth, Point3 p, float flat, float& part) const;

        int count = 0;
        Numbers x, y, z, wayX, wayY, wayZ, perSquare, thick, taper, shift, start, length;
        // Between which parts of its way each bone may be the nearest.
        Numbers least, most;
        // How a limb goes on from a joint, by the part of the bone, its square and its cube.
        std::array<std::array<Joint, 3>, Most> bends;
    };
    // A limb and the ball that holds it.
    struct Part
    {
        float Distance(Point3 p, float* along = nullptr) const;
        float AtLeast(Point3 p) const { return (Length(p - middle) - reach) * steep; }

        Point3 middle;
        float reach, flat, rough, soft, steep;
        std::size_t skin;
        Bones bones;
    };
    using Parts = std::vector<Part>;

    // Roughly is enough for a ray that is still far away: never more than it is.
    static float Distance(const Parts& parts, Point3 p, bool isRough = false);
    // What can be seen of the body round a place that a ray from the eye goes through.
    Parts Near(Point3 middle, float reach) const;
    // Where such a ray meets the body, or passes it most closely, and how far from its skin that is.
    static std::pair<Point3, float> Meet(const Parts& near, Point3 from, float pixel);
    static Point3 Facing(const Parts& near, Point3 p, float step);
    Pixel Colour(const Parts& near, Point3 p) const;
    // Sun and sky on a place that looks so, with what the body keeps from it.
    Pixel Lit(const Light& light, Point3 p, Point3 normal) const;

    float mSoft;
    Parts mParts;
    std::vector<Skin> mSkins;
};
