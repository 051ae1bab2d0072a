#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Ranking/Data/RankingUserData.h"

#include <string_view>

namespace Lumara {

class QelPhotoSeriesInfo;
class RankNotices;
struct RankingRules;

// The ranking of one series: the player, once he has sent it a gift, and opponents who come, send gifts and are pushed
// out. Screens only read it; QelRankingService tells it when things happen.
//
//     for (const RankingUserData& user : board.GetUserDataList()) …     // the first is the best
class QelSeriesRankingData
{
public:
    QelSeriesRankingData(const QelPhotoSeriesInfo& series, const RankingRules& rules);

    // --- For screens
    const QelPhotoSeriesInfo& SeriesInfo() const { return *mSeries; }
    // Everybody, the best first. May hold a few more than Rank_UserCount, which aren't shown. The same list every time;
    // it changes with the news RankingMoved.
    const std::vector<RankingUserData>& GetUserDataList();
    const SeriesRankingStorage& RankingStorage() const { return *mStorage; } // in any order
    const RankingUserData* GetUserData(std::string_view id) const;           // none when there is no such one
    const RankingUserData* Me() const;                                       // none before his first gift
    // The player's place from 0, as of the last GetUserDataList(); -1 when he has none, or one that isn't shown.
    int GetMyRankIndex() const;

    // --- For the service
    bool UserCountIsMax() const;
    void ResetData(); // everybody leaves, and the first opponents of the next ranking come
    void FillUp();    // with opponents, while there is room
    void RandomCreatUserData(int count, RankNotices* notices = nullptr); // opponents, as far as they find a place
    void AddUserScoreData(int score, RankNotices& notices);              // the player's gift
    void AddOpponentScores(RankNotices& notices);                        // a few opponents send gifts
    void AddOfflineScore(double seconds);                                // what they did while nobody looked
    void RefreshMyInfo();                                                // the player's name and head

private:
    using List = std::vector<RankingUserData>;

    std::optional<RankingUserData> CreatUserData(); // an opponent
    bool Insert(List& list, const RankingUserData& opponent) const;

    const QelPhotoSeriesInfo* mSeries;
    const RankingRules* mRules;
    Qel::Stored<SeriesRankingStorage> mStorage;
    std::vector<std::string_view> mFreeNames;
};

}
