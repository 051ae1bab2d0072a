#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// How far the player has come in a chapter.
struct PhotoMainLevelData
{
    int LevelId = -1; // the level that belongs to it until it is won in full; -1 for none
    int CollectPhotoCount = 0;
    std::vector<int> CollectPhotoIds; // in the order in which they came

    MEMBERS(PhotoMainLevelData, LevelId, CollectPhotoCount, CollectPhotoIds)
};

}
