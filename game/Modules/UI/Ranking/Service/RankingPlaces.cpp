/*
 * Owns the ranking of each series and adds them up to one over all players. Read fills the list of
 * series and is meant to run once, as it appends. Total rebuilds the overall list and notes the
 * player's score and place, which MyTotalScore and MyTotalPlace then report, so call it first when
 * the scores have changed.
 */
#include "game/Modules/UI/Ranking/Service/RankingPlaces.h"

#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"
#include "kit/Tables.h"

#include <algorithm>
#include <unordered_map>

namespace Lumara {

void RankingPlaces::Read()
{
    for (const QelPhotoSeriesInfo& series : Qel::QelGameEntryBase::DataTable->All<QelPhotoSeriesInfo>())
        mSeries.push_back(std::make_unique<QelSeriesRankingData>(series, mRules));
}

void RankingPlaces::Reset()
{
    mMyTotalScore = 0;
    for (const auto& series : mSeries)
        series->ResetData();
}

QelSeriesRankingData* RankingPlaces::Of(int seriesId) const
{
    const auto series =
        std::ranges::find_if(mSeries, [&](const auto& other) { return other->SeriesInfo().Id() == seriesId; });
    return series == mSeries.end() ? nullptr : series->get();
}

const std::vector<QelRankRewardData>& RankingPlaces::Total()
{
    // People who are in the rankings of several series are one here.
    mTotalList.clear();
    std::unordered_map<std::string_view, std::size_t> places;
    for (const auto& series : mSeries) {
        for (const RankingUserData& user : series->RankingStorage().RankingUserDataList) {
            // Maps an id to an index, which stays right while the list grows. Somebody with 30 in
            // one series and 40 in another keeps his first entry, which then holds 70; his name,
            // level and head are those of the first series he is met in.
            const auto [place, isNew] = places.try_emplace(user.Id, mTotalList.size());
            if (isNew)
                mTotalList.push_back({user.Id, user.Name, user.Level, user.Head, 0, user.IsMe});
            mTotalList[place->second].TotalScore += user.Score();
        }
    }
    // Stable, so that equal scores keep the order in which they were met.
    std::ranges::stable_sort(mTotalList, std::ranges::greater(), &QelRankRewardData::TotalScore);

    const auto me = std::ranges::find_if(mTotalList, &QelRankRewardData::IsMe);
    mMyTotalScore = me == mTotalList.end() ? 0 : me->TotalScore;
    if (me != mTotalList.end())
        NotePlace(int(me - mTotalList.begin()));
    return mTotalList;
}

int RankingPlaces::MyTotalPlace() const
{
    // Places count from 0: with a Rank_TipCount of 20, place 19 is shown and 20 gives -1.
    return mRanking->TotalRank < mRules.Rank_TipCount ? mRanking->TotalRank : -1;
}

void RankingPlaces::NotePlace(int place)
{
    if (place == mRanking->TotalRank)
        return;
    mRanking.Change([place](QelRankingStorageData& ranking) {
        // A smaller number is a better place: from 7 to 4 is up, from 4 to 7 isn't. The first
        // place ever noted counts as up.
        ranking.TotalRankIsUp = ranking.TotalRank < 0 || place < ranking.TotalRank;
        ranking.TotalRank = place;
    });
}

}
