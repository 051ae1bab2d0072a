#pragma once

#include "tools/art/Picture.h"

#include <array>
#include <optional>
#include <string>

// One named picture of an atlas and where it was packed.
struct Sprite
{
    std::string name;
    Picture picture;
    std::optional<std::array<int, 4>> border; // left, bottom, right, top: what keeps its size when stretched
    std::optional<std::array<double, 2>> pivot;
    int page = 0;
    int x = 0;
    int y = 0;
};
