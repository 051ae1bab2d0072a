#pragma once

#include "engine/base/Type.h"
#include "framework/Model/QelSerializableList.h"

namespace Lumara {

// The window in which series are offered, and the rest after it.
struct QelIndDayGiftData
{
    std::int64_t EndTimes = -1;
    std::int64_t CdTimes = -1;
    Qel::QelSerializableList<int> IsBuySeriesId; // in the order in which they were bought

    MEMBERS(QelIndDayGiftData, EndTimes, CdTimes, IsBuySeriesId)
};

}
