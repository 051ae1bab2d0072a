#pragma once

namespace Lumara {

// The two lists of the ranking.
enum class RankingTypeE : int
{
    NoneRanking = 0,
    HostRanking = 3, // the players of one series
    TipRanking = 4,  // all players, over all series
};

// What a row of RankingGiftInfo is. Of milestones and places there are five sets each; the opponents' strength decides
// which one counts.
enum class RankingRewardE : int
{
    Rank_Gift = 1,
    Rank_Prop_1 = 2, // milestones, up to 6
    Rank_Host_1 = 7, // places in a series, up to 11
    Rank_Tip_1 = 12, // places among all, up to 16
};

}
