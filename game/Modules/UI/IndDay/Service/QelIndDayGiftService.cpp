#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"

namespace Lumara {

const QelIndDayGiftData* QelIndDayGiftService::IndDayGiftData() const
{
    return nullptr;
}

bool QelIndDayGiftService::IsAllBuy() const
{
    return false;
}

std::string QelIndDayGiftService::EndTimesStr()
{
    return {};
}

std::vector<QelRewardData> QelIndDayGiftService::ReissueRewardData()
{
    return {};
}

}
