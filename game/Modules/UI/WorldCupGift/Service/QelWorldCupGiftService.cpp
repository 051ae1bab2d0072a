#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

namespace Lumara {

bool QelWorldCupGiftService::IsBuy() const
{
    return false;
}

std::vector<QelRewardData> QelWorldCupGiftService::ReissueRewardData()
{
    return {};
}

}
