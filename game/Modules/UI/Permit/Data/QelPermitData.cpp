/*
 * Joins a row of the reward table with the player's stored note of what he took from it, under a
 * storage key that ends in the row's Id.
 */
#include "game/Modules/UI/Permit/Data/QelPermitData.h"

#include "game/Model/DataTable/QelPermitRewardInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"

namespace Lumara {

QelPermitInfoData::QelPermitInfoData(const QelPermitRewardInfo& info)
    : mInfo(&info), mPermitRewardData(PermitRewardStorageKey + std::to_string(info.Id()))
{
}

int QelPermitInfoData::Level() const
{
    return mInfo->Id();
}

bool QelPermitInfoData::IsReached() const
{
    return QelPlayerService::Instance().GetLevel() >= Level();
}

QelRewardDataList QelPermitInfoData::Reward(PermitType track) const
{
    // The track itself is the index, so the order here must stay that of PermitType: Ultra is 2
    // and reads the third entry.
    const std::string* const rewards[] = {&mInfo->FreeReward, &mInfo->HighReward, &mInfo->UltraReward};
    return QelCommonService::ToRewardDara(*rewards[int(track)]);
}

QelRewardDataList QelPermitInfoData::SendCollect(PermitType track)
{
    if (IsCollected(track))
        return {};
    mPermitRewardData.Change([track](QelPermitRewardData& data) { data.RewardList.Add(int(track)); });
    return Reward(track);
}

}
