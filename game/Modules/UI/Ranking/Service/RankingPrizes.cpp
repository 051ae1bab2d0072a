/*
 * Settles a ranking that is over: Settle gathers the rewards for the overall place, for the place
 * in each series and for leftover tickets into one list. On the way it raises the saved highlights
 * and tells statistics. It reads the places from the users still in the rankings, so it must run
 * before RankingPlaces::Reset. Nothing here remembers that a ranking was settled, so the caller
 * has to see to it that this happens once, and has to give the player the returned list.
 */
#include "game/Modules/UI/Ranking/Service/RankingPrizes.h"

#include "engine/base/Numbers.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Ranking/Service/RankingPlaces.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"

namespace Lumara {

static void AddPlace(QelRewardDataList& rewards, const QelRankingGiftInfo* row)
{
    // A place without a reward has no row and leaves the list as it is.
    if (row)
        rewards = QelCommonService::MergeRewardRun(rewards, Rewards::Of(row->Reward));
}

QelRewardDataList RankingPrizes::Settle(std::int64_t endTime)
{
    QelRewardDataList rewards;
    AddTotalReward(endTime, rewards);
    AddSeriesRewards(endTime, rewards);
    ChangeTickets(rewards);
    return rewards;
}

void RankingPrizes::AddTotalReward(std::int64_t endTime, QelRewardDataList& rewards)
{
    // Called for its effect: the score and the place below are those of the last Total().
    mPlaces.Total();
    const int score = mPlaces.MyTotalScore(), place = mPlaces.MyTotalPlace();
    // An equal score doesn't count as better, so the older highlight stays.
    if (score > mHighlights->TotalScore) {
        mHighlights.Change([&](QelRankingHighlightStorageData& best) {
            best.TotalScore = score;
            best.TotalRank = place;
            best.TotalTime = endTime;
        });
    }
    AddPlace(rewards, mRules.PlaceReward(RankingTypeE::TipRanking, place));
    // Statistics get no -1: a place that isn't shown is told as Rank_TipCount, one past the last
    // that is.
    QelAnalyticsService::Instance().SendRanking_Settle("All", place < 0 ? mRules.Rank_TipCount : place,
                                                       mRules.Score->Id());
}

void RankingPrizes::AddSeriesRewards(std::int64_t endTime, QelRewardDataList& rewards)
{
    int bestScore = 0, bestPlace = -1;
    for (const auto& series : mPlaces.Series()) {
        series->GetUserDataList(); // nobody may have looked since the last gift, so places could be old ones
        const int place = series->GetMyRankIndex();
        // The best series is the one with the highest score, not the best place: 300 points at
        // place 5 win over 200 at place 0, and 5 is what OneRank keeps. Without a score above 0 no
        // highlight is written.
        if (const RankingUserData* me = series->Me(); me && me->Score() > bestScore) {
            bestScore = me->Score();
            bestPlace = place;
        }
        // Each series pays for its own place, not just the best one.
        AddPlace(rewards, mRules.PlaceReward(RankingTypeE::HostRanking, place));
        QelAnalyticsService::Instance().SendRanking_Settle(
            series->SeriesInfo().Name, place < 0 ? mRules.Rank_UserCount : place, mRules.Score->Id());
    }
    if (bestScore > mHighlights->OneScore) {
        mHighlights.Change([&](QelRankingHighlightStorageData& best) {
            best.OneScore = bestScore;
            best.OneRank = bestPlace;
            best.OneTime = endTime;
        });
    }
}

// Designers may let tickets turn into gold with the end of a ranking; at -1 the player keeps them.
void RankingPrizes::ChangeTickets(QelRewardDataList& rewards)
{
    const float rate = QelCommonService::Instance().GetCommonValue("Rank_Ticket_Convert").ToFloat();
    if (rate == -1)
        return;
    QelPlayerService& player = QelPlayerService::Instance();
    // Has to be read before the tickets are set to 0. Fractions are dropped: 7 tickets at a rate
    // of 0.5 make 3 gold. The tickets go even when that leaves no gold.
    const int gold = Engine::TruncateToInt(double(rate * float(player.GetProp(PropEnumType::Ranking_Score))));
    player.SetProp(PropEnumType::Ranking_Score, 0);
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(PropEnumType::Gold);
    if (gold > 0 && prop)
        rewards = QelCommonService::MergeRewardRun(rewards, {{prop->Id(), gold}});
}

}
