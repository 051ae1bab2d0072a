#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// An item that is sold as a cheaper one for a while. It may have to wait for its time.
struct QelDiscountData
{
    int mUnLockId = 0;
    int mShopId = 0;     // what the player sees
    int mDiscountId = 0; // what it is sold as
    std::int64_t mCreatTime = 0;
    std::int64_t mEndTime = 0;
    std::int64_t mPreviewEndTime = 0; // when it begins; 0 for at once
    bool mIsBuy = false;
    int mDiscountInfoId = 0;

    static void Describe(auto& d)
    {
        d.Field("UnLockId", &QelDiscountData::mUnLockId);
        d.Field("ShopId", &QelDiscountData::mShopId);
        d.Field("DiscountId", &QelDiscountData::mDiscountId);
        d.Field("CreatTime", &QelDiscountData::mCreatTime);
        d.Field("EndTime", &QelDiscountData::mEndTime);
        d.Field("PreviewEndTime", &QelDiscountData::mPreviewEndTime);
        d.Field("IsBuy", &QelDiscountData::mIsBuy);
        d.Field("DiscountInfoId", &QelDiscountData::mDiscountInfoId);
    }
};

}
