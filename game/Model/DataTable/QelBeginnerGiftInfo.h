#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A pack for new players. One shows at a time, in the order of the table.
class QelBeginnerGiftInfo : public Qel::QelModelBase
{
public:
    int ShopId = 0;
    MEMBERS(QelBeginnerGiftInfo, ShopId)
};

}
