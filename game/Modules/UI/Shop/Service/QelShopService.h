#pragma once

#include "engine/base/Delegate.h"
#include "framework/Factory/QelInstance.h"
#include "game/Extension/UIFormId.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Shop/Data/ButtonType.h"
#include "game/Modules/UI/Shop/Data/QelPayDataList.h"
#include "game/Modules/UI/Shop/Data/ShopInsufficientPropData.h"
#include "game/Modules/UI/VIP/Data/VipPrivilegeType.h"

#include <memory>
#include <unordered_map>

namespace Qel {
class QelEventArgs;
}

namespace Lumara {

class QelRankingExtraScoreInfo;
class QelRewardData;
class QelShopData;
class QelShopGiftRewardInfo;

// Everything that is for sale, and the one way to buy it, whatever it is paid with. Each delivery is counted, pays the
// item's rewards, shows them, and is told by event Shop_EventId "AppShop_RefreshData" before the call returns. That
// event also asks screens to draw prices anew, so whoever gives something of his own for a purchase asks for the
// delivery:
//
//     if (const QelShopData* bought = QelShopService::DeliveredBy(e); bought && bought->InfoId() == mShopId)
//         BreakTheBank();
//
// Other events with that id: "AppShop_StartBuy" and "AppShop_BuyFill" when the store is asked and when nothing was
// bought, both with the item, in the next frame.
class QelShopService : public Qel::QelInstance<QelShopService>
{
public:
    using CallBack = Engine::Delegate<void(QelShopData* bought)>;

    static constexpr const char* mPayStorageKey = "QelPayDataListKey";

    // --- What there is
    std::vector<std::unique_ptr<QelShopData>> mQelShopDataList; // as in the table, until the shop's screen sorts it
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
    // Pays the item's rewards and shows them; tells of the delivery for isPush.
    void ShowRewardForm(QelShopData* shopData, UIFormId formId, bool isPush);
    // The item that an event delivers; none for any other event, and where prices only have to be drawn anew.
    static QelShopData* DeliveredBy(const Qel::QelEventArgs& e);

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

    void CheckRedPoint() const; // on the first look at the shop each day

    // Once the tables are there, before anybody asks for an item.
    void OnInitData();
    // Once all feature services stand: delivers what was paid for while nobody waited for it.
    void DeliverLatePurchases();

    QelShopService();
    ~QelShopService() override;

private:
    void BuyForMoney(QelShopData* shopData, UIFormId formId, const CallBack& callBack);
    void OnPaid(QelShopData* shopData, UIFormId formId, const Qel::QelPayData& answer, const CallBack& callBack);
    void OnLatePurchase(const Qel::QelPayData& answer);
    // False for too little.
    bool Exchange(PropEnumType currency, float cost, QelShopData* shopData, UIFormId formId, const CallBack& callBack);
    void Deliver(QelShopData* shopData, UIFormId formId, const CallBack& callBack);
    std::vector<QelRewardData> Grant(QelShopData* shopData, UIFormId formId) const;
    void Tell(QelShopData* shopData);
    bool IsShopOpen() const;

    float AmountOf(const std::vector<QelPayDBData>& purchases) const;
    void BeginPayDay();

    std::unordered_map<int, QelShopData*> mQelShopDataHashMap;
    std::unordered_map<int, Qel::QelPayData> mQelPayDataHashMap;
    std::unordered_map<int, const QelRankingExtraScoreInfo*> DicRankingExtraScoreInfo;
    QelPayDataList mPayDataList;
    ShopInsufficientPropData mShopInsufficientPropData;
    QelShopData* mDelivery = nullptr; // while others are told of it
};

}
