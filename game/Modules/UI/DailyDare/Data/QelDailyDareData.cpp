#include "game/Modules/UI/DailyDare/Data/QelDailyDareData.h"

#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

namespace Lumara {

static QelRewardDataList RewardsOf(int row)
{
    const QelRewardSerializeData* reward = QelCommonService::Instance().RewardSerializeData(row);
    return reward ? reward->mRewardList : QelRewardDataList();
}

QelDailyDareData::QelDailyDareData(const QelDailyDareInfo& info)
    : Info(&info),
      FreeRewardData(RewardsOf(info.FreeReward)),
      HighRewardData(RewardsOf(info.HighReward)),
      MergedRewardData(QelCommonService::MergeRewardRun(FreeRewardData, HighRewardData))
{
}

}
