#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// Offers membership for good, for a few hours at a time.
class QelVIPPulsService : public Qel::QelInstance<QelVIPPulsService>, public QelReissueInterface
{
public:
    bool IsBuyVipPlus() const;
    // Begins the next offer when it is time.
    void CheckUnlock();

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
