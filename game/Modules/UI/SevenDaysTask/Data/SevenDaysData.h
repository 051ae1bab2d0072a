#pragma once

#include "game/Model/DataTable/QelSevenDaysTaskInfo.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Task/Data/CommonTaskType.h"

#include <vector>

namespace Lumara {

class QelTaskInfo;
struct QelSevenDaysStorageData;

// A task of the running week, or a milestone of its score, and how far the player has come with it. It always answers
// for this moment.
class SevenDaysData
{
public:
    SevenDaysData(const QelSevenDaysTaskInfo& info, const QelSevenDaysStorageData& week) : mInfo(&info), mWeek(&week) {}

    const QelSevenDaysTaskInfo& Info() const { return *mInfo; }
    CommonTaskType Kind() const { return CommonTaskType(mInfo->TaskInfoId); }
    const QelTaskInfo* TaskInfo() const; // what it says; none for an unknown kind
    bool IsMilestone() const { return mInfo->Day < 1; }
    bool IsGrandPrize() const { return !mInfo->SpecialRewards.empty() && mInfo->SpecialRewards.front() != 0; }

    bool IsUnlock() const; // its day has come
    bool IsForTomorrow() const;
    bool IsSatisfyClaim() const; // it is done
    bool IsClaim() const;        // and paid
    bool IsDue() const { return IsUnlock() && IsSatisfyClaim() && !IsClaim(); }
    int GetTaskProgress() const; // may go beyond the target
    float GetProg() const;       // from 0 to 1

    int RewardId() const; // a row of CommonRewardInfo
    QelRewardDataList GetRewardsData() const;

private:
    const QelSevenDaysTaskInfo* mInfo;
    const QelSevenDaysStorageData* mWeek;
};

}
