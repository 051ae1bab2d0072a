#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// All that the player owns and is. Times are those of the game's clock.
struct QelUserData
{
    float mGold = 0;
    int mDiamond = 0;
    int PiggyBGold = 0; // in the piggy bank, not spendable yet
    int mLevel = 0;     // the next one to play, from 1
    std::int64_t mCreateTime = 0;

    // Each prop twice: what was won or bought, and uses that are free, which go first.
    int FreezeItem = 0, FreezeItemFreeNumber = 0;
    int ClearItem = 0, ClearItemFreeNumber = 0;
    int MagicItem = 0, MagicItemFreeNumber = 0;
    int ShuffleItem = 0, ShuffleItemFreeNumber = 0;
    int RocketItem = 0, RocketItemFreeNumber = 0;
    int ClockItem = 0, ClockItemFreeNumber = 0;

    int mSpinCount = 0;
    std::vector<int> mUserPermission;
    float mPower = 0; // of all elements together
    int mNoAds = 0;   // above 0: banners and interstitials are off for good
    int mHeadIndex = 0;
    std::string mName;
    int mRanking_Score = 0;
    std::int64_t mLastLoginTime = 0;  // when the run before this one began; 0 in the first
    std::int64_t mLastLoginTime2 = 0; // when this run began

    MEMBERS(QelUserData, mGold, mDiamond, PiggyBGold, mLevel, mCreateTime, FreezeItem, FreezeItemFreeNumber, ClearItem,
            ClearItemFreeNumber, MagicItem, MagicItemFreeNumber, ShuffleItem, ShuffleItemFreeNumber, RocketItem,
            RocketItemFreeNumber, ClockItem, ClockItemFreeNumber, mSpinCount, mUserPermission, mPower, mNoAds,
            mHeadIndex, mName, mRanking_Score, mLastLoginTime, mLastLoginTime2)
};

}
