/*
 * Runs the daily packs, each sold alone, and the item that brings the rest of them in one
 * purchase. Promise writes the time, packs and rewards into the order when it is placed. OnSold
 * works from that text and not from the current state, so a change of day in between alters
 * nothing in what was paid for. The rewards gather in mBought until OnSeen shows them.
 */
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"

#include "framework/Util/QelTimeUtils.h"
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

struct PacksOfDay
{
    std::int64_t time = 0;
    std::vector<int> packs; // rows
    QelRewardDataList rewards;
    MEMBERS(PacksOfDay, time, packs, rewards)
};

const RegisteredSeller<QelDailyGiftService> sSeller{"DailyGift", UIFormId::DailyGiftForm};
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
    // The pack for all is skipped because PacksIn leaves it out, so a purchase never marks it as
    // claimed. An empty list counts as all claimed.
    return std::ranges::all_of(mListData, [](const auto& pack) { return pack.IsForAll() || pack.IsClaim(); });
}

int QelDailyGiftService::SavingTogether() const
{
    const QelShopData* together = nullptr;
    std::vector<const QelShopData*> apart;
    for (const QelDailyGiftData& pack : mListData) {
        if (pack.IsForAll())
            together = pack.ShopData();
        else if (!pack.IsClaim() && pack.ShopData())
            apart.push_back(pack.ShopData());
    }
    return together ? together->SavingOver(apart) : 0;
}

bool QelDailyGiftService::Sells(int shopId) const
{
    return std::ranges::any_of(
        mListData, [shopId](const auto& pack) { return pack.ShopData() && pack.ShopData()->InfoId() == shopId; });
}

// --- What a purchase brings

std::string QelDailyGiftService::Promise(const QelShopData& item) const
{
    PacksOfDay promise{Qel::QelTimeUtils::CurrentTimeMillis(), {}, {}};
    for (const QelDailyGiftData* pack : PacksIn(item)) {
        promise.packs.push_back(pack->Id());
        promise.rewards = QelCommonService::MergeRewardRun(promise.rewards, pack->Reward());
    }
    return Engine::ToJson(promise);
}

void QelDailyGiftService::OnSold(const ShopOrder& order)
{
    const auto promise = order.Promised<PacksOfDay>();
    for (QelDailyGiftData& pack : mListData) {
        // A pack whose row has gone from the table is passed over, but the rewards below still
        // come in full.
        if (std::ranges::count(promise.packs, pack.Id()) > 0)
            pack.SendClaimSave(promise.time);
    }
    Rewards::Add(promise.rewards, UIFormId::DailyGiftForm);
    mBought = QelCommonService::MergeRewardRun(mBought, promise.rewards);
    DailyGiftChanged.Push(this);
}

// Where nothing is left for whoever pays for all, he gets all once more.
std::vector<const QelDailyGiftData*> QelDailyGiftService::PacksIn(const QelShopData& item) const
{
    // Matches by address, so item has to be the very object that ShopData returns; for another the
    // list is empty and the promise holds no rewards.
    const auto bought = std::ranges::find(mListData, &item, &QelDailyGiftData::ShopData);
    if (bought == mListData.end())
        return {};
    if (!bought->IsForAll())
        return {&*bought};
    // With packs A and B and A claimed, the item for all brings B; with both claimed it brings A
    // and B again.
    const bool isNoneLeft = IsClaimAll();
    std::vector<const QelDailyGiftData*> packs;
    for (const QelDailyGiftData& pack : mListData) {
        if (!pack.IsForAll() && (isNoneLeft || !pack.IsClaim()))
            packs.push_back(&pack);
    }
    return packs;
}

void QelDailyGiftService::OnSeen(const ShopOrder&)
{
    // The exchange empties mBought, so the next purchase doesn't show these again.
    Rewards::Show(std::exchange(mBought, {}), UIFormId::DailyGiftForm);
}

}
