#pragma once

#include "engine/base/Type.h"
#include "framework/Model/QelSerializableList.h"

namespace Lumara {

// How far the player has got in the chain of gifts.
struct QelInfiniteGiftStorage
{
    int mCurrGiftInfoId = 0; // the first step not taken yet
    int mBuyCount = 0;       // advertisements watched for it
    bool mIsUnlock = false;  // its lock was seen to open
    std::int64_t mGiftTimesEnd = 0;
    Qel::QelSerializableList<int> mPhoto; // photographs that aren't given any more
    int mTotalBuyCount = 0;               // chains in which something was bought

    MEMBERS(QelInfiniteGiftStorage, mCurrGiftInfoId, mBuyCount, mIsUnlock, mGiftTimesEnd, mPhoto, mTotalBuyCount)
};

}
