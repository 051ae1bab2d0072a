#pragma once

#include "engine/base/Delegate.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

// What the reward form shows. It shows only: whoever opens it gives the rewards to the player.
struct CommonRewardFormData
{
    QelRewardDataList RewardList;
    Engine::Action CallBack; // when the form closes
    UIFormId SourceForm{};
};

}
