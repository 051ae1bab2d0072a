#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Ranking/Data/QelRankRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"
#include "game/Modules/UI/Ranking/Service/QelSeriesRankingData.h"

#include <memory>

namespace Lumara {

// Who stands where: in the ranking of each series, and among all players.
class RankingPlaces
{
public:
    using Record = Qel::Stored<QelRankingStorageData>;
    using AllSeries = std::vector<std::unique_ptr<QelSeriesRankingData>>;

    RankingPlaces(Record& ranking, const RankingRules& rules) : mRanking(ranking), mRules(rules) {}
    void Read(); // after the rules
    void Reset();

    const AllSeries& Series() const { return mSeries; }
    QelSeriesRankingData* Of(int seriesId) const; // none for a series that there isn't

    // Everybody over all series, the best first; Rank_TipCount of them are shown. Reckoned anew at every call, the same
    // list every time.
    const std::vector<QelRankRewardData>& Total();
    // The player in it, as of the last call.
    int MyTotalPlace() const; // -1 for one that isn't shown
    int MyTotalScore() const { return mMyTotalScore; }

private:
    void NotePlace(int place);

    Record& mRanking;
    const RankingRules& mRules;
    AllSeries mSeries;
    std::vector<QelRankRewardData> mTotalList;
    int mMyTotalScore = 0;
};

}
