#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"

namespace Lumara {

const QelInfiniteGiftStorage& QelInfiniteGiftService::InfiniteGiftStorage() const
{
    static const QelInfiniteGiftStorage none;
    return none;
}

void QelInfiniteGiftService::CheckGiftEndTime() {}

bool QelInfiniteGiftService::IsShowPop() const
{
    return false;
}

std::vector<QelRewardData> QelInfiniteGiftService::ReissueRewardData()
{
    return {};
}

}
