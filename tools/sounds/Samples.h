#pragma once

#include <vector>

namespace Sounds {

constexpr int kRate = 44100;

// What one ear hears, from -1 to 1.
using Samples = std::vector<float>;

struct Stereo
{
    Samples left;
    Samples right;

    explicit Stereo(std::size_t length) : left(length), right(length) {}
    std::size_t Length() const { return left.size(); }
};

inline std::size_t Frames(double seconds)
{
    return static_cast<std::size_t>(seconds * kRate + 0.5);
}

}
