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
    Rank_Prop_1, // milestones
    Rank_Prop_2,
    Rank_Prop_3,
    Rank_Prop_4,
    Rank_Prop_5,
    Rank_Host_1, // places in a series
    Rank_Host_2,
    Rank_Host_3,
    Rank_Host_4,
    Rank_Host_5,
    Rank_Tip_1, // places among all
    Rank_Tip_2,
    Rank_Tip_3,
    Rank_Tip_4,
    Rank_Tip_5,
};

// How far a new player has come in getting to know the ranking. The numbers are stored.
enum class RankingStep : int
{
    Welcome = 0, // chooses a place
    Rules = 1,
    Board = 2,
    Tabs = 3,
    Gift = 4, // the way to the gifts
    Choose = 5,
    Send = 6, // for free
    Back = 7,
    Photo = 8, // puts the lists away
    Swipe = 9,
    Done = 10
};

}
