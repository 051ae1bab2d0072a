#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// How often an item was bought since its count last began anew.
struct ShopStorageData
{
    std::int64_t mLastBuyTime = 0; // or when the count began anew; 0 before the first purchase
    int mBuyCount = 0;             // purchases since the last delivery that left something to buy
    int mReceiveCount = 0;         // deliveries, which the item's limit counts

    int ReceiveCount() const { return mReceiveCount; }

    static void Describe(auto& d)
    {
        d.Field("LastBuyTime", &ShopStorageData::mLastBuyTime);
        d.Field("BuyCount", &ShopStorageData::mBuyCount);
        d.Field("ReceiveCount", &ShopStorageData::mReceiveCount);
        d.Field("mLastBuyTime", &ShopStorageData::mLastBuyTime); // stored under both names
    }
};

}
