/*
 * Supplies the colour arithmetic and the grid that the painters share. Rgb turns display colours
 * into linear light, where they are blended as pixels already multiplied by their cover. A grid is
 * one block of cells, row after row; one made by default has a width of zero and no cells.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

// One pixel in linear light: red, green, blue and coverage, colours multiplied by the coverage.
using Pixel = float __attribute__((vector_size(16)));

inline float Clamp01(float v)
{
    return v < 0 ? 0 : (v > 1 ? 1 : v);
}

inline float Mix(float a, float b, float t)
{
    return a + (b - a) * t;
}

inline Pixel Mix(Pixel a, Pixel b, float t)
{
    return a + (b - a) * t;
}

inline float Smooth(float from, float to, float v)
{
    const float t = Clamp01((v - from) / (to - from));
    return t * t * (3 - 2 * t);
}

inline float ToLinear(float display)
{
    return display <= 0.04045f ? display / 12.92f : std::pow((display + 0.055f) / 1.055f, 2.4f);
}

// An opaque colour from its usual 0xRRGGBB notation.
inline Pixel Rgb(std::uint32_t hex)
{
    const auto channel = [hex](int shift) { return ToLinear(static_cast<float>((hex >> shift) & 255) / 255.0f); };
    return Pixel{channel(16), channel(8), channel(0), 1};
}

inline float Brightness(Pixel p)
{
    return p[0] * 0.2126f + p[1] * 0.7152f + p[2] * 0.0722f;
}

// Multiplies the colour and ignores its old alpha, so it must come in opaque.
inline Pixel WithCover(Pixel p, float cover)
{
    return Pixel{p[0] * cover, p[1] * cover, p[2] * cover, cover};
}

// A grid of values with the origin at the top left.
template <typename T>
class Grid
{
public:
    Grid() = default;
    Grid(int width, int height, T value = T{})
        : w(width), h(height), cells(static_cast<std::size_t>(width) * height, value)
    {
    }

    T* Row(int y) { return cells.data() + static_cast<std::size_t>(y) * w; }
    const T* Row(int y) const { return cells.data() + static_cast<std::size_t>(y) * w; }
    T& At(int x, int y) { return Row(y)[x]; }
    const T& At(int x, int y) const { return Row(y)[x]; }
    const T& Near(int x, int y) const { return Row(std::clamp(y, 0, h - 1))[std::clamp(x, 0, w - 1)]; }

    // The value between cell centres, continued beyond the edges.
    T Between(float x, float y) const
    {
        // Cell i has its centre at i + 0.5, so x = 2 becomes 1.5 and takes half of cell 1 and half
        // of cell 2. The grid must not be empty.
        x = std::clamp(x - 0.5f, 0.0f, static_cast<float>(w - 1));
        y = std::clamp(y - 0.5f, 0.0f, static_cast<float>(h - 1));
        const int xi = static_cast<int>(x), yi = static_cast<int>(y);
        const int xn = std::min(xi + 1, w - 1), yn = std::min(yi + 1, h - 1);
        const float fx = x - static_cast<float>(xi), fy = y - static_cast<float>(yi);
        const T* top = Row(yi);
        const T* low = Row(yn);
        return (top[xi] * (1 - fx) + top[xn] * fx) * (1 - fy) + (low[xi] * (1 - fx) + low[xn] * fx) * fy;
    }

    int w = 0, h = 0;
    std::vector<T> cells;
};

using Image = Grid<Pixel>;
