#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueInterface.h"

namespace Lumara {

// Seven days of tasks, with a prize for those who finish them.
class QelSevenDaysTaskService : public Qel::QelInstance<QelSevenDaysTaskService>, public QelReissueInterface
{
public:
    void OnInit() {}

    std::vector<QelRewardData> ReissueRewardData() override { return {}; }
};

}
