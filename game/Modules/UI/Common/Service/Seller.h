#pragma once

#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

#include <vector>

namespace Lumara {

class QelShopData;

// A service that sells items of the shop and does more for them than pay their rewards: opens a membership, counts a
// step, gives photographs. The shop tells it of each delivery, once, whether or not a form is open: the buyer may have
// left the form, or the game, before the store answered. So the service writes down and pays, and forms only draw what
// it says.
//
//     class QelPiggyService : public Qel::QelInstance<QelPiggyService>, public Seller …
//     bool Sells(int shopId) const override { return shopId == Piggy_buy_id; }
//     void OnSold(QelShopData&) override { PayOut(); }
//
//     const RegisteredSeller<QelPiggyService> sSeller;     // in its source file, see QelReissueRegister
class Seller : public QelReissueInterface
{
public:
    virtual bool Sells(int shopId) const = 0;
    // Comes before the item is counted and its own rewards are paid: whoever fails here throws, and the purchase is
    // kept for the next start. All of it is stored in one step.
    virtual void OnSold(QelShopData& item) = 0;
    // The player has seen the rewards that the shop showed him; at once when there were none.
    virtual void OnSeen(QelShopData& item) { (void)item; }
    // When the shop's screen shows the item, if its row puts it on a shelf at all. Say ShelvesChanged when that
    // changes.
    virtual OfferWindow OnShelf(const QelShopData& item) const
    {
        (void)item;
        return OfferWindow::Always();
    }

    // The shop hands out again by itself what was paid for.
    QelRewardDataList ReissueRewardData() override { return {}; }
};

}
