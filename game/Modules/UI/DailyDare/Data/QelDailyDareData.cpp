#include "game/Modules/UI/DailyDare/Data/QelDailyDareData.h"

#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

namespace Lumara {

static std::vector<QelRewardData> RewardsOf(int row)
{
    const QelRewardSerializeData* reward = QelCommonService::Instance().RewardSerializeData(row);
    return reward ? reward->mRewardList : std::vector<QelRewardData>();
}

QelDailyDareData::QelDailyDareData(const QelDailyDareInfo& info)
    : Info(&info),
      FreeRewardData(RewardsOf(info.FreeReward)),
      HighRewardData(RewardsOf(info.HighReward)),
      MergedRewardData(QelCommonService::MergeRewardRun(FreeRewardData, HighRewardData))
{
}

}
