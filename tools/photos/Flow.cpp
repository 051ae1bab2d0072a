/*
 * Shrinks each picture of a film to the mean colours of a grid of squares and keeps how far it is
 * from the one before. Add must see the pictures in order; Fault then compares the step at the
 * seam, or those at both ends, with ordinary ones.
 */
#include "tools/photos/Flow.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int AcrossPicture = 45; // squares
constexpr int Samples = 4;        // of a square, each way

// Steps that can hardly be seen are as good as none.
constexpr float Hardly = 0.3f;
bool IsJump(float step, float usual)
{
    // In a still film twice the usual step would be next to nothing; with a usual step of 0 the
    // limit is 0.6.
    return step > 2 * (usual + Hardly);
}
}

void Flow::Add(const std::vector<std::uint8_t>& bytes)
{
    const int size = std::max(Samples, mWidth / AcrossPicture);
    Squares squares;
    for (int top = 0; top + size <= mHeight; top += size)
        for (int left = 0; left + size <= mWidth; left += size) {
            int sum[3] = {};
            // Sixteen pixels stand for a square: one 24 wide is read at 0, 6, 12 and 18 each way.
            for (int i = 0; i < Samples * Samples; ++i) {
                const int x = left + i % Samples * size / Samples, y = top + i / Samples * size / Samples;
                const std::uint8_t* pixel = &bytes[(static_cast<std::size_t>(y) * mWidth + x) * 3];
                for (int c = 0; c < 3; ++c)
                    sum[c] += pixel[c];
            }
            for (const int colour : sum)
                squares.push_back(static_cast<float>(colour) / (Samples * Samples));
        }
    if (mFirst.empty())
        mFirst = squares;
    else
        mSteps.push_back(Step(mLast, squares));
    mLast = std::move(squares);
}

float Flow::Step(const Squares& from, const Squares& to)
{
    float sum = 0;
    for (std::size_t i = 0; i < from.size(); ++i)
        sum += (to[i] - from[i]) * (to[i] - from[i]);
    return std::sqrt(sum / static_cast<float>(from.size()));
}

std::string Flow::Fault(bool isLoop) const
{
    // Fewer than five pictures pass without a verdict.
    if (mSteps.size() < 4)
        return "";
    if (isLoop) {
        // The step four fifths up the sorted list counts as usual, the ninth of ten, so a rare cut
        // doesn't raise the limit.
        std::vector<float> sorted = mSteps;
        std::ranges::sort(sorted);
        return IsJump(Step(mLast, mFirst), sorted[sorted.size() * 4 / 5]) ? "its end doesn't meet its beginning" : "";
    }
    if (IsJump(mSteps[0], std::max(mSteps[1], mSteps[2])))
        return "it begins with a picture that doesn't belong";
    const auto last = mSteps.rbegin();
    return IsJump(last[0], std::max(last[1], last[2])) ? "it ends with a picture that doesn't belong" : "";
}
