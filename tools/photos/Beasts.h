#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"

#include <optional>
#include <set>
#include <string>

// How an animal sets its feet: a part of its step from 0 to 1, walking or at full speed.
struct Gait
{
    float step = 0;
    bool isRunning = false;
};

// Models an animal on four legs; nothing where the name is none. Scale is pixels to a metre.
std::optional<Sprite> PaintBeast(const std::string& name, const Light& light, std::uint32_t seed, float scale,
                                 const Gait& gait);
// How long or high it is, in metres, or 0.
float BeastSize(const std::string& name);
std::set<std::string> BeastNames();
