#include "game/Modules/UI/Shop/Service/ShopItems.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Model/DataTable/QelShopGiftRewardInfo.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Shop/Data/ShopCellType.h"
#include "kit/Tables.h"

using Qel::QelGameEntryBase;
using Qel::QelPayData;

namespace Lumara {

void ShopItems::InitItems()
{
    for (const QelShopInfo& row : QelGameEntryBase::DataTable->All<QelShopInfo>()) {
        mQelShopDataList.push_back(std::make_unique<QelShopData>(row));
        mQelShopDataHashMap.emplace(row.Id(), mQelShopDataList.back().get());
    }
    for (const QelRankingExtraScoreInfo& row : QelGameEntryBase::DataTable->All<QelRankingExtraScoreInfo>())
        DicRankingExtraScoreInfo.emplace(row.PayId, &row);
}

QelShopData* ShopItems::GetShopData(int id) const
{
    const auto place = mQelShopDataHashMap.find(id);
    return place == mQelShopDataHashMap.end() ? nullptr : place->second;
}

const std::vector<QelShopGiftRewardInfo>& ShopItems::ShopGiftRewardInfo()
{
    return QelGameEntryBase::DataTable->All<QelShopGiftRewardInfo>();
}

const QelRankingExtraScoreInfo* ShopItems::GetScoreInfo(int id) const
{
    const auto place = DicRankingExtraScoreInfo.find(id);
    return place == DicRankingExtraScoreInfo.end() ? nullptr : place->second;
}

OfferWindow ShopItems::OnShelf(const QelShopData& item)
{
    if (const Seller* seller = QelReissueRegister::Find(QelReissueRegister::SellerOf(item.InfoId())))
        return seller->OnShelf(item);
    const bool isForSome = ShopCellType(item.Info().CellType) == ShopCellType::Beginner ||
                           item.InfoId() == QelCommonService::Instance().GetIntCommonValue("NoAds_Id");
    return isForSome ? OfferWindow() : OfferWindow::Always();
}

void ShopItems::AddPayData(int payId, const QelPayData& details)
{
    mQelPayDataHashMap.emplace(payId, details);
}

const QelPayData* ShopItems::GetPayData(int payId) const
{
    const auto place = mQelPayDataHashMap.find(payId);
    return place == mQelPayDataHashMap.end() ? nullptr : &place->second;
}

}
