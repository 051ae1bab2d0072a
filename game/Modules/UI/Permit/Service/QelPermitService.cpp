#include "game/Modules/UI/Permit/Service/QelPermitService.h"

namespace Lumara {

void QelPermitService::Init() {}

std::vector<QelRewardData> QelPermitService::ReissueRewardData()
{
    return {};
}

}
