#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingHighlightStorageData.h"

namespace Lumara {

class RankingPlaces;

// What the player has won when a ranking is over, and his best places of all times.
class RankingPrizes
{
public:
    const QelRankingHighlightStorageData& Highlights() const { return *mHighlights; }
    // Writes his places down, tells statistics, takes his tickets and answers what he gets.
    QelRewardDataList Settle(RankingPlaces& ranking);

private:
    void AddTotalReward(RankingPlaces& ranking, QelRewardDataList& rewards);
    void AddSeriesRewards(const RankingPlaces& ranking, QelRewardDataList& rewards);
    static void ChangeTickets(QelRewardDataList& rewards);

    Qel::Stored<QelRankingHighlightStorageData> mHighlights{"RankingHighlightStorageKey"};
};

}
