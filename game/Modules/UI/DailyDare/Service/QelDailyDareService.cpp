#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"

namespace Lumara {

void QelDailyDareService::Init() {}

DailyDareBattleData* QelDailyDareService::GetDailyDareBattleData(QelPhotoData*)
{
    return nullptr;
}

std::vector<QelRewardData> QelDailyDareService::GetDailyRewardData(int) const
{
    return {};
}

std::vector<QelRewardData> QelDailyDareService::ReissueRewardData()
{
    return {};
}

}
