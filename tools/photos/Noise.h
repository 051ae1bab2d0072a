#pragma once

#include <cstdint>

// Smooth noise from -1 to 1, the same for the same place.
float Noise(float x, float y);

// The same with how steeply it rises to the right and onwards.
struct Sloped
{
    float value, x, y;
};
Sloped NoiseSlope(float x, float y);

// Noise of several sizes added up, each half as large and half as strong as the one before; about -1 to 1.
float Layers(float x, float y, int count);

// The same with sharp crests, like mountain ridges; 0 to 1.
float Ridges(float x, float y, int count);

// Mountains that water and ice have worked on: the flanks lose their small bumps and run down between sharp ridges;
// about 0 to 1.
float Massif(float x, float y, int count);

// How far a place is from the border of the cell it lies in: ground that dries breaks into such cells.
float Cracks(float x, float y);

// A small repeatable source of chance.
class Dice
{
public:
    explicit Dice(std::uint32_t seed) : mState(seed * 747796405u + 2891336453u) { Next(); }

    float Roll() { return static_cast<float>(Next() >> 8) / 16777216.0f; }
    float Roll(float from, float to) { return from + (to - from) * Roll(); }
    int Pick(int count) { return static_cast<int>(Roll() * static_cast<float>(count)); }

private:
    std::uint32_t Next()
    {
        mState = mState * 747796405u + 2891336453u;
        const std::uint32_t word = ((mState >> ((mState >> 28u) + 4u)) ^ mState) * 277803737u;
        return (word >> 22u) ^ word;
    }

    std::uint32_t mState;
};
