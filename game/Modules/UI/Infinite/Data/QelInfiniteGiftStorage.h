#pragma once

#include "engine/base/Type.h"
#include "framework/Model/QelSerializableList.h"

namespace Lumara {

// How far the player has got in the chain of gifts. Each value is stored under two names, and read under either.
struct QelInfiniteGiftStorage
{
    int mCurrGiftInfoId = 0; // the first step not taken yet
    int mBuyCount = 0;       // advertisements watched for it
    bool mIsUnlock = false;  // its lock was seen to open
    std::int64_t mGiftTimesEnd = 0;
    Qel::QelSerializableList<int> mPhoto{}; // photographs that aren't given any more
    int mTotalBuyCount = 0;                 // chains that came as far as a step for sale

    static void Describe(auto& d)
    {
        using Me = QelInfiniteGiftStorage;
        for (const bool isShort : {true, false}) {
            const auto name = [isShort](const char* full) { return full + (isShort ? 1 : 0); };
            d.Field(name("mCurrGiftInfoId"), &Me::mCurrGiftInfoId);
            d.Field(name("mBuyCount"), &Me::mBuyCount);
            d.Field(name("mIsUnlock"), &Me::mIsUnlock);
            d.Field(name("mGiftTimesEnd"), &Me::mGiftTimesEnd);
            d.Field(name("mPhoto"), &Me::mPhoto);
            d.Field(name("mTotalBuyCount"), &Me::mTotalBuyCount);
        }
    }
};

}
