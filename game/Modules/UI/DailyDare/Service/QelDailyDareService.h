#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// A new challenge every day.
class QelDailyDareService : public Qel::QelInstance<QelDailyDareService>, public QelReissueInterface
{
public:
    void Init();

    std::vector<QelRewardData> ReissueRewardData() override;
};

}
