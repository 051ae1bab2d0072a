#pragma once

#include "game/Modules/UI/Ranking/Data/RankingTypes.h"

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

namespace Lumara {

class QelRankingGiftInfo;
class QelRankingLevelInfo;
class QelRankingScoreInfo;
class QelRankingTimeInfo;

// What designers say about the ranking.
struct RankingRules
{
    using Gifts = std::vector<const QelRankingGiftInfo*>;

    int Rank_UserCount = 0;   // places in the ranking of a series
    int Rank_TipCount = 0;    // places among all players
    int Rank_RefreshList = 0; // seconds between newcomers
    int Rank_AddUser = 0;     // fewer than so many come at once
    int Rank_OffLineCount = 0;
    int Rank_Activity_Day = 0;

    const QelRankingScoreInfo* Score; // how strong opponents are

    RankingRules();
    void Read();

    // The last row that fits what the player has paid and watched.
    const QelRankingScoreInfo& GetCurRankingScoreInfo() const;
    const QelRankingScoreInfo& ScoreOf(int id) const; // the chosen one when there is no such row

    // How much faster or slower opponents are: at this hour of the phone's day (none for as ever), while the game is
    // closed, and while the player leads since some time (0 for not at all).
    const QelRankingTimeInfo* GetRankingTimeOnLineInfo() const;
    float AwayFactor() const { return mAwayFactor; }
    float GetRankingTimeChase(std::int64_t leadSince) const;

    // --- Rows of RankingGiftInfo, in the order of the table
    const Gifts& GetRankRewardList(RankingRewardE type) const;
    const Gifts& Milestones() const;
    // What a place in a list wins, from 0; none for most of them.
    const QelRankingGiftInfo* PlaceReward(RankingTypeE list, int place) const;

    // --- Badges: the player's, by the score of a lifetime; an opponent's, by the level that the lists name
    const QelRankingLevelInfo* BadgeOf(double score) const;
    const QelRankingLevelInfo* GetRankLv(int level) const;

    // One of a range in RankingScoreInfo, 0 where there is none.
    static int Draw(const std::vector<int>& range);
    int DrawGrowthSeconds() const; // until opponents send gifts again

    // --- How many at once: never so many that a phone would be busy with them
    int DrawNewcomers() const; // opponents who come
    int DrawGivers() const;    // opponents who send gifts
    int RoundsAway() const;    // of gifts, for the time that the game was closed

private:
    std::vector<const QelRankingTimeInfo*> mHours, mChases;
    float mAwayFactor = 1;
    std::map<RankingRewardE, Gifts> mGifts;
};

}
