#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"
#include "game/Modules/UI/VIP/Data/VipPrivilegeType.h"

namespace Lumara {

// The memberships, which open privileges for a week, a month or for good.
class QelVipService : public Qel::QelInstance<QelVipService>, public QelReissueInterface
{
public:
    inline static std::string sCachedUserSubscribe = "0"; // "week", "monthly" or "lifetime", as statistics know it

    // 0 none, 1 a week, 2 a month, 3 for good.
    int VipType() const;
    bool IsVip() const;
    bool HasPrivilege(VipPrivilegeType type) const;

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
