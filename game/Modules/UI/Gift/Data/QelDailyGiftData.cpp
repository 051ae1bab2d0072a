/*
 * Holds one daily pack: its table row, the stored record of purchases and the reward picked from
 * both. The constructor frees a claim from an earlier day and chooses the reward by the number of
 * purchases so far. SendClaimSave raises that number in storage, but the chosen reward stays as it
 * is until the object is built again.
 */
#include "game/Modules/UI/Gift/Data/QelDailyGiftData.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelDailyGiftInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

using Qel::QelTimeUtils;

namespace Lumara {

QelDailyGiftData::QelDailyGiftData(const QelDailyGiftInfo& info)
    : mInfo(&info), mStorage(DailyGiftStorageKey + std::to_string(info.Id()))
{
    if (mStorage->IsClaim && !QelTimeUtils::IsToday(mStorage->BuyTime)) {
        mStorage.Change([](QelDailyGiftStorageData& pack) {
            pack.IsClaim = false;
            pack.BuyTime = QelTimeUtils::CurrentTimeMillis();
        });
    }
    // With rewards {5, 6}, counts 0 and 1 bring 5 and 6, and from 2 on it is DefaultReward. A
    // negative count is read as 0.
    const auto step = std::size_t(std::max(mStorage->StartClaimIndex, 0));
    if (!IsForAll())
        mRewardId = step < info.Reward.size() ? info.Reward[step] : info.DefaultReward;
}

int QelDailyGiftData::Id() const
{
    return mInfo->Id();
}

bool QelDailyGiftData::IsForAll() const
{
    return mInfo->Reward.empty() || mInfo->Reward.front() <= 0;
}

QelShopData* QelDailyGiftData::ShopData() const
{
    return QelShopService::Instance().GetShopData(mInfo->ShopId);
}

const QelRewardDataList& QelDailyGiftData::Reward() const
{
    return Rewards::Of(mRewardId);
}

// What was ordered yesterday leaves today's to be bought.
void QelDailyGiftData::SendClaimSave(std::int64_t time)
{
    mStorage.Change([time](QelDailyGiftStorageData& pack) {
        ++pack.StartClaimIndex;
        if (!QelTimeUtils::IsToday(time))
            return;
        pack.IsClaim = true;
        pack.BuyTime = time;
    });
}

}
