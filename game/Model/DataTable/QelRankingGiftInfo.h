#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A gift that players send in a ranking, a milestone of what they gave, or the reward of a rank.
class QelRankingGiftInfo : public Qel::QelModelBase
{
public:
    int Type = 0; // 1 gift, 2-6 milestones, 7-11 ranks of a series, 12-16 ranks of all
    int Reward = 0;
    int Cost = 0;      // of a gift: the reward whose first item is its price
    int GiftValue = 0; // the score that it gives or takes
    std::string GiftName, BigUrl;
    int Gear = 0;    // how grand a gift is, 1 the grandest
    int SpineID = 0; // the figure of the grandest gifts
    MEMBERS(QelRankingGiftInfo, Type, Reward, Cost, GiftValue, GiftName, BigUrl, Gear, SpineID)
};

}
