#pragma once

#include "engine/base/Type.h"

#include <cstdint>

namespace Lumara {

// Until when the series is offered, and whether it was bought.
struct QelWorldCupGiftStorageData
{
    std::int64_t EndTimes = -1; // -1 while it isn't
    bool IsBuy = false;

    MEMBERS(QelWorldCupGiftStorageData, EndTimes, IsBuy)
};

}
