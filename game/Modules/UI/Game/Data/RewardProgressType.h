#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// Which photographs of the chapter a level has newly reached. From THREE on it is a full win.
enum class RewardProgressType : int
{
    RewardProgressType_NULL = 0,
    RewardProgressType_ONE = 1,
    RewardProgressType_TWO = 2,
    RewardProgressType_ONE_TWO = 3,
    RewardProgressType_THREE = 4,
    RewardProgressType_ONE_TWO_THREE = 5,
    RewardProgressType_TWO_THREE = 6
};
ENUM_NAMES(RewardProgressType, RewardProgressType_NULL, RewardProgressType_ONE, RewardProgressType_TWO,
           RewardProgressType_ONE_TWO, RewardProgressType_THREE, RewardProgressType_ONE_TWO_THREE,
           RewardProgressType_TWO_THREE)

}
