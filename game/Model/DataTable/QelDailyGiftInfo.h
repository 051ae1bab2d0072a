#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A pack that can be bought once a day.
class QelDailyGiftInfo : public Qel::QelModelBase
{
public:
    int ShopId = 0;
    std::vector<int> Reward; // of the first purchase, the second…; 0 first marks the pack of all packs
    int DefaultReward = 0;   // of every purchase after those
    MEMBERS(QelDailyGiftInfo, ShopId, Reward, DefaultReward)
};

}
