#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// The player's best results: in the ranking of a single series, and among all players. Places count from 0, -1 is none;
// times are the ends of those rankings, 0 for none.
struct QelRankingHighlightStorageData
{
    int TotalScore = 0, OneScore = 0;
    int TotalRank = -1, OneRank = -1;
    std::int64_t TotalTime = 0, OneTime = 0;

    MEMBERS(QelRankingHighlightStorageData, TotalScore, OneScore, TotalRank, OneRank, TotalTime, OneTime)
};

}
