#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"

namespace Lumara {

std::vector<QelPushGiftDataItem> QelPushGiftService::GetList() const
{
    return {};
}

bool QelPushGiftService::IsHomeJumpOpen() const
{
    return false;
}

std::vector<QelRewardData> QelPushGiftService::ReissueRewardData()
{
    return {};
}

}
