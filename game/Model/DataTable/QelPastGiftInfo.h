#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// The pack of a past photo series. Its id is that of the series.
class QelPastGiftInfo : public Qel::QelModelBase
{
public:
    int OrigShopId = 0, Vip7Shopid = 0, Vip30Shopid = 0, VipInfiniteShopid = 0;
    std::string GiftCondtion; // the player has it already when this is true
    MEMBERS(QelPastGiftInfo, OrigShopId, Vip7Shopid, Vip30Shopid, VipInfiniteShopid, GiftCondtion)
};

}
