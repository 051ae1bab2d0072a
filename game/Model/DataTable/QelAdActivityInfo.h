#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A step of the ladder of rewarded videos, or the grand prize at its top.
class QelAdActivityInfo : public Qel::QelModelBase
{
public:
    int Prog = 0;         // of the grand prize: the score that it takes
    int RewardInfoId = 0; // CommonRewardInfo
    int AdNum = 0;        // videos to watch; 0 marks the grand prize
    int Sort = 0;         // place on the ladder, from 0
    MEMBERS(QelAdActivityInfo, Prog, RewardInfoId, AdNum, Sort)
};

}
