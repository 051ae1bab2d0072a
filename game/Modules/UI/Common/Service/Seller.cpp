/*
 * Hands out lost purchases again: for each shop item that is marked and belongs to this seller,
 * OnSold repeats the sale, and the item's own rewards are merged into the answer.
 */
#include "game/Modules/UI/Common/Service/Seller.h"

#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

QelRewardDataList Seller::ReissueRewardData()
{
    QelRewardDataList rewards;
    for (const auto& item : QelShopService::Instance().mQelShopDataList) {
        if (item->IsReissue() && Sells(item->InfoId()))
            rewards = QelCommonService::MergeRewardRun(rewards, Reissue(*item));
    }
    return rewards;
}

// Each time brings the same, though the first may end the offer.
QelRewardDataList Seller::Reissue(QelShopData& item)
{
    // The promise is asked for once, before OnSold can change anything. A count of 3 means three
    // calls of OnSold with this one order, then a single OnSeen.
    const ShopOrder order{.shopId = item.InfoId(), .source = UIFormId::ShopForm, .promise = Promise(item)};
    for (int i = 0; i < item.GetReissueCount(); ++i)
        OnSold(order);
    OnSeen(order);
    return item.ReissueRewardList();
}

}
