#pragma once

#include "engine/base/Type.h"

#include <cstdint>
#include <string>

namespace Lumara {

// How often the offer without advertisements has come by itself.
struct QelNoAdsStorageData
{
    int PopAllCount = 0;
    int PopCount = 0;             // today
    std::int64_t LastPopTime = 0; // at first, when the player began
    MEMBERS(QelNoAdsStorageData, PopAllCount, PopCount, LastPopTime)
};

// For whom there are advertising breaks, and how far apart they are. It comes from outside.
struct QelPushAdCond
{
    int AdCd = 0; // seconds
    std::string AdCondtion;
    MEMBERS(QelPushAdCond, AdCd, AdCondtion)
};

}
