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

namespace Lumara {

static void AddPlace(QelRewardDataList& rewards, const QelRankingGiftInfo* row)
{
    if (row)
        rewards = QelCommonService::MergeRewardRun(rewards, Rewards::Of(row->Reward));
}

QelRewardDataList RankingPrizes::Settle(RankingPlaces& ranking)
{
    QelRewardDataList rewards;
    AddTotalReward(ranking, rewards);
    AddSeriesRewards(ranking, rewards);
    ChangeTickets(rewards);
    return rewards;
}

void RankingPrizes::AddTotalReward(RankingPlaces& ranking, QelRewardDataList& rewards)
{
    ranking.GetRewardRankList();
    const int score = ranking.RewardRankListScroe(), place = ranking.RewardRankListIndex();
    if (score > mHighlights->TotalScore) {
        mHighlights.Change([&](QelRankingHighlightStorageData& best) {
            best.TotalScore = score;
            best.TotalRank = place;
            best.TotalTime = ranking.RankingStorageData().EndTime;
        });
    }
    AddPlace(rewards, ranking.PlaceReward(RankingTypeE::TipRanking, place));
    QelAnalyticsService::Instance().SendRanking_Settle("All", place < 0 ? ranking.Rank_TipCount() : place,
                                                       ranking.CurRankingScoreInfo().Id());
}

void RankingPrizes::AddSeriesRewards(const RankingPlaces& ranking, QelRewardDataList& rewards)
{
    int bestScore = 0, bestPlace = -1;
    for (const auto& series : ranking.Series()) {
        series->GetUserDataList(); // nobody may have looked since the last gift, so places could be old ones
        const int place = series->GetMyRankIndex();
        if (const RankingUserData* me = series->Me(); me && me->Score() > bestScore) {
            bestScore = me->Score();
            bestPlace = place;
        }
        AddPlace(rewards, ranking.PlaceReward(RankingTypeE::HostRanking, place));
        QelAnalyticsService::Instance().SendRanking_Settle(series->SeriesInfo().Name,
                                                           place < 0 ? ranking.Rank_UserCount() : place,
                                                           ranking.CurRankingScoreInfo().Id());
    }
    if (bestScore > mHighlights->OneScore) {
        mHighlights.Change([&](QelRankingHighlightStorageData& best) {
            best.OneScore = bestScore;
            best.OneRank = bestPlace;
            best.OneTime = ranking.RankingStorageData().EndTime;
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
    const int gold = Engine::TruncateToInt(double(rate * float(player.GetProp(PropEnumType::Ranking_Score))));
    player.SetProp(PropEnumType::Ranking_Score, 0);
    const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(PropEnumType::Gold);
    if (gold > 0 && prop)
        rewards = QelCommonService::MergeRewardRun(rewards, {{prop->Id(), gold}});
}

}
