#pragma once

#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"
#include "game/Modules/UI/Shop/Data/ShopOrder.h"

#include <vector>

namespace Lumara {

class QelShopData;

// A service that sells items of the shop and does more for them than pay their rewards: opens a membership, counts a
// step, gives photographs. He promises that at the tap, and gives it when the shop tells him that it was paid: once,
// whether or not a form is open, as the buyer may have left the form, or the game, before the store answered. So the
// service writes down and pays, and forms only draw what it says.
//
//     class QelPermitService : public Qel::QelInstance<QelPermitService>, public Seller …
//     bool Sells(int shopId) const override { return RowOfItem(shopId); }
//     std::string Promise(const QelShopData& item) const override { return Engine::ToJson(TrackOf(item)); }
//     void OnSold(const ShopOrder& order) override { Unlock(order.Promised<int>()); }
//
//     const RegisteredSeller<QelPermitService> sSeller{"Permit", UIFormId::PermitForm};  // in its source file
//
// Much may happen until somebody has paid: an offer ends, another one begins, a jar is emptied, and newer tables know
// nothing of the item any more. So the promise says all that he is to give, and he looks up none of it later. Where
// what he sells goes on for a while, his RegisteredFeature says so (`isPaidFor`), or newer tables may close the way to
// it.
//
// Where the player chooses among several things at the price of one item, his choice is the promise:
//
//     QelShopService::Instance().ToPay(item, sSeller, Engine::ToJson(offer));
class Seller : public QelReissueInterface
{
public:
    // Items that are his. Where two sell one, it is his whose form the player buys it in.
    virtual bool Sells(int shopId) const
    {
        (void)shopId;
        return false;
    }
    // Empty where he has nothing to give for it now.
    virtual std::string Promise(const QelShopData& item) const
    {
        (void)item;
        return {};
    }
    // Comes before the item is counted and its own rewards are paid: whoever fails here throws, and the purchase is
    // kept for the next start. All of it is stored in one step.
    virtual void OnSold(const ShopOrder& order) = 0;
    // The player has seen the rewards that the shop showed him; at once when there were none.
    virtual void OnSeen(const ShopOrder& order) { (void)order; }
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
