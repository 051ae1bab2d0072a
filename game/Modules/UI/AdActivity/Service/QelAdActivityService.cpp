#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"

namespace Lumara {

bool QelAdActivityService::IsOpen()
{
    return false;
}

std::vector<QelRewardData> QelAdActivityService::ReissueRewardData()
{
    return {};
}

}
