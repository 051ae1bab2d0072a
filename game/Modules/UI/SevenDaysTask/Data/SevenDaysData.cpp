/*
 * Answers questions about one task or milestone by joining its table row, mInfo, with the player's
 * stored week, mWeek. Nothing is changed here: progress, completion and claims are looked up by
 * the row's id at each call, so both pointers must be valid.
 */
#include "game/Modules/UI/SevenDaysTask/Data/SevenDaysData.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelTaskInfo.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelSevenDaysStorageData.h"
#include "kit/Tables.h"

#include <algorithm>

namespace Lumara {

const QelTaskInfo* SevenDaysData::TaskInfo() const
{
    return Qel::QelGameEntryBase::DataTable->Find<QelTaskInfo>(mInfo->TaskInfoId);
}

bool SevenDaysData::IsUnlock() const
{
    // On day 3, the rows of days 1 to 3 are open and those of day 4 are for tomorrow.
    return mWeek->CurrDay >= mInfo->Day;
}

bool SevenDaysData::IsForTomorrow() const
{
    return mInfo->Day == mWeek->CurrDay + 1;
}

bool SevenDaysData::IsSatisfyClaim() const
{
    return mWeek->TaskProgList.Get(mInfo->Id()).isComp;
}

bool SevenDaysData::IsClaim() const
{
    return mWeek->ClaimListById.Contains(mInfo->Id());
}

int SevenDaysData::GetTaskProgress() const
{
    return mWeek->TaskProgList.Get(mInfo->Id()).TaskProgValue;
}

float SevenDaysData::GetProg() const
{
    // A finished task is full whatever its count says, and a target of 0 never reaches the
    // division. Otherwise 2 of 5 gives 0.4.
    if (IsSatisfyClaim() || mInfo->TaskCompleteValue <= 0)
        return 1;
    return float(GetTaskProgress()) / float(mInfo->TaskCompleteValue);
}

int SevenDaysData::RewardId() const
{
    // The week's grand prize is paid only if this row lists it among its special rewards;
    // otherwise the row's ordinary reward is used.
    const bool isSpecial = IsGrandPrize() && std::ranges::count(mInfo->SpecialRewards, mWeek->GrandPrizeId) > 0;
    return isSpecial ? mWeek->GrandPrizeId : mInfo->Rewards;
}

QelRewardDataList SevenDaysData::GetRewardsData() const
{
    return Rewards::Of(RewardId());
}

}
