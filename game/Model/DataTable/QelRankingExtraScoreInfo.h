#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// What a shop item gives on top while a ranking runs.
class QelRankingExtraScoreInfo : public Qel::QelModelBase
{
public:
    int PayId = 0; // ShopInfo
    int RewardId = 0;
    int BubbleType = 0; // look of the badge, 1 to 3
    MEMBERS(QelRankingExtraScoreInfo, PayId, RewardId, BubbleType)
};

}
