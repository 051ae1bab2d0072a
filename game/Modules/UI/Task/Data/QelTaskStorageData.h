#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// How far the player has come with one task of the week.
struct QelTaskStorageData
{
    int TaskId = 0;
    int TaskType = 0; // a CommonTaskType
    int TaskProgValue = 0;
    int TaskProgTager = 0;  // the target
    bool isComp = false;    // reached once: a broken run doesn't take it back
    bool IsCounted = false; // statistics know that the task is open

    MEMBERS(QelTaskStorageData, TaskId, TaskType, TaskProgValue, TaskProgTager, isComp, IsCounted)
};

}
