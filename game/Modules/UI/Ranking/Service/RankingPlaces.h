#pragma once

#include "game/Modules/UI/Ranking/Data/QelRankRewardData.h"
#include "game/Modules/UI/Ranking/Service/QelSeriesRankingData.h"
#include "game/Modules/UI/Ranking/Service/RankingRecord.h"

#include <memory>

namespace Lumara {

// Who stands where: in the ranking of each series, and among all players.
class RankingPlaces : public RankingRecord
{
public:
    using AllSeries = std::vector<std::unique_ptr<QelSeriesRankingData>>;

    const AllSeries& Series() const { return mSeries; }
    QelSeriesRankingData* GetSeriesRankingData(int seriesId) const; // none for a series that there isn't
    const RankingUserData* GetUserData(std::string_view id, int seriesId) const;
    int GetMyRankIndex(int seriesId) const; // -1 for none

    // Everybody over all series, the best first; Rank_TipCount of them are shown. Reckoned anew at every call, the same
    // list every time.
    const std::vector<QelRankRewardData>& GetRewardRankList();
    // The player in it, as of the last call.
    int RewardRankListIndex() const; // -1 for a place that isn't shown
    int RewardRankListScroe() const { return mMyTotalScore; }

protected:
    void InitPlaces();
    void ResetPlaces();

private:
    void NotePlace(int place);

    AllSeries mSeries;
    std::vector<QelRankRewardData> mTotalList;
    int mMyTotalScore = 0;
};

}
