#pragma once

#include "tools/photos/Plate.h"

// Paints all that a scene puts on its land and water, farthest first.
void Furnish(Plate& plate, const Scene& scene, const Terrain& terrain, const std::string& season);

// Paints a plant or a thing large enough for its place; metres is how high a metre is in pixels there.
Sprite PaintAny(const SceneLine& line, const std::string& season, const Light& light, std::uint32_t seed, float scale);
// As many of them, none like the other.
std::vector<Sprite> PaintCast(const SceneLine& line, const Light& light, std::uint32_t seed, float scale, int count);
