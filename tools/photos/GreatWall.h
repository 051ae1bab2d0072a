#pragma once

#include "tools/photos/Plate.h"
#include "tools/photos/ThingKind.h"

#include <vector>

// A short piece of the wall, or one of its towers, and where it stands.
struct WallPart
{
    Sprite sprite;
    Stand stand;
};

// A wall that winds from the nearer z of the line to the farther one, swings between the ends of x and climbs
// whatever hill is in its way; n towers stand on it.
std::vector<WallPart> BuildGreatWall(const SceneLine& line, const View& view, const Light& light,
                                     const Terrain& terrain);

// A watchtower as it stands on the wall.
ThingKind WallTower(bool isSnowy);
