#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// The level pass: rewards along the player's levels, on three tracks.
class QelPermitService : public Qel::QelInstance<QelPermitService>, public QelReissueInterface
{
public:
    void OnInit() {}
    void Init();

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
