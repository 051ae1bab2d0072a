#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"

#include <functional>
#include <map>
#include <string>

// What a plant shall look like. The height is given in pixels.
struct PlantOrder
{
    const std::string& season;
    const Light& light;
    std::uint32_t seed;
    float height;
};

// One kind of plant: how high it grows, and how it is painted.
struct PlantKind
{
    float metres;
    std::function<Sprite(const PlantOrder&)> paint;
};

// By the names that scenes use.
using PlantKinds = std::map<std::string, PlantKind>;

const PlantKinds& Trees();    // and bushes
const PlantKinds& Flowers();  // and grasses
const PlantKinds& Wildwood(); // what grows in far lands
