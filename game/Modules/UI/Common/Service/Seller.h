#pragma once

#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"
#include "game/Modules/UI/Shop/Data/ShopOrder.h"

#include <vector>

namespace Lumara {

class QelShopData;

// A service that sells items of the shop and does more for them than pay their rewards: opens a membership, counts a
// step, gives photographs. The shop tells it of each delivery, once, whether or not a form is open: the buyer may have
// left the form, or the game, before the store answered. So the service writes down and pays, and forms only draw what
// it says.
//
//     class QelPermitService : public Qel::QelInstance<QelPermitService>, public Seller …
//     bool Sells(int shopId) const override { return RowOfItem(shopId); }
//     void OnSold(QelShopData& item, const ShopOrder&) override { Unlock(RowOfItem(item.InfoId())->PermitCode); }
//
//     const RegisteredSeller<QelPermitService> sSeller{UIFormId::PermitForm};  // in its source file
//
// Much may happen until somebody has paid: an offer ends, another one begins, a jar is emptied. Where what the item
// brings depends on the moment, the service promises it at the tap, and gives what it promised then:
//
//     std::string Promise(const QelShopData&) const override { return Engine::ToJson(RewardsLeft()); }
//     void OnSold(QelShopData&, const ShopOrder& order) override { Pay(order.Promised<QelRewardDataList>()); }
//
// Where the player chooses among several things at the price of one item, his choice is the promise:
//
//     QelShopService::Instance().ToPay(item, UIFormId::PushGiftForm, Engine::ToJson(offer));
class Seller : public QelReissueInterface
{
public:
    // Items that are his whoever asks for them. What his own form sells is his in any case.
    virtual bool Sells(int shopId) const
    {
        (void)shopId;
        return false;
    }
    virtual std::string Promise(const QelShopData& item) const
    {
        (void)item;
        return {};
    }
    // Comes before the item is counted and its own rewards are paid: whoever fails here throws, and the purchase is
    // kept for the next start. All of it is stored in one step.
    virtual void OnSold(QelShopData& item, const ShopOrder& order) = 0;
    // The player has seen the rewards that the shop showed him; at once when there were none.
    virtual void OnSeen(QelShopData& item, const ShopOrder& order) { (void)item, (void)order; }
    // When the shop's screen shows the item, if its row puts it on a shelf at all. Say ShelvesChanged when that
    // changes.
    virtual OfferWindow OnShelf(const QelShopData& item) const
    {
        (void)item;
        return OfferWindow::Always();
    }

    // Of his items that the shop has marked as lost, he gives his part as at a sale. Answers their own rewards, which
    // are left to whoever asks.
    QelRewardDataList ReissueRewardData() override;

protected:
    QelRewardDataList Reissue(QelShopData& item);
};

}
