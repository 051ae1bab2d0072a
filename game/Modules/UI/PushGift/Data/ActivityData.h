#pragma once

#include "engine/base/Type.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// The kinds of pushed offers. Remote values and pictures go by these names.
enum class GiftType : int
{
    PushGift_Diamond = 1,
    PushGift_Gold = 2,
    PushGift_Mix = 3,
    PushGift_Coins = 4,
    PushGift_Props = 5,
};
ENUM_NAMES(GiftType, PushGift_Diamond, PushGift_Gold, PushGift_Mix, PushGift_Coins, PushGift_Props)

// An offer as the remote value describes it.
struct ActivityData
{
    int ActivityId = 0;
    int ActivityType = 0; // a GiftType
    QelRewardDataList reward;
    int discount = 0;             // per cent, as it is shown
    int ActivityDurationTime = 0; // hours
    int ActivityShopId = 0;       // the item that names the price
    int ActivityCD = 0;           // hours after its end without another one of this kind
    std::string ActivitCondtion;

    MEMBERS(ActivityData, ActivityId, ActivityType, reward, discount, ActivityDurationTime, ActivityShopId, ActivityCD,
            ActivitCondtion)
};

}
