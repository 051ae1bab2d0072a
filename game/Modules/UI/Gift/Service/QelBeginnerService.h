#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// Packs for new players.
class QelBeginnerService : public Qel::QelInstance<QelBeginnerService>, public QelReissueInterface
{
public:
    bool IsShowPop() const;

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
