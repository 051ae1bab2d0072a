#pragma once

#include <cmath>
#include <cstdint>
#include <numbers>

namespace Sounds {

// The same numbers on every computer, so that a score always bakes into the same file.
class Random
{
public:
    explicit Random(std::uint64_t seed) : mState(seed * 0x9E3779B97F4A7C15ull + 1) {}

    // From 0 up to 1.
    double Share()
    {
        mState ^= mState << 13;
        mState ^= mState >> 7;
        mState ^= mState << 17;
        return static_cast<double>((mState * 0x2545F4914F6CDD1Dull) >> 11) * 0x1p-53;
    }
    double Between(double low, double high) { return low + (high - low) * Share(); }
    float Noise() { return static_cast<float>(Share() * 2 - 1); }
    // Mostly near 0, seldom beyond 2 either way: how people miss the beat.
    double Human() { return std::sqrt(-2 * std::log(1 - Share())) * std::cos(2 * std::numbers::pi * Share()); }

private:
    std::uint64_t mState;
};

}
