#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// Advertisements that the player has watched to the end for a reward. Days change 24 hours after they last did, at the
// earliest.
struct LastDayRewardData
{
    int mLastRewadrAdCount = 0; // on the day before
    std::int64_t mCurrTime = 0; // when the day last changed
    int mCurrRewadrAdCount = 0;
    int mCurrIntAdCount = 0;
    int mTotal_rewad_count = 0;
    bool mIsShowNoAds = false;

    MEMBERS(LastDayRewardData, mLastRewadrAdCount, mCurrTime, mCurrRewadrAdCount, mCurrIntAdCount, mTotal_rewad_count,
            mIsShowNoAds)
};

}
