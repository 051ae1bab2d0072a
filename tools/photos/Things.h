#pragma once

#include "tools/photos/Sketch.h"

#include <optional>
#include <set>

// Paints a building, a craft or an animal; nothing where the name is none of them. Scale is pixels to a metre.
std::optional<Sprite> PaintThing(const std::string& name, const Light& light, std::uint32_t seed, float scale);
// How long or high it is, in metres.
float ThingSize(const std::string& name);
bool IsThing(const std::string& name);
std::set<std::string> ThingNames();
