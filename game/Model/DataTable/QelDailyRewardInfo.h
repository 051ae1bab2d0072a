#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A day of the seven-day check-in, 1 to 7.
class QelDailyRewardInfo : public Qel::QelModelBase
{
public:
    int Rewards = 0;
    std::vector<int> SpecialRewards; // of the first week, the second…; 0 for the usual one
    MEMBERS(QelDailyRewardInfo, Rewards, SpecialRewards)
};

}
