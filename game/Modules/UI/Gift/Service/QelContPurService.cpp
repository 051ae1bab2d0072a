#include "game/Modules/UI/Gift/Service/QelContPurService.h"

namespace Lumara {

const QelContPurStorageData& QelContPurService::ContPurStorageData() const
{
    static const QelContPurStorageData none;
    return none;
}

bool QelContPurService::IsActivityOpen()
{
    return false;
}

bool QelContPurService::isBuyAll() const
{
    return false;
}

std::vector<QelRewardData> QelContPurService::ReissueRewardData()
{
    return {};
}

}
