#pragma once

#include "engine/base/Type.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// An offer that was sent to this player.
struct QelPushGiftDataItem
{
    int ActivityType = 0; // a GiftType
    int ActivityId = 0;
    int ActivityDiscount = 0;
    int ActivityShopId = 0;
    std::int64_t ActivityCDTime = 0; // until then there is no other one of this type
    std::int64_t ActivityEndTime = 0;
    QelRewardDataList ActivityReward;
    int IsOpenHome = 0; // above 0: the player hasn't seen it yet; the newest have the largest number
    bool isBuy = false;

    MEMBERS(QelPushGiftDataItem, ActivityType, ActivityId, ActivityDiscount, ActivityShopId, ActivityCDTime,
            ActivityEndTime, ActivityReward, IsOpenHome, isBuy)
};

struct QelPushGiftStorageData
{
    std::vector<QelPushGiftDataItem> List; // in the order in which they came

    MEMBERS(QelPushGiftStorageData, List)
};

}
