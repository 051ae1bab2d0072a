#pragma once

#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include <string>
#include <vector>

namespace Levels {

// What is wrong with the way a level is built, one sentence each. Whether it can be cleared is another question.
std::vector<std::string> FaultsOf(const Lumara::LevelConfig& level);

}
