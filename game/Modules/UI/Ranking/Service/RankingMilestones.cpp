/*
 * Follows the player's milestones through two lists of ids in the ranking record, one for reached
 * and one for claimed. Reach compares the score with the table and belongs after a change of the
 * score; Take and TakeAll mark what is due as claimed and return the rewards without giving them.
 * Both ways tell statistics.
 */
#include "game/Modules/UI/Ranking/Service/RankingMilestones.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"

#include <algorithm>

namespace Lumara {

static bool Contains(const std::vector<int>& ids, int id)
{
    return std::ranges::find(ids, id) != ids.end();
}

// The tables may be newer than the player's last gift.
bool RankingMilestones::IsReached(const QelRankingGiftInfo& milestone) const
{
    // Either is enough. With 90 given, a milestone lowered from 100 to 80 counts at once, before
    // Reach has listed it; one that was listed at 80 still counts when the table raises it to 100.
    return milestone.GiftValue <= mRanking->UserInvestScore || Contains(mRanking->CompleteRewardId, milestone.Id());
}

bool RankingMilestones::IsClaimed(const QelRankingGiftInfo& milestone) const
{
    return Contains(mRanking->ClaimRewardId, milestone.Id());
}

void RankingMilestones::Reach()
{
    for (const QelRankingGiftInfo* milestone : All()) {
        // The list keeps a milestone from being added and told to statistics twice.
        if (milestone->GiftValue > mRanking->UserInvestScore || Contains(mRanking->CompleteRewardId, milestone->Id()))
            continue;
        mRanking.Change([&](QelRankingStorageData& ranking) { ranking.CompleteRewardId.push_back(milestone->Id()); });
        TellStatistics(*milestone, "Complete");
    }
}

QelRewardDataList RankingMilestones::Take(const QelRankingGiftInfo& milestone)
{
    // Makes a second call harmless and lets TakeAll ask for each milestone without a check of its
    // own.
    if (!IsDue(milestone))
        return {};
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.ClaimRewardId.push_back(milestone.Id()); });
    TellStatistics(milestone, "Claim");
    return Rewards::Of(milestone.Reward);
}

QelRewardDataList RankingMilestones::TakeAll()
{
    QelRewardDataList rewards;
    for (const QelRankingGiftInfo* milestone : All())
        rewards = QelCommonService::MergeRewardRun(rewards, Take(*milestone));
    return rewards;
}

void RankingMilestones::TellStatistics(const QelRankingGiftInfo& milestone, const char* event) const
{
    // The row is found by its address, so it must come from All(); a copy would be told as the
    // place after the last.
    const auto place = std::ranges::find(All(), &milestone) - All().begin();
    QelAnalyticsService::Instance().SendRanking_Milestone(int(place), event, mRules.Score->Id());
}

}
