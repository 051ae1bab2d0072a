#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Ranking/Service/RankNotices.h"
#include "game/Modules/UI/Ranking/Service/RankingMilestones.h"
#include "game/Modules/UI/Ranking/Service/RankingOpponents.h"
#include "game/Modules/UI/Ranking/Service/RankingPlaces.h"
#include "game/Modules/UI/Ranking/Service/RankingPrizes.h"

namespace Lumara {

inline constexpr Qel::News<> RankingScored{Ranking_EventId, "Ranking_RefresData"};        // the player has sent a gift
inline constexpr Qel::News<> RankingMoved{Ranking_EventId, "Ranking_RefresDataList"};     // opponents have sent gifts
inline constexpr Qel::News<int> GrandGiftShown{Ranking_EventId, "Ranking_ShowBigEffect"}; // with its figure
inline constexpr Qel::News<> MilestonesChanged{Ranking_EventId, "Ranking_RefresRewardData"};
inline constexpr Qel::News<> RankingGuideAdvanced{Ranking_EventId, "Ranking_RefresGuideData"};
// The last one is paid, and all lists are new.
inline constexpr Qel::News<> RankingBegun{Ranking_EventId, "Ranking_RefresEnd"};

// The ranking, in which players send gifts to their favourite series for some days. It has no server: the opponents
// live in QelSeriesRankingData, one for each series, and gain while the game runs and while it doesn't.
//
// Not begun (EndTime is 0) -> StartActivity -> open -> over -> SendAcEndReward -> open again, and so on. That course is
// what this class knows, and what one gift of the player changes. All else its parts know, each of one thing.
class QelRankingService : public Qel::QelInstance<QelRankingService>
{
public:
    const QelRankingStorageData& RankingStorageData() const { return *mRanking; }
    const QelRankingHighlightStorageData& HighlightStorageData() const { return mPrizes.Highlights(); }
    const RankingRules& Rules() const { return mRules; }

    // --- From one ranking to the next
    bool IsActivityOpen() const; // unlocked, begun, and not over yet
    bool IsActivityOver() const; // begun and over: the player may have his rewards now
    // What a row of RankingExtraScoreInfo adds while the ranking is open, else nothing.
    QelRewardDataList CheckActivityOpen(int extraScoreId) const;
    void StartActivity(); // the first one; later on it does nothing
    // Pays the rewards of the ranking that is over and the milestones that the player hasn't taken, shows them, and
    // begins the next. Does nothing while one is open, so nobody is paid twice.
    void SendAcEndReward();

    // --- Who stands where: see RankingPlaces
    QelSeriesRankingData* GetSeriesRankingData(int seriesId) const { return mPlaces.Of(seriesId); }
    const std::vector<QelRankRewardData>& GetRewardRankList() { return mPlaces.Total(); }
    int RewardRankListIndex() const { return mPlaces.MyTotalPlace(); }
    const QelRankingLevelInfo* GetUserRankLv() const; // the player's badge, by the score of a lifetime

    // --- The gifts that the player sends to a series
    const RankingRules::Gifts& GetRankRewardList(RankingRewardE type) const { return mRules.GetRankRewardList(type); }
    QelRewardData PriceOf(const QelRankingGiftInfo& gift) const;
    bool IsPresent(const QelRankingGiftInfo& gift) const; // costs nothing: the guide makes a present of the first one
    // Takes the price and sends the gift, both or none. False when the ranking is over or the player can't pay: ask
    // IsActivityOpen and QelShopService::CheckCost before, they also tell him. The guide's present finishes its step.
    bool SendGiftToSeries(const QelRankingGiftInfo& gift, int seriesId);
    const RankingMilestones& Milestones() const { return mMilestones; }
    void SendClaimReward(const QelRankingGiftInfo& milestone); // gives and shows it, once, and tells statistics
    RankNotices& Notices() { return mNotices; }                // for the banner

    // --- What the screens remember
    void SetCurSelectSeriesId(int seriesId);          // the series that they show
    void SendRandomRankingSeriesInfoId(int seriesId); // the one on the home page, until a gift is sent
    // Leaves a step of the guide, a RankingStep, and tells statistics; nothing when the player is at another one, so a
    // second tap does no harm.
    void AddGuideIndex(int step);

    // --- Opponents
    void UpdataTimes(); // every second
    void CatchUp();     // they go on while the game doesn't

    void InitData() override;

private:
    std::int64_t GetEndTime() const; // of a ranking that begins now
    void ResetData();
    void BeginRecord();
    bool CanPay(const QelRewardData& price) const;

    Qel::Stored<QelRankingStorageData> mRanking{"RankingStorageKey"};
    RankingRules mRules;
    RankNotices mNotices{mRanking, mRules};
    RankingPlaces mPlaces{mRanking, mRules};
    RankingMilestones mMilestones{mRanking, mRules};
    RankingOpponents mOpponents{mRanking, mRules, mPlaces, mNotices};
    RankingPrizes mPrizes{mPlaces, mRules};
};

}
