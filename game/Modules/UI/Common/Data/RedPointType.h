#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// The marks that say "something waits for you here", by the button, tab or entry that carries them.
enum class RedPointType : int
{
    NoneRedPoint = 0,
    ShopRedPoint = 1000, // shows while one of the next two does
    ShopPageRedPoint = 1001,
    ShopWheelPageRedPoint = 1002, // shows while the next one does
    ShopWheelFreeRedPoint = 1003,
    CheckInRedPoint = 2000,
    CheckInRedPoint_child = 2001,
    VipRedPoint = 3000,
    PiggyRedPoint = 4000,
    DiscountGift_ShopRedPoint = 5000,
    InfiniteGift_RedPoint = 6000,
    Photo_RedPoint = 7000,
    Package_RedPoint = 8000,
    DailyGift_RedPoint = 9000,
    NoAds_RedPoint = 10000,
    DailyDare_RedPoint = 11000,
    ElementDevelop_RedPoint = 12000,
    Permit_RedPoint = 13000, // shows while one of the next three does
    Permit_Free_RedPoint = 13001,
    Permit_High_RedPoint = 13002,
    Permit_Ultra_RedPoint = 13003,
    SevenDaysTaskService_RedPoint = 14003,
    AdActivityService_RedPoint = 15001,
};
ENUM_NAMES(RedPointType, NoneRedPoint, ShopRedPoint, ShopPageRedPoint, ShopWheelPageRedPoint, ShopWheelFreeRedPoint,
           CheckInRedPoint, CheckInRedPoint_child, VipRedPoint, PiggyRedPoint, DiscountGift_ShopRedPoint,
           InfiniteGift_RedPoint, Photo_RedPoint, Package_RedPoint, DailyGift_RedPoint, NoAds_RedPoint,
           DailyDare_RedPoint, ElementDevelop_RedPoint, Permit_RedPoint, Permit_Free_RedPoint, Permit_High_RedPoint,
           Permit_Ultra_RedPoint, SevenDaysTaskService_RedPoint, AdActivityService_RedPoint)

}
