#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// A ladder of gifts, each for an advertisement.
class QelAdActivityService : public Qel::QelInstance<QelAdActivityService>, public QelReissueInterface
{
public:
    bool IsOpen();

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
