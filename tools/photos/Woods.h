#pragma once

#include "tools/photos/Plate.h"

// One tree of a wood that covers the land.
struct WoodTree
{
    Stand stand;
    int kind;
};

// Where trees stand that can be seen of the land's woods, the nearest first. They stand there in a picture of any size.
std::vector<WoodTree> PlantWoods(const Plate& plate, const Terrain& terrain, int kinds);
