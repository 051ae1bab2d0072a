#pragma once

#include "engine/base/Type.h"
#include "game/Modules/UI/Game/Data/RewardProgressType.h"

namespace Lumara {

// What a level that still goes on has reached.
struct ReachedStages
{
    int PhotoId = 0; // of the album
    int LevelId = 0; // the row of MapLevelInfo
    RewardProgressType Progress = RewardProgressType::RewardProgressType_NULL;
    MEMBERS(ReachedStages, PhotoId, LevelId, Progress)
};

}
