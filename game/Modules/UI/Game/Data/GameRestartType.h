#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// Why a level stopped, and so what a revive gives.
enum class GameRestartType : int
{
    None = -1,
    Retry = 0,
    Leave = 1,
    Rivive = 2,  // the clock ran out
    OutSpace = 3 // no slot is free
};
ENUM_NAMES(GameRestartType, None, Retry, Leave, Rivive, OutSpace)

}
