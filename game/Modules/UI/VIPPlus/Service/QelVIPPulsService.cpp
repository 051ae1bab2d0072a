#include "game/Modules/UI/VIPPlus/Service/QelVIPPulsService.h"

namespace Lumara {

bool QelVIPPulsService::IsBuyVipPlus() const
{
    return false;
}

void QelVIPPulsService::CheckUnlock() {}

std::vector<QelRewardData> QelVIPPulsService::ReissueRewardData()
{
    return {};
}

}
