/*
 * Computes gradient noise from one table of shuffled numbers and unit directions, and builds
 * patterns for land on it. Noise and NoiseSlope blend the four corners of a grid cell; the layered
 * functions add them up over finer and finer grids, and Cracks uses Noise to scatter its cell
 * centres. The table has a fixed seed, so every run gives the same land. It is filled during
 * static initialisation, so no other file's static initialiser may ask for noise.
 */
#include "tools/photos/Noise.h"

#include <array>
#include <cmath>

namespace {
// The second 256 entries repeat the first, so the largest index, 255 + 255 + 1 = 511, needs no
// wrapping.
struct Slopes
{
    std::array<float, 512> x, y;
    std::array<std::uint8_t, 512> order;

    Slopes()
    {
        Dice dice(77);
        for (int i = 0; i < 256; ++i)
            order[i] = static_cast<std::uint8_t>(i);
        // Only swaps, so each number from 0 to 255 stays in the table exactly once.
        for (int i = 255; i > 0; --i)
            std::swap(order[i], order[dice.Pick(i + 1)]);
        for (int i = 0; i < 256; ++i) {
            const float angle = static_cast<float>(i) * 6.2831853f / 256;
            x[i] = x[i + 256] = std::cos(angle);
            y[i] = y[i + 256] = std::sin(angle);
            order[i + 256] = order[i];
        }
    }
};

const Slopes slopes;
}

float Noise(float x, float y)
{
    const float floorX = std::floor(x), floorY = std::floor(y);
    // The mask wraps negative cells too, -1 to 255; the pattern repeats every 256 units.
    const int xi = static_cast<int>(floorX) & 255, yi = static_cast<int>(floorY) & 255;
    const float fx = x - floorX, fy = y - floorY;
    // This weight is flat at 0 and 1, so neighbouring cells meet without a crease.
    const float sx = fx * fx * fx * (fx * (fx * 6 - 15) + 10), sy = fy * fy * fy * (fy * (fy * 6 - 15) + 10);
    const int left = slopes.order[xi], right = slopes.order[xi + 1];
    const auto corner = [](int index, float dx, float dy) { return slopes.x[index] * dx + slopes.y[index] * dy; };
    const float a = corner(slopes.order[left + yi], fx, fy), b = corner(slopes.order[right + yi], fx - 1, fy);
    const float c = corner(slopes.order[left + yi + 1], fx, fy - 1);
    const float d = corner(slopes.order[right + yi + 1], fx - 1, fy - 1);
    const float top = a + (b - a) * sx, low = c + (d - c) * sx;
    // With unit directions the blend stays within about 0.71, which 1.5 stretches to about 1.
    return (top + (low - top) * sy) * 1.5f;
}

Sloped NoiseSlope(float x, float y)
{
    const float floorX = std::floor(x), floorY = std::floor(y);
    const int xi = static_cast<int>(floorX) & 255, yi = static_cast<int>(floorY) & 255;
    const float fx = x - floorX, fy = y - floorY;
    const auto blend = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    // The derivative of blend.
    const auto turn = [](float t) { return 30 * t * t * (t * (t - 2) + 1); };
    const float sx = blend(fx), sy = blend(fy);
    const int left = slopes.order[xi], right = slopes.order[xi + 1];
    const int a = slopes.order[left + yi], b = slopes.order[right + yi], c = slopes.order[left + yi + 1],
              d = slopes.order[right + yi + 1];
    const auto corner = [](int index, float dx, float dy) { return slopes.x[index] * dx + slopes.y[index] * dy; };
    const float va = corner(a, fx, fy), vb = corner(b, fx - 1, fy), vc = corner(c, fx, fy - 1),
                vd = corner(d, fx - 1, fy - 1);
    const auto mix = [&](float at00, float at10, float at01, float at11) {
        const float top = at00 + (at10 - at00) * sx, low = at01 + (at11 - at01) * sx;
        return top + (low - top) * sy;
    };
    // The weights change with the place as well, and this is their share of the slope; the blended
    // corner directions are the other.
    const float towardsX = turn(fx) * ((vb - va) + (vd - vc - vb + va) * sy),
                towardsY = turn(fy) * ((vc - va) + (vd - vc - vb + va) * sx);
    return {mix(va, vb, vc, vd) * 1.5f, (mix(slopes.x[a], slopes.x[b], slopes.x[c], slopes.x[d]) + towardsX) * 1.5f,
            (mix(slopes.y[a], slopes.y[b], slopes.y[c], slopes.y[d]) + towardsY) * 1.5f};
}

