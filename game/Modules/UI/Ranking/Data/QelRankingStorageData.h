#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// How the player stands in the ranking. Times are those of the game's clock.
struct QelRankingStorageData
{
    std::int64_t EndTime = 0; // of the current activity; 0 until the first one begins
    std::int64_t LastAddScoreTime = 0;
    std::int64_t Ranking_TotalScore = 0; // over all activities
    int RankingScoreInfoId = 0;          // the row of the current activity
    int RankingSeriesInfoId = 0;         // the series that got the last gift
    int RankingSelectSeriesInfoId = 0;   // the one that the screens show
    int UserInvestScore = 0;             // in the current activity
    int TotalRank = -1;                  // the last place among all, from 0
    int GuideIndex = 0;                  // the step of the guide
    bool TotalRankIsUp = false;
    bool IsClaim = false;
    std::vector<int> ClaimRewardId; // milestones
    std::vector<int> CompleteRewardId;
    int SendGift_Count = 0; // over all activities

    MEMBERS(QelRankingStorageData, EndTime, LastAddScoreTime, Ranking_TotalScore, RankingScoreInfoId,
            RankingSeriesInfoId, RankingSelectSeriesInfoId, UserInvestScore, TotalRank, GuideIndex, TotalRankIsUp,
            IsClaim, ClaimRewardId, CompleteRewardId, SendGift_Count)
};

}
