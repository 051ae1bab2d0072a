#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// How many of a level's three stages the power bar has reached.
enum class GameStageType : int
{
    StageType_NULL = 0,
    StageType_ONE = 1,
    StageType_TWO = 2,
    StageType_THREE = 3
};
ENUM_NAMES(GameStageType, StageType_NULL, StageType_ONE, StageType_TWO, StageType_THREE)

}
