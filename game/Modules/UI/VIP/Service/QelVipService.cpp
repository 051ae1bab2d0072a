#include "game/Modules/UI/VIP/Service/QelVipService.h"

namespace Lumara {

int QelVipService::VipType() const
{
    return 0;
}

bool QelVipService::IsVip() const
{
    return false;
}

bool QelVipService::HasPrivilege(VipPrivilegeType) const
{
    return false;
}

std::vector<QelRewardData> QelVipService::ReissueRewardData()
{
    return {};
}

}
