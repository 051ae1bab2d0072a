#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A membership: 1 a week, 2 a month, 3 for life.
class QelVipInfo : public Qel::QelModelBase
{
public:
    int AppShopId = 0, VipType = 0;
    int VipTime = 0; // days; -1 for ever
    std::string VipDescription, VipBtnSubscribe;
    std::string VipSubscribe; // with the price as {0}
    MEMBERS(QelVipInfo, AppShopId, VipType, VipTime, VipDescription, VipBtnSubscribe, VipSubscribe)
};

}
