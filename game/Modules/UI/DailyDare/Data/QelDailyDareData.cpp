/*
 * Looks up both rewards of a table row and merges them once, when the day is created.
 */
#include "game/Modules/UI/DailyDare/Data/QelDailyDareData.h"

#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"

namespace Lumara {

// Members are initialised in the order of their declaration, so MergedRewardData must stay
// declared after the two lists it reads.
QelDailyDareData::QelDailyDareData(const QelDailyDareInfo& info)
    : Info(&info),
      FreeRewardData(Rewards::Of(info.FreeReward)),
      HighRewardData(Rewards::Of(info.HighReward)),
      MergedRewardData(QelCommonService::MergeRewardRun(FreeRewardData, HighRewardData))
{
}

}
