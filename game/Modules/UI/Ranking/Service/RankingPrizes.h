#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingHighlightStorageData.h"

namespace Lumara {

class RankingPlaces;
struct RankingRules;

// What the player has won when a ranking is over, and his best places of all times.
class RankingPrizes
{
public:
    RankingPrizes(RankingPlaces& places, const RankingRules& rules) : mPlaces(places), mRules(rules) {}

    const QelRankingHighlightStorageData& Highlights() const { return *mHighlights; }
    // Writes his places down, tells statistics, takes his tickets and answers what he gets.
    QelRewardDataList Settle(std::int64_t endTime);

private:
    void AddTotalReward(std::int64_t endTime, QelRewardDataList& rewards);
    void AddSeriesRewards(std::int64_t endTime, QelRewardDataList& rewards);
    static void ChangeTickets(QelRewardDataList& rewards);

    RankingPlaces& mPlaces;
    const RankingRules& mRules;
    Qel::Stored<QelRankingHighlightStorageData> mHighlights{"RankingHighlightStorageKey"};
};

}
