#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// What the level pass pays at a player level, which is the row's id. The rewards are JSON lists.
class QelPermitRewardInfo : public Qel::QelModelBase
{
public:
    std::string FreeReward, HighReward, UltraReward;
    MEMBERS(QelPermitRewardInfo, FreeReward, HighReward, UltraReward)
};

}
