#pragma once

#include "game/Modules/UI/Ranking/Service/RankNotices.h"
#include "game/Modules/UI/Ranking/Service/RankingPlaces.h"

namespace Lumara {

class QelRankingGiftInfo;

inline constexpr Qel::News<> RankingScored{Ranking_EventId, "Ranking_RefresData"}; // the player has sent a gift
inline constexpr Qel::News<> MilestonesChanged{Ranking_EventId, "Ranking_RefresRewardData"};

// The gifts that the player sends to a series, and the milestones of what he has given in this ranking.
class RankingGifts : public RankingPlaces
{
public:
    const Rows& Gifts() const { return GetRankRewardList(RankingRewardE::Rank_Gift); } // all that can be sent
    QelRewardData PriceOf(const QelRankingGiftInfo& gift) const;
    bool IsPresent(const QelRankingGiftInfo& gift) const; // costs nothing: the guide makes a present of the first one
    // Takes the price and sends the gift, both or none. False when the ranking is over or the player can't pay: ask
    // IsActivityOpen and QelShopService::CheckCost before, they also tell him. The guide's present finishes its step.
    bool SendGiftToSeries(const QelRankingGiftInfo& gift, int seriesId);

    // --- Milestones
    const Rows& Milestones() const; // GiftValue rises
    bool IsReached(const QelRankingGiftInfo& milestone) const;
    bool IsClaimed(const QelRankingGiftInfo& milestone) const;
    void SendClaimReward(const QelRankingGiftInfo& milestone); // gives and shows it, once, and tells statistics

    // --- The banner
    RankNotices& Notices() { return mNotices; }

protected:
    QelRewardDataList TakeMilestones(); // all that wait; whoever calls it gives them

    RankNotices mNotices;

private:
    bool IsDue(const QelRankingGiftInfo& milestone) const { return IsReached(milestone) && !IsClaimed(milestone); }
    QelRewardDataList Take(const QelRankingGiftInfo& milestone);
    bool CanPay(const QelRewardData& price) const;
    void ReachMilestones(QelRankingStorageData& ranking) const;
};

}
