#pragma once

#include "framework/Factory/QelInstance.h"

namespace Qel {
class QelPayData;
}

namespace Lumara {

// Everything that is for sale, and what the player has paid so far.
class QelShopService : public Qel::QelInstance<QelShopService>
{
public:
    void OnInitData() {}
    // What the store says about a purchase; the first word about each counts.
    void AddPayData(int payId, const Qel::QelPayData& data);
    // Purchases, and what they cost together: in all, and of today.
    int GetPaySuccessCount() const;
    float GetPaySuccessAmount() const;
    float GetDayPaySuccessAmount() const;
    // Whole hours since the last purchase; 0 when there was none.
    int GetLastBuy() const;
};

}