float Layers(float x, float y, int count)
{
    float sum = 0, strength = 0.55f;
    for (int i = 0; i < count; ++i) {
        sum += Noise(x, y) * strength;
        strength *= 0.5f;
        // Each layer is turned a little, so that the grid below never shows.
        const float turned = 1.6f * x - 1.2f * y + 17.3f;
        // Needs the old x, hence the detour through turned. The step also doubles the scale, as
        // 1.6 and 1.2 make a vector of length 2.
        y = 1.2f * x + 1.6f * y + 5.1f;
        x = turned;
    }
    return sum;
}

float Ridges(float x, float y, int count)
{
    float sum = 0, strength = 0.5f, last = 1;
    for (int i = 0; i < count; ++i) {
        float crest = 1 - std::fabs(Noise(x, y));
        crest *= crest;
        // Where the layer before had no crest, this one keeps only 0.3 of its strength, so valleys
        // stay smooth.
        sum += crest * strength * (0.3f + 0.7f * last);
        last = crest;
        strength *= 0.5f;
        const float turned = 1.6f * x - 1.2f * y + 11.7f;
        y = 1.2f * x + 1.6f * y + 3.9f;
        x = turned;
    }
    return sum;
}

float Massif(float x, float y, int count)
{
    float sum = 0, strength = 0.5f, steepX = 0, steepY = 0;
    // The axes of a layer, seen from those of the first.
    float ax = 1, ay = 0;
    for (int i = 0; i < count; ++i) {
        const Sloped noise = NoiseSlope(x, y);
        // In the axes of the first layer, or the slopes of different layers couldn't be added up.
        steepX += (noise.x * ax + noise.y * ay) * 0.36f;
        steepY += (noise.y * ax - noise.x * ay) * 0.36f;
        // The steepness so far, this layer's included, weakens the layer: with both slopes at 1 it
        // counts a third.
        sum += strength * (0.5f + 0.62f * noise.value) / (1 + steepX * steepX + steepY * steepY);
        strength *= 0.49f;
        const float turned = 1.6f * x - 1.2f * y + 11.7f;
        y = 1.2f * x + 1.6f * y + 3.9f;
        x = turned;
        // The same turn as that of x and y without the doubling, so the axes keep length 1.
        const float axis = 0.8f * ax - 0.6f * ay;
        ay = 0.6f * ax + 0.8f * ay;
        ax = axis;
    }
    return sum;
}

float Cracks(float x, float y)
{
    const float fx = std::floor(x), fy = std::floor(y);
    float first = 9, second = 9;
    for (int dy = -1; dy <= 1; ++dy)
        for (int dx = -1; dx <= 1; ++dx) {
            const float cx = fx + dx, cy = fy + dy;
            const float ox = x - cx - 0.5f - 0.55f * Noise(cx * 0.71f + 0.5f, cy * 0.53f + 0.2f),
                        oy = y - cy - 0.5f - 0.55f * Noise(cx * 0.37f + 7.3f, cy * 0.91f + 3.7f);
            const float away = std::sqrt(ox * ox + oy * oy);
            // Has to come before first changes. With first 0.5, second 0.9 and away 0.3, second
            // takes over the 0.5 and first then becomes 0.3.
            second = std::min(second, std::max(first, away));
            first = std::min(first, away);
        }
    return second - first;
}
