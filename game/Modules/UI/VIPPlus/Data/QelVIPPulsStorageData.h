#pragma once

#include "engine/base/Type.h"

#include <cstdint>

namespace Lumara {

// Until when the offer stands, and whether it was ever taken.
struct QelVIPPulsStorageData
{
    std::int64_t EndTimes = -1; // before the first one
    bool IsBuyVipPlus = false;

    MEMBERS(QelVIPPulsStorageData, EndTimes, IsBuyVipPlus)
};

}
