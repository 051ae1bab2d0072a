#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"

namespace Lumara {

bool QelBeginnerService::IsShowPop() const
{
    return false;
}

std::vector<QelRewardData> QelBeginnerService::ReissueRewardData()
{
    return {};
}

}
