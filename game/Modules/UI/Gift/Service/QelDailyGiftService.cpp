#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"

namespace Lumara {

bool QelDailyGiftService::IsClaimAll() const
{
    return true;
}

std::vector<QelRewardData> QelDailyGiftService::ReissueRewardData()
{
    return {};
}

}
