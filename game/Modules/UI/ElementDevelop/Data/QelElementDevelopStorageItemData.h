#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// A family that the player owns.
struct QelElementDevelopStorageItemData
{
    int SeriesId = 0;
    int GameIconLv = 0;

    MEMBERS(QelElementDevelopStorageItemData, SeriesId, GameIconLv)
};

}
