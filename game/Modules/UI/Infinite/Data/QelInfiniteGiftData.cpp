/*
 * Builds a step of the chain from its table row, taking photographs from the front of a pool that
 * the caller shares between steps.
 */
#include "game/Modules/UI/Infinite/Data/QelInfiniteGiftData.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "kit/Tables.h"

namespace Lumara {

QelInfiniteGiftData::QelInfiniteGiftData(const QelInfiniteGiftInfo& row, Photos& pool)
    : mId(row.Id()), mInfo(&row), mRewardData(QelCommonService::ToRewardDara(row.Reward))
{
    if (!row.IsPhoto)
        return;
    const auto count = std::size_t(mRewardData.empty() ? 0 : std::max(mRewardData.front().count, 0));
    mRewardData.clear();
    const auto end = pool.begin() + std::ptrdiff_t(std::min(count, pool.size()));
    // It's all or nothing: with 3 wanted and 2 left, the step brings the rewards of its spare row,
    // and the 2 leave the pool as well.
    if (count <= pool.size())
        mPhotoList.assign(pool.begin(), end);
    else if (const auto* spare = Qel::QelGameEntryBase::DataTable->Find<QelInfiniteGiftInfo>(row.SpareId))
        mRewardData = QelCommonService::ToRewardDara(spare->Reward);
    pool.erase(pool.begin(), end);
}

}
