#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/DailyMark.h"
#include "game/Modules/UI/Shop/Data/ButtonType.h"
#include "game/Modules/UI/Shop/Data/ShopInsufficientPropData.h"
#include "game/Modules/UI/Shop/Service/PurchaseRecord.h"
#include "game/Modules/UI/Shop/Service/ShopDeliveries.h"
#include "game/Modules/UI/Shop/Service/ShopItems.h"
#include "game/Modules/UI/VIP/Data/VipPrivilegeType.h"

namespace Lumara {

// The store is asked for an item; nothing came of that.
inline constexpr Qel::News<QelShopData*> StoreAsked{Shop_EventId, "AppShop_StartBuy"};
inline constexpr Qel::News<QelShopData*> NothingBought{Shop_EventId, "AppShop_BuyFill"};
// Offers have come or gone, see Seller::OnShelf.
inline constexpr Qel::News<> ShelvesChanged{Shop_EventId, "AppShop_RefreshGift"};

// The one way to buy something, whatever it is paid with. What there is, what was paid and how it is delivered, its
// bases know. Whoever gives something of his own for a purchase is a Seller; screens listen to the news.
class QelShopService : public Qel::QelInstance<QelShopService>,
                       public ShopItems,
                       public PurchaseRecord,
                       public ShopDeliveries
{
public:
    // `formId` is the form that sells. The callback hears only of a purchase that was delivered. Members with the
    // privilege get for nothing what costs others a video.
    void ToPay(QelShopData* shopData, UIFormId formId, ButtonType type = ButtonType::ButtonType_Normal,
               CallBack callBack = {}, VipPrivilegeType privilege = VipPrivilegeType::VipPrivilegeType_NULL);
    // One of several things that he sells at the price of this item; see Seller.
    void ToPay(QelShopData* shopData, const SellerSign& seller, const std::string& promise);
    void ShowVideo(QelShopData* shopData, UIFormId source, CallBack callBack, VipPrivilegeType privilege);

    // Whether the player can pay so much. If not, he reads that, or `message`, where the shop is open already;
    // elsewhere a form offers more, and `back` hears what came of it.
    bool CheckCost(int demand, PropEnumType type, Engine::Delegate<void(bool)> back = {},
                   const std::string& message = {});

    void CheckRedPoint() const; // on until the first look at the shop each day
    void PageSeen();            // that look

    // Once the tables are there, before anybody asks for an item.
    void OnInitData();
    // Once all feature services stand: delivers what was paid for while nobody waited for it.
    void DeliverLatePurchases();

    QelShopService() : ShopDeliveries(this) {}

private:
    void Buy(QelShopData* shopData, const ShopOrder& order, ButtonType type, const CallBack& callBack,
             VipPrivilegeType privilege);
    void BuyForMoney(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack);
    // Both answer whether the item was delivered.
    bool OnPaid(QelShopData* shopData, const ShopOrder& order, const Qel::QelPayData& answer, const CallBack& callBack);
    bool OnLatePurchase(const Qel::QelPayData& answer, const std::string& note);
    ShopOrder OrderOf(const Qel::QelPayData& answer, const std::string& note) const;
    // False for too little.
    bool Exchange(PropEnumType currency, float cost, QelShopData* shopData, const ShopOrder& order,
                  const CallBack& callBack);
    void BuyForVideo(QelShopData* shopData, const ShopOrder& order, const CallBack& callBack,
                     VipPrivilegeType privilege);
    static bool IsShopOpen();
    void BeginDay();

    DailyMark mMark{"ShopRedPointTime", RedPointType::ShopPageRedPoint};
    ShopInsufficientPropData mShopInsufficientPropData;
};

}
