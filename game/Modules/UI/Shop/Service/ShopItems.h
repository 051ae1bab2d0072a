#pragma once

#include "framework/Platform/QelPayData.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

#include <memory>
#include <unordered_map>

namespace Lumara {

class QelRankingExtraScoreInfo;
class QelShopGiftRewardInfo;

// Everything that is for sale, and what the store says about it.
class ShopItems
{
public:
    std::vector<std::unique_ptr<QelShopData>> mQelShopDataList; // as in the table
    QelShopData* GetShopData(int id) const;                     // none for an unknown one
    static const std::vector<QelShopGiftRewardInfo>& ShopGiftRewardInfo();
    const QelRankingExtraScoreInfo* GetScoreInfo(int id) const; // the tickets that come with it; none for most
    // When the shop's screen shows the item. What comes and goes waits for a seller who says so.
    static OfferWindow OnShelf(const QelShopData& item);

    // What the store says about a product; the first word about each counts.
    void AddPayData(int payId, const Qel::QelPayData& details);
    const Qel::QelPayData* GetPayData(int payId) const;

protected:
    void InitItems();

private:
    std::unordered_map<int, QelShopData*> mQelShopDataHashMap;
    std::unordered_map<int, Qel::QelPayData> mQelPayDataHashMap;
    std::unordered_map<int, const QelRankingExtraScoreInfo*> DicRankingExtraScoreInfo;
};

}
