#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"

namespace Lumara {

void QelDailyDareService::Init() {}

std::vector<QelRewardData> QelDailyDareService::ReissueRewardData()
{
    return {};
}

}
