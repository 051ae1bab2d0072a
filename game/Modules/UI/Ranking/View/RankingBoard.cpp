/*
 * Copies one of two rankings into plain rows, finds the player among them and then cuts the list
 * to the length that the rules allow. The result is a snapshot: later scores show only in a newly
 * built board.
 */
#include "game/Modules/UI/Ranking/View/RankingBoard.h"

#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include <algorithm>

namespace Lumara {

RankingBoard::RankingBoard(RankingTypeE type, int seriesId)
{
    QelRankingService& ranking = QelRankingService::Instance();
    if (type == RankingTypeE::TipRanking) {
        // Keeps the order of the service, since a row's index is its place.
        for (const auto& user : ranking.GetRewardRankList())
            mRows.push_back({user.mName, user.Head, user.Level, user.TotalScore, user.IsMe});
    } else if (auto* board = ranking.GetSeriesRankingData(seriesId)) {
        for (const auto& user : board->GetUserDataList())
            mRows.push_back({user.Name, user.Head, user.Level, user.Score(), user.IsMe});
    }
    // Searched before the cut, so a player beyond the end keeps his score. With 50 rows shown and
    // the player at index 60, MyScore is his own but MyPlace is -1.
    const auto mine = std::ranges::find(mRows, true, &Row::isMe);
    const auto place = std::size_t(mine - mRows.begin());
    if (mine != mRows.end())
        mMyScore = mine->score;
    const int shown = type == RankingTypeE::TipRanking ? ranking.Rules().Rank_TipCount : ranking.Rules().Rank_UserCount;
    if (int(mRows.size()) > shown)
        mRows.resize(std::size_t(shown));
    // If he was not found, place is the old size, which is never below the new one.
    mMyPlace = place < mRows.size() ? int(place) : -1;
}

}
