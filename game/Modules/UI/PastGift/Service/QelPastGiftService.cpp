#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

namespace Lumara {

bool QelPastGiftService::IsBuyBySeriesID(int) const
{
    return false;
}

bool QelPastGiftService::IsPastGift(int) const
{
    return false;
}

bool QelPastGiftService::IsBuyAll() const
{
    return false;
}

bool QelPastGiftService::IsAppStartCountAndOpen() const
{
    return false;
}

bool QelPastGiftService::CurrentSeriesGiftIsBuy() const
{
    return false;
}

std::vector<QelRewardData> QelPastGiftService::ReissueRewardData()
{
    return {};
}

}
