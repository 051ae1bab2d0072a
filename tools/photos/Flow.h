#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Watches the pictures of a film go by, small, and finds where it begins, ends or loops with one that doesn't belong:
// the step there is much larger than those beside it.
class Flow
{
public:
    Flow(int width, int height) : mWidth(width), mHeight(height) {}

    // Three bytes a pixel.
    void Add(const std::vector<std::uint8_t>& bytes);
    // Nothing when all is well.
    std::string Fault(bool isLoop) const;

private:
    // The means of little squares, as an eye sees it that doesn't count pixels.
    using Squares = std::vector<float>;
    static float Step(const Squares& from, const Squares& to);

    int mWidth, mHeight;
    Squares mFirst, mLast;
    std::vector<float> mSteps;
};
