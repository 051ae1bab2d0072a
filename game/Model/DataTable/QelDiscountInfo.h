#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A place in the shop for one discounted item at a time.
class QelDiscountInfo : public Qel::QelModelBase
{
public:
    int UnlockId = 0;
    int ShopCellType = 0; // which kind of shop cell it may discount
    bool IsB = false;
    MEMBERS(QelDiscountInfo, UnlockId, ShopCellType, IsB)
};

}
