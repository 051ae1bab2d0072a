#pragma once

#include "engine/time/Task.h"
#include "game/Modules/UI/Game/Data/LevelConfig.h"

namespace Lumara {

// Reads Level_{level}.json. Fails when there is no such file, or nobody can read it; the log says why.
Engine::Task<LevelConfig> ReadLevelFile(int level);

}
