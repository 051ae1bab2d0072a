#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Ranking/Service/RankingGifts.h"
#include "game/Modules/UI/Ranking/Service/RankingPrizes.h"

namespace Lumara {

inline constexpr Qel::News<> RankingMoved{Ranking_EventId, "Ranking_RefresDataList"};     // opponents have sent gifts
inline constexpr Qel::News<int> GrandGiftShown{Ranking_EventId, "Ranking_ShowBigEffect"}; // with its figure
// The last one is paid, and all lists are new.
inline constexpr Qel::News<> RankingBegun{Ranking_EventId, "Ranking_RefresEnd"};

// The ranking, in which players send gifts to their favourite series for some days. It has no server: the opponents
// live in QelSeriesRankingData, one for each series, and gain while the game runs and while it doesn't.
//
// Not begun (EndTime is 0) -> StartActivity -> open -> over -> SendAcEndReward -> open again, and so on. That course is
// what this class knows; what is stored, who stands where and what the player gives, its bases do.
class QelRankingService : public Qel::QelInstance<QelRankingService>, public RankingGifts
{
public:
    void StartActivity(); // the first one; later on it does nothing
    // Pays the rewards of the ranking that is over and the milestones that the player hasn't taken, shows them, and
    // begins the next. Does nothing while one is open, so nobody is paid twice.
    void SendAcEndReward();
    const QelRankingHighlightStorageData& HighlightStorageData() const { return mPrizes.Highlights(); }

    // --- Opponents
    void UpdataTimes(); // every second
    void CatchUp();     // they go on while the game doesn't

    void InitData() override;

private:
    void ResetData();
    void AddOpponents();
    void GrowScores();

    RankingPrizes mPrizes;
    int mSinceOpponents = 0, mUntilGrowth = 0; // seconds
    std::int64_t mLastSecond = 0;              // that the game ran
};

}
