#pragma once

#include <array>
#include <cstdint>
#include <memory>

struct AVFrame;

namespace Engine {

// One decoded picture of a video: a plane of brightness and two of colour, these half as wide and half as high.
struct VideoFrame
{
    int width = 0;
    int height = 0;
    std::array<const std::uint8_t*, 3> planes = {};
    // Bytes from one row of a plane to the next.
    std::array<int, 3> strides = {};
    // Turns (y, u, v, 1), each from 0 to 1, into red, green and blue: three rows of four, for the shader.
    std::array<float, 12> toRgb = {};

    // Counted from 0 in every pass of a loop.
    std::int64_t number = 0;
    // When it is due and when the next one is, in seconds since the first pass began.
    double time = 0;
    double end = 0;
    // When its own pass began.
    double passStart = 0;

    // Keeps the planes alive.
    std::shared_ptr<AVFrame> picture;
};

}
