#pragma once

#include "game/Modules/UI/Task/Data/CommonTaskType.h"

namespace Lumara {

// News for whoever counts tasks: the player did something so many times, or broke a run of it.
struct TaskProgData
{
    CommonTaskType TaskType{};
    int AddCount = 0;
    bool ProgressReset = false;
};

}
