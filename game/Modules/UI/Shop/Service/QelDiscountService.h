#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Shop/Data/QelDiscountData.h"

namespace Lumara {

class QelShopData;

// Sells some items as cheaper ones for a while.
class QelDiscountService : public Qel::QelInstance<QelDiscountService>
{
public:
    // None when the item has none, past and future ones included.
    const QelDiscountData* GetShopToDiscountData(int shopId) const;
    static bool isActionTime(const QelDiscountData* discount); // it runs; false for none
    // Something was bought: its discount is used up.
    void AppBuyCheckDiscountData(QelShopData* data, bool isPush = true);

    Engine::OrderedMap<int, QelDiscountData> mDiscountData; // by row of DiscountInfo
};

}
