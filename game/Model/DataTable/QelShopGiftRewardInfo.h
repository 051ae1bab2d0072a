#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A family of goods that comes on top of a pack: the first one that the player doesn't have yet.
class QelShopGiftRewardInfo : public Qel::QelModelBase
{
public:
    int PropInfoId = 0;
    std::vector<int> RewardIds; // ElementDevelopSeriesInfo
    int ShopIds = 0;
    MEMBERS(QelShopGiftRewardInfo, PropInfoId, RewardIds, ShopIds)
};

}
