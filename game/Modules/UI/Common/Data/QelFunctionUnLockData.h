#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// How often a feature has introduced itself on the home page.
struct QelFunctionUnLockData
{
    int LockID = 0; // the feature's row in FunctionUnlockInfo
    std::int64_t LastPopTime = 0;
    int LastPopLevel = 0;
    int PopTimes = 0;

    MEMBERS(QelFunctionUnLockData, LockID, LastPopTime, LastPopLevel, PopTimes)
};

}
