#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// The tracks of the level pass.
enum class PermitType : int
{
    Free = 0, // everybody's
    High = 1,
    Ultra = 2,
};
ENUM_NAMES(PermitType, Free, High, Ultra)

}
