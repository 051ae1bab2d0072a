#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"
#include "game/Modules/UI/IndDay/Data/QelIndDayGiftData.h"

namespace Lumara {

// Offers series of photographs side by side.
class QelIndDayGiftService : public Qel::QelInstance<QelIndDayGiftService>, public QelReissueInterface
{
public:
    // None before the first offer.
    const QelIndDayGiftData* IndDayGiftData() const;
    bool IsAllBuy() const;
    // How long the offer still lasts; empty while there is none.
    std::string EndTimesStr();

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
