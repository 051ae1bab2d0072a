#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"
#include "game/Modules/UI/Ranking/Data/RankingTypes.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"

namespace Lumara {

class QelRankingLevelInfo;

inline constexpr Qel::News<> RankingGuideAdvanced{Ranking_EventId, "Ranking_RefresGuideData"};

// What is stored about the ranking that runs, and by which rules it does.
class RankingRecord
{
public:
    const QelRankingStorageData& RankingStorageData() const { return *mRanking; }
    const QelRankingScoreInfo& CurRankingScoreInfo() const { return *mRules.Score; } // how strong opponents are
    bool IsActivityOpen() const; // unlocked, begun, and not over yet
    bool IsActivityOver() const; // begun and over: the player may have his rewards now
    // What a row of RankingExtraScoreInfo adds while the ranking is open, else nothing.
    QelRewardDataList CheckActivityOpen(int extraScoreId) const;

    int Rank_UserCount() const { return mRules.Rank_UserCount; } // places in the ranking of a series
    int Rank_TipCount() const { return mRules.Rank_TipCount; }   // places among all players

    // --- Its rows of RankingGiftInfo
    using Rows = RankingRules::Gifts;
    const Rows& GetRankRewardList(RankingRewardE type) const { return mRules.GetRankRewardList(int(type)); }
    // What a place in a list wins, from 0; none for most of them.
    const QelRankingGiftInfo* PlaceReward(RankingTypeE list, int place) const;

    // --- What the screens remember
    void SetCurSelectSeriesId(int seriesId);          // the series that they show
    void SendRandomRankingSeriesInfoId(int seriesId); // the one on the home page, until a gift is sent
    // Leaves a step of the guide, a RankingStep, and tells statistics; nothing when the player is at another one, so a
    // second tap does no harm.
    void AddGuideIndex(int step);

    // --- Badges
    const QelRankingLevelInfo* GetUserRankLv() const;      // the player's, by the score of a lifetime
    const QelRankingLevelInfo* GetRankLv(int level) const; // an opponent's, by the level that the lists name

protected:
    void InitRecord();
    void BeginRecord(); // another ranking, from now on
    void CheckClock();

    Qel::Stored<QelRankingStorageData> mRanking{"RankingStorageKey"};
    RankingRules mRules;

private:
    std::int64_t GetEndTime() const; // of a ranking that begins now
};

}
