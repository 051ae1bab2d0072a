#pragma once

#include "engine/base/Type.h"

#include <cstdint>
#include <vector>

namespace Lumara {

// Which pack for new players is offered, and when.
struct BeginnerData
{
    int mShopId = 0;
    std::vector<int> mShowCountList; // how many times each was offered, in the order of the table
    std::int64_t mShowEndTime = 0;
    std::int64_t mPreviewEndTime = 0; // when the offer begins; until then it is being wrapped
    MEMBERS(BeginnerData, mShopId, mShowCountList, mShowEndTime, mPreviewEndTime)
};

}
