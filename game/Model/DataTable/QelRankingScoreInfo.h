#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// How strong the opponents in a ranking are, chosen by what the player pays and watches. A range is a lowest number and
// one above the highest.
class QelRankingScoreInfo : public Qel::QelModelBase
{
public:
    std::vector<int> Pay, Ads, InitScore, AddScore;
    std::vector<int> AddCd; // seconds between two gains
    std::vector<int> AddUserCount, Level;
    int AIScoreMax = 0;
    int ProgRewardType = 0;          // of RankingGiftInfo
    std::vector<int> RankRewardType; // of RankingGiftInfo: of a series, of all
    MEMBERS(QelRankingScoreInfo, Pay, Ads, InitScore, AddScore, AddCd, AddUserCount, Level, AIScoreMax, ProgRewardType,
            RankRewardType)
};

}
