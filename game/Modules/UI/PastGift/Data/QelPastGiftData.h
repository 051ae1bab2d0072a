#pragma once

#include "engine/base/Type.h"

#include <cstdint>
#include <vector>

namespace Lumara {

// What the player has bought of past series, and which one is the offer of the day.
struct QelPastGiftData
{
    std::vector<int> PastBuyList; // series, in the order in which they were bought
    int CurrInfoId = 0;           // 0 for none
    std::int64_t RefreshTime = 0; // when the game started last
    int AppStartCount = 0;        // how often it did on that day

    MEMBERS(QelPastGiftData, PastBuyList, CurrInfoId, RefreshTime, AppStartCount)
};

}
