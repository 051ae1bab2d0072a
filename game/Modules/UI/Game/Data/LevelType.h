#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

enum class LevelType : int
{
    NORMAL = 0,
    DAILY_CHALLENGE = 1 // several boards in a row on one clock
};
ENUM_NAMES(LevelType, NORMAL, DAILY_CHALLENGE)

}
