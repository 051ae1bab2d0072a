#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingHighlightStorageData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"

namespace Lumara {

class QelRankingLevelInfo;
class QelRankingScoreInfo;

// The ranking, in which players send gifts to their favourite series.
class QelRankingService : public Qel::QelInstance<QelRankingService>
{
public:
    void OnInit() {}
    // None before the ranking first begins.
    const QelRankingStorageData* RankingStorageData() const;
    // The row of the current activity.
    const QelRankingScoreInfo* CurRankingScoreInfo() const;
    bool IsActivityOpen();
    // What a row of RankingExtraScoreInfo adds while the activity is open, else nothing.
    std::vector<QelRewardData> CheckActivityOpen(int extraScoreId);

    // What the player's profile shows.
    const QelRankingHighlightStorageData& HighlightStorageData() const { return *mHighlights; }
    const QelRankingLevelInfo* GetUserRankLv() const; // by the score of a lifetime
    static int Rank_UserCount();                      // places in the ranking of a series
    static int Rank_TipCount();                       // places among all players

private:
    Qel::Stored<QelRankingHighlightStorageData> mHighlights{"RankingHighlightStorageKey"};
};

}
