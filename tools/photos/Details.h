#pragma once

#include "tools/photos/ThingKind.h"

// A round window with a cross, in a frame of this colour.
void RoundWindow(Sketch& sketch, float x, float y, float size, std::uint32_t frame);
// Four colours of leaves from the dark ones below to the sunny ones on top.
using LeafColours = std::uint32_t[4];
// A crown of leaves around x, y, each half as long as leaf says.
void LeafHeap(Sketch& sketch, Dice& dice, const LeafColours& colours, float x, float y, float halfWidth,
              float halfHeight, float leaf);
