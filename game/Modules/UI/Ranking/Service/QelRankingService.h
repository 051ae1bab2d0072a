#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingHighlightStorageData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"
#include "game/Modules/UI/Ranking/Data/RankingTypes.h"
#include "game/Modules/UI/Ranking/Service/QelSeriesRankingData.h"
#include "game/Modules/UI/Ranking/Service/RankNotices.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"

namespace Lumara {

class QelRankingGiftInfo;
class QelRankingLevelInfo;
class QelRankingScoreInfo;

inline constexpr Qel::News<> RankingScored{Ranking_EventId, "Ranking_RefresData"};    // the player has sent a gift
inline constexpr Qel::News<> RankingMoved{Ranking_EventId, "Ranking_RefresDataList"}; // opponents have
inline constexpr Qel::News<> MilestonesChanged{Ranking_EventId, "Ranking_RefresRewardData"};
inline constexpr Qel::News<int> GrandGiftShown{Ranking_EventId, "Ranking_ShowBigEffect"}; // with its figure
inline constexpr Qel::News<> RankingGuideAdvanced{Ranking_EventId, "Ranking_RefresGuideData"};
// The last one is paid, and all lists are new.
inline constexpr Qel::News<> RankingBegun{Ranking_EventId, "Ranking_RefresEnd"};

// The ranking, in which players send gifts to their favourite series for some days. It has no server: the opponents
// live in QelSeriesRankingData, one for each series, and gain while the game runs and while it doesn't.
//
// Not begun (EndTime is 0) -> StartActivity -> open -> over -> SendAcEndReward -> open again, and so on.
class QelRankingService : public Qel::QelInstance<QelRankingService>
{
public:
    // --- The ranking that runs
    const QelRankingStorageData& RankingStorageData() const { return *mRanking; }
    const QelRankingScoreInfo& CurRankingScoreInfo() const { return *mRules.Score; } // how strong opponents are
    bool IsActivityOpen() const; // unlocked, begun, and not over yet
    bool IsActivityOver() const; // begun and over: the player may have his rewards now
    int SecondsLeft() const;     // 0 when it isn't open
    void StartActivity();        // the first one; later on it does nothing
    // Pays the rewards of the ranking that is over, shows them, and begins the next. Does nothing while one is open, so
    // nobody is paid twice.
    void SendAcEndReward();

    // --- Lists
    QelSeriesRankingData* GetSeriesRankingData(int seriesId); // none for a series that there isn't
    const RankingUserData* GetUserData(std::string_view id, int seriesId);
    int GetMyRankIndex(int seriesId); // -1 for none
    // Everybody over all series, the best first; Rank_TipCount of them are shown. Reckoned anew at every call, the same
    // list every time.
    const std::vector<QelRankRewardData>& GetRewardRankList();
    // The player in it, as of the last call.
    int RewardRankListIndex() const { return mMyTotalPlace; } // -1 for a place that isn't shown
    int RewardRankListScroe() const { return mMyTotalScore; }

    // --- Gifts, and what they lead to
    // None for a kind without any.
    const std::vector<const QelRankingGiftInfo*>& GetRankRewardList(RankingRewardE type) const
    {
        return mRules.GetRankRewardList(int(type));
    }
    const std::vector<const QelRankingGiftInfo*>& Gifts() const; // all that can be sent
    QelRewardData PriceOf(const QelRankingGiftInfo& gift) const;
    bool IsPresent(const QelRankingGiftInfo& gift) const; // costs nothing: the guide makes a present of the first one
    // Takes the price and sends the gift, both or none. False when the ranking is over or the player can't pay: ask
    // IsActivityOpen and QelShopService::CheckCost before, they also tell him. The guide's present finishes its step.
    bool SendGiftToSeries(const QelRankingGiftInfo& gift, int seriesId);

    // --- Milestones of what the player has given in this ranking
    const std::vector<const QelRankingGiftInfo*>& Milestones() const; // GiftValue rises
    bool IsReached(const QelRankingGiftInfo& milestone) const;
    bool IsClaimed(const QelRankingGiftInfo& milestone) const;
    void SendClaimReward(const QelRankingGiftInfo& milestone); // gives and shows it, once, and tells statistics

    // The rows that reward places, the first for the best one: of a series or of all. The last places have none.
    const std::vector<const QelRankingGiftInfo*>& PlaceRewards(RankingTypeE list) const;

    // --- The banner
    RankNotices& Notices() { return mNotices; }

    // --- What the screens remember
    void SetCurSelectSeriesId(int seriesId);          // the series that they show
    void SendRandomRankingSeriesInfoId(int seriesId); // the one on the home page, until a gift is sent
    // Leaves a step of the guide (RankingStorageData().GuideIndex) and tells statistics; nothing when the player is at
    // another one, so a second tap does no harm.
    static constexpr int GuidePresentStep = 6; // the gift that costs nothing
    void AddGuideIndex(int step);

    // What a row of RankingExtraScoreInfo adds while the ranking is open, else nothing.
    QelRewardDataList CheckActivityOpen(int extraScoreId);

    // --- What the player's profile shows
    const QelRankingHighlightStorageData& HighlightStorageData() const { return *mHighlights; }
    const QelRankingLevelInfo* GetUserRankLv() const; // by the score of a lifetime
    // An opponent's badge, by the level that the lists name.
    const QelRankingLevelInfo* GetRankLv(int level) const;
    static int Rank_UserCount(); // places in the ranking of a series
    static int Rank_TipCount();  // places among all players

    void InitData() override;

    // --- Opponents
    void UpdataTimes(); // every second
    void CatchUp();     // they go on while the game doesn't

private:
    void AddOpponents();
    void GrowScores();
    std::int64_t GetEndTime() const; // of a ranking that begins now
    void ResetData();
    void CheckClock();
    void ReachMilestones(QelRankingStorageData& ranking) const;
    void AddTotalReward(QelRewardDataList& rewards);
    void AddSeriesRewards(QelRewardDataList& rewards);
    void ChangeTickets(QelRewardDataList& rewards) const;

    Qel::Stored<QelRankingHighlightStorageData> mHighlights{"RankingHighlightStorageKey"};
    Qel::Stored<QelRankingStorageData> mRanking{"RankingStorageKey"};
    RankingRules mRules;
    RankNotices mNotices;
    std::vector<std::unique_ptr<QelSeriesRankingData>> mSeries;
    std::vector<QelRankRewardData> mTotalList;
    int mMyTotalPlace = -1, mMyTotalScore = 0;
    int mSinceOpponents = 0, mUntilGrowth = 0; // seconds
    std::int64_t mLastSecond = 0;              // that the game ran
};

}
