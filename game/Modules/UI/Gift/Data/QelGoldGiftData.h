#pragma once

#include "engine/base/Type.h"

#include <cstdint>
#include <string>

namespace Lumara {

// The gold offer that runs, and which ones the player has had.
struct QelGoldGiftData
{
    int GoldInfoId = -1; // a row of GoldGiftInfo; -1 while none runs
    int ShopId = 0;
    std::int64_t StartTime = 0, EndTime = 0;
    std::int64_t DisappearTime = 0; // on the day of the last offer
    std::string GoldInfoIdByStr;    // rows that don't come again: "11,21,"
    bool IsPopUp = false;
    MEMBERS(QelGoldGiftData, GoldInfoId, ShopId, StartTime, EndTime, DisappearTime, GoldInfoIdByStr, IsPopUp)
};

}
