#pragma once

#include "game/Modules/UI/Game/Data/LevelConfig.h"
#include "tools/levels/LevelList.h"

namespace Levels {

// Builds the level that a plan describes: shelves as drawn, centred, and goods dealt by chance, mirrored shelves
// equally full. Throws where the plan doesn't work out.
Lumara::LevelConfig MakeLevel(const LevelPlan& plan);

}
