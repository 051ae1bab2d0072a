#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"

#include "game/Model/DataTable/QelDailyGiftInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "kit/Tables.h"

#include <algorithm>

namespace Lumara {

namespace {

const RegisteredSeller<QelDailyGiftService> sSeller;
const RegisteredFeature sFeature({.form = UIFormId::DailyGiftForm,
                                  .isDue = [] { return !QelDailyGiftService::Instance().IsClaimAll(); },
                                  .start = [] { QelDailyGiftService::Instance().Init(); }});

}

void QelDailyGiftService::InitData()
{
    for (const QelDailyGiftInfo& row : Qel::QelGameEntryBase::DataTable->All<QelDailyGiftInfo>())
        mListData.emplace_back(row);
    mMark.Refresh();
}

bool QelDailyGiftService::IsClaimAll() const
{
    return std::ranges::all_of(mListData, [](const auto& pack) { return pack.IsForAll() || pack.IsClaim(); });
}

bool QelDailyGiftService::Sells(int shopId) const
{
    return std::ranges::any_of(
        mListData, [shopId](const auto& pack) { return pack.ShopData() && pack.ShopData()->InfoId() == shopId; });
}

// --- What a purchase brings

void QelDailyGiftService::OnSold(QelShopData& item)
{
    QelRewardDataList rewards;
    for (QelDailyGiftData* pack : BoughtWith(item)) {
        rewards = QelCommonService::MergeRewardRun(rewards, pack->Reward());
        pack->SendClaimSave();
    }
    Rewards::Add(rewards, UIFormId::DailyGiftForm);
    mBought = QelCommonService::MergeRewardRun(mBought, rewards);
    DailyGiftChanged.Push(this);
}

// An answer of the store may be so late that nothing is left for whoever has paid for all. Then he gets all once more.
std::vector<QelDailyGiftData*> QelDailyGiftService::BoughtWith(const QelShopData& item)
{
    const auto bought = std::ranges::find(mListData, &item, &QelDailyGiftData::ShopData);
    if (bought == mListData.end())
        return {};
    if (!bought->IsForAll())
        return {&*bought};
    const bool isNoneLeft = IsClaimAll();
    std::vector<QelDailyGiftData*> packs;
    for (QelDailyGiftData& pack : mListData) {
        if (!pack.IsForAll() && (isNoneLeft || !pack.IsClaim()))
            packs.push_back(&pack);
    }
    return packs;
}

void QelDailyGiftService::OnSeen(QelShopData&)
{
    Rewards::Show(std::exchange(mBought, {}), UIFormId::DailyGiftForm);
}

}
