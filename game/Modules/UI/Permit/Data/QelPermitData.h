#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Model/QelSerializableList.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Permit/Data/PermitType.h"

#include <vector>

namespace Lumara {

class QelPermitRewardInfo;

// The tracks that the player owns.
struct QelPermitData
{
    Qel::QelSerializableList<int> HavePermit;
    MEMBERS(QelPermitData, HavePermit)
};

// The tracks whose reward he has collected at a level.
struct QelPermitRewardData
{
    Qel::QelSerializableList<int> RewardList;
    MEMBERS(QelPermitRewardData, RewardList)
};

// A level of the pass, with a reward on each track.
class QelPermitInfoData
{
public:
    static constexpr const char* PermitRewardStorageKey = "PermitRewardStorageKey";

    explicit QelPermitInfoData(const QelPermitRewardInfo& info);

    int Level() const;
    bool IsReached() const;
    bool IsCollected(PermitType track) const { return mPermitRewardData->RewardList.Contains(int(track)); }
    QelRewardDataList Reward(PermitType track) const;

    // Notes it as collected and answers what it is; nothing the second time.
    QelRewardDataList SendCollect(PermitType track);

private:
    const QelPermitRewardInfo* mInfo;
    Qel::Stored<QelPermitRewardData> mPermitRewardData;
};

}
