#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

class QelDailyDareInfo;

// A day of the week as designers have it, and what it brings.
struct QelDailyDareData
{
    explicit QelDailyDareData(const QelDailyDareInfo& info);

    const QelDailyDareInfo* Info;
    QelRewardDataList FreeRewardData;
    QelRewardDataList HighRewardData;   // on top, with the weekly pass
    QelRewardDataList MergedRewardData; // both together
};

}
