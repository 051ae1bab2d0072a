#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// Packs that are sold once a day.
class QelDailyGiftService : public Qel::QelInstance<QelDailyGiftService>, public QelReissueInterface
{
public:
    void Init() {}
    bool IsClaimAll() const;

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
