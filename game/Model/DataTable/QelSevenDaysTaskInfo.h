#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A task of the weekly event, or a milestone of its score (week and day -1). The last milestone is the grand prize.
class QelSevenDaysTaskInfo : public Qel::QelModelBase
{
public:
    int Week = 0; // from 1
    int Day = 0;  // on which it opens
    int TaskInfoId = 0, TaskCompleteValue = 0, Rewards = 0;
    std::vector<int> SpecialRewards; // of the first grand prize, the second…
    std::string Icon;
    MEMBERS(QelSevenDaysTaskInfo, Week, Day, TaskInfoId, TaskCompleteValue, Rewards, SpecialRewards, Icon)
};

}
