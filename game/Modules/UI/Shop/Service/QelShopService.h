#pragma once

#include "engine/base/Delegate.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Shop/Data/ButtonType.h"
#include "game/Modules/UI/Shop/Data/QelPayDataList.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Data/ShopInsufficientPropData.h"
#include "game/Modules/UI/VIP/Data/VipPrivilegeType.h"

#include <memory>
#include <unordered_map>

namespace Lumara {

class QelRankingExtraScoreInfo;
class QelRewardData;
class QelShopData;
class QelShopGiftRewardInfo;

// An item was delivered, once a delivery; it was delivered or costs something else now; the store is asked for one;
// nothing came of that.
inline constexpr Qel::News<QelShopData*> ItemSold{Shop_EventId, "AppShop_Sold"};
inline constexpr Qel::News<QelShopData*> ItemChanged{Shop_EventId, "AppShop_RefreshData"};
inline constexpr Qel::News<QelShopData*> StoreAsked{Shop_EventId, "AppShop_StartBuy"};
inline constexpr Qel::News<QelShopData*> NothingBought{Shop_EventId, "AppShop_BuyFill"};
// Offers have come or gone, see Seller::OnShelf.
inline constexpr Qel::News<> ShelvesChanged{Shop_EventId, "AppShop_RefreshGift"};

// Everything that is for sale, and the one way to buy it, whatever it is paid with. Each delivery is counted, pays the
// item's rewards and the tickets that come with it, and shows them. Whoever gives something of his own for a purchase
// is a Seller; screens listen to the news above.
class QelShopService : public Qel::QelInstance<QelShopService>
{
public:
    using CallBack = Engine::Delegate<void(QelShopData* bought)>;

    static constexpr const char* mPayStorageKey = "QelPayDataListKey";

    // --- What there is
    std::vector<std::unique_ptr<QelShopData>> mQelShopDataList; // as in the table
    QelShopData* GetShopData(int id) const;                     // none for an unknown one
    static const std::vector<QelShopGiftRewardInfo>& ShopGiftRewardInfo();
    const QelRankingExtraScoreInfo* GetScoreInfo(int id) const;
    // What the store says about a product; the first word about each counts.
    void AddPayData(int payId, const Qel::QelPayData& details);
    const Qel::QelPayData* GetPayData(int payId) const;

    // --- Buying
    // `formId` is the form that sells. The callback hears only of a purchase that was delivered. Members with the
    // privilege get for nothing what costs others a video.
    void ToPay(QelShopData* shopData, UIFormId formId, ButtonType type = ButtonType::ButtonType_Normal,
               CallBack callBack = {}, VipPrivilegeType privilege = VipPrivilegeType::VipPrivilegeType_NULL);
    void ShowVideo(QelShopData* shopData, UIFormId source, CallBack callBack, VipPrivilegeType privilege);
    void VideoSuccess(QelShopData* shopData, UIFormId source, const CallBack& callBack);
    // Pays the item's rewards and shows them; tells of the delivery for isPush. Sellers have given theirs before.
    void ShowRewardForm(QelShopData* shopData, UIFormId formId, bool isPush);

    // Whether the player can pay so much. If not, he reads `msg` where the shop is open already; elsewhere a form
    // offers more, and `back` hears what came of it.
    bool CheckCost(int demand, PropEnumType type, Engine::Delegate<void(bool)> back, const std::string& msg);

    // --- What was paid in money: purchases and what they cost together, in all and of the last day
    void AddPayDB(const Qel::QelPayData& data);
    void SavePayDB() const;
    int GetPaySuccessCount() const { return int(mPayDataList.PayDataList.size()); }
    float GetPaySuccessAmount() const { return AmountOf(mPayDataList.PayDataList); }
    float GetDayPaySuccessAmount() const { return AmountOf(mPayDataList.DayPayDataList); }
    int GetLastBuy() const; // whole hours since the last purchase; 0 when there was none

    // --- Lost purchases that are to be handed out again, by item. Nobody marks any: the store's answers are kept until
    // they are delivered.
    std::vector<int> ReissuePayDataId;
    bool IsReissue(int shopId) const;
    bool IsContainReissue() const { return !ReissuePayDataId.empty(); }
    const std::vector<int>& ContainReissueList() const { return ReissuePayDataId; }
    void AddReissuePayData(const Qel::QelPayData&) {}
    void SendReissueReward() {}

    void CheckRedPoint() const; // on until the first look at the shop each day
    void PageSeen();            // that look
    // When the shop's screen shows the item. What comes and goes waits for a seller who says so.
    static OfferWindow OnShelf(const QelShopData& item);

    // Once the tables are there, before anybody asks for an item.
    void OnInitData();
    // Once all feature services stand: delivers what was paid for while nobody waited for it.
    void DeliverLatePurchases();

    QelShopService();
    ~QelShopService() override;

private:
    void BuyForMoney(QelShopData* shopData, UIFormId formId, const CallBack& callBack);
    // Both answer whether the item was delivered.
    bool OnPaid(QelShopData* shopData, UIFormId formId, const Qel::QelPayData& answer, const CallBack& callBack);
    bool OnLatePurchase(const Qel::QelPayData& answer);
    // False for too little.
    bool Exchange(PropEnumType currency, float cost, QelShopData* shopData, UIFormId formId, const CallBack& callBack);
    bool Deliver(QelShopData* shopData, UIFormId formId, const CallBack& callBack);
    // Whoever sells it gives what is his. False when he couldn't: then nothing was delivered.
    static bool HandOver(QelShopData* shopData);
    QelRewardDataList Grant(QelShopData* shopData, UIFormId formId) const;
    bool IsShopOpen() const;

    float AmountOf(const std::vector<QelPayDBData>& purchases) const;
    void BeginPayDay();
    void BeginDay();

    std::unordered_map<int, QelShopData*> mQelShopDataHashMap;
    std::unordered_map<int, Qel::QelPayData> mQelPayDataHashMap;
    std::unordered_map<int, const QelRankingExtraScoreInfo*> DicRankingExtraScoreInfo;
    QelPayDataList mPayDataList;
    ShopInsufficientPropData mShopInsufficientPropData;
};

}
