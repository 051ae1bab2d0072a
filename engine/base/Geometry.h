#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Engine {

// A place, a way or a size in canvas units; y points up.
struct Vec2
{
    float x = 0, y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
    friend Vec2 operator*(float f, Vec2 a) { return a * f; }
    friend Vec2 operator/(Vec2 a, float f) { return {a.x / f, a.y / f}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    friend bool operator==(Vec2, Vec2) = default;
};

inline float Dot(Vec2 a, Vec2 b)
{
    return a.x * b.x + a.y * b.y;
}
inline float Length(Vec2 a)
{
    return std::sqrt(Dot(a, a));
}
inline float Distance(Vec2 a, Vec2 b)
{
    return Length(a - b);
}
inline float Lerp(float a, float b, float t)
{
    return a + (b - a) * t;
}
inline Vec2 Lerp(Vec2 a, Vec2 b, float t)
{
    return a + (b - a) * t;
}

struct Vec3
{
    float x = 0, y = 0, z = 0;

    friend bool operator==(const Vec3&, const Vec3&) = default;
};

// Four numbers: what a tween moves and a shader takes.
struct Vec4
{
    float x = 0, y = 0, z = 0, w = 0;

    friend bool operator==(const Vec4&, const Vec4&) = default;
};

// A rectangle from its lower left corner.
struct Rect
{
    float x = 0, y = 0, width = 0, height = 0;

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Size() const { return {width, height}; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Has(Vec2 point) const { return point.x >= x && point.x < Right() && point.y >= y && point.y < Top(); }
    friend bool operator==(const Rect&, const Rect&) = default;
};

inline Rect Intersection(const Rect& a, const Rect& b)
{
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x), std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}

// Distances from the four edges of a rectangle.
struct Edges
{
    float left = 0, bottom = 0, right = 0, top = 0;

    friend bool operator==(const Edges&, const Edges&) = default;
};

// Red, green, blue and alpha from 0 to 1.
struct Color
{
    float r = 1, g = 1, b = 1, a = 1;

    static Color Hex(std::uint32_t rgb, float alpha = 1)
    {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend Color operator*(const Color& p, const Color& q) { return {p.r * q.r, p.g * q.g, p.b * q.b, p.a * q.a}; }
    friend bool operator==(const Color&, const Color&) = default;
};

inline Color Lerp(const Color& a, const Color& b, float t)
{
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// Four bytes as the graphics card wants them, clamped and rounded.
std::uint32_t Packed(const Color& color);

inline constexpr float DegreesToRadians = 3.14159265358979f / 180;

// Where a node's own space lies in another: x' = xx·x + xy·y + dx, y' = yx·x + yy·y + dy.
struct Affine
{
    float xx = 1, xy = 0, yx = 0, yy = 1, dx = 0, dy = 0;

    Vec2 operator()(Vec2 p) const { return {xx * p.x + xy * p.y + dx, yx * p.x + yy * p.y + dy}; }
    Vec2 Direction(Vec2 v) const { return {xx * v.x + xy * v.y, yx * v.x + yy * v.y}; }
    // None of it is left where the space has collapsed to a line (scale 0): everything maps to the origin then.
    Affine Inverse() const;
    friend Affine operator*(const Affine& a, const Affine& b)
    {
        return {a.xx * b.xx + a.xy * b.yx, a.xx * b.xy + a.xy * b.yy,        a.yx * b.xx + a.yy * b.yx,
                a.yx * b.xy + a.yy * b.yy, a.xx * b.dx + a.xy * b.dy + a.dx, a.yx * b.dx + a.yy * b.dy + a.dy};
    }
};

}
