#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Shop/Data/ShopCostType.h"
#include "game/Modules/UI/Shop/Data/ShopStorageData.h"

#include <optional>

namespace Qel {
class QelPayData;
}

namespace Lumara {

class QelElementDevelopData;
class QelRankingExtraScoreInfo;
class QelShopInfo;
struct QelDiscountData;

// Something that is for sale: a row of the shop's table, how often it was bought, and what it costs today. The shop has
// one for each row, from its start to the end of the game.
//
//     QelShopData* pack = QelShopService::Instance().GetShopData(id);
//     if (pack && pack->TodayIsBuy())
//         mTxt_Price->SetText(pack->GetGoodsPriceByString());
class QelShopData : public Engine::Object
{
public:
    explicit QelShopData(const QelShopInfo& info);

    int InfoId() const;
    const QelShopInfo& Info() const { return mInfo; }
    ShopCostType CostType() const;
    const QelRewardDataList& RewardData() const; // empty where it gives nothing of its own
    const Lumara::ShopStorageData& ShopStorageData() const { return mShopStorageData; }

    // --- How often
    bool TodayIsBuy() const; // not sold out
    void BeginDay();         // the count of a daily limit begins anew, if its last day is over
    void AddBuyCount();
    void AddReceiveCount();

    // --- What it costs. While a discount runs it is sold as another item, and has the price of that one.
    std::string GetGoodsPriceByString() const; // as the store writes it, with the currency
    float GetGoodsPriceByNum() const;
    std::string OriginalPrice() const;
    const QelShopData& DiscountAppShopData() const; // what it is sold as; mostly the item itself
    const QelDiscountData* IsDiscount() const;      // the discount that runs
    const QelDiscountData* GetDiscount() const;     // also one that waits, is over or was used
    // How much less it costs than others together, in per cent. The store's own prices count, once all are known.
    int SavingOver(const std::vector<const QelShopData*>& others) const;

    // The store's own offers for a product.
    const Qel::QelPayData* GetPayData() const; // none until the store has told
    std::string RealDiscountPrice() const;
    int GetRealDiscount() const;                      // in per cent of the full price; 0 for none
    bool DiscountPriceAndOriginalPriceIsSame() const; // despite its name: true when the two differ

    // --- What comes on top of its rewards
    const QelRankingExtraScoreInfo* ExtraScoreInfo() const;
    QelRewardDataList ExtraScoreReward() const;          // tickets while a ranking runs
    std::vector<int> Families() const;                   // of goods, of which it brings one
    QelElementDevelopData* CreatOtherRewardData() const; // the first of them that the player doesn't have yet

    // --- Purchases that the shop has marked as lost, to be handed out again
    bool IsReissue() const { return CountReissues() > 0; }
    int GetReissueCount() const; // at least 1
    QelRewardDataList ReissueRewardList() const;

private:
    bool IsDayOver() const;
    void SaveData() const;
    int CountReissues() const;

    const QelShopInfo& mInfo;
    Lumara::ShopStorageData mShopStorageData;
};

}
