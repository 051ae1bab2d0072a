#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// Offers a single series of photographs.
class QelWorldCupGiftService : public Qel::QelInstance<QelWorldCupGiftService>, public QelReissueInterface
{
public:
    // Opens the next window when it is time.
    void CheckUnlock() {}
    bool IsBuy() const;

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
