#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A gold offer with a time limit. Each shows once ever.
class QelGoldGiftInfo : public Qel::QelModelBase
{
public:
    int PayShopId = 0, NoPayShopId = 0;
    std::vector<int> PayLevel; // lowest and highest player level
    std::vector<int> NoPayLevel;
    int Times = 0; // seconds
    MEMBERS(QelGoldGiftInfo, PayShopId, NoPayShopId, PayLevel, NoPayLevel, Times)
};

}
