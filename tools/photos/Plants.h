#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"

#include <optional>
#include <set>

// Paints a plant leaf by leaf; nothing where the name is no plant. The height is given in pixels.
std::optional<Sprite> PaintPlant(const std::string& name, const std::string& season, const Light& light,
                                 std::uint32_t seed, float height);

// How high a plant grows, in metres.
float PlantHeight(const std::string& name);
std::set<std::string> PlantNames();
