#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// What a chapter means to the player now: one that opens soon, or how hard its levels are.
enum class ChallengeMode : int
{
    None = 0,
    NewFollow = 1,  // its series opens at the next level
    NewChapter = 2, // its series is open, the chapter not yet
    Simple = 3,
    Medium = 4,
    Hard = 5,
};
ENUM_NAMES(ChallengeMode, None, NewFollow, NewChapter, Simple, Medium, Hard)

}
