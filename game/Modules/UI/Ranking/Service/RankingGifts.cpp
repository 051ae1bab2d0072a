/*
 * Lets the player send gifts and claim the milestones that his giving reaches. A gift runs from
 * the payment through the saved record and its milestones to the ranking of the series, then to
 * statistics and news. Reached and claimed milestones are two lists of ids in that record, and one
 * is due while it is in the first but not in the second. Some steps compare the addresses of table
 * rows, so callers must pass the rows themselves, not copies.
 */
#include "game/Modules/UI/Ranking/Service/RankingGifts.h"

#include "framework/DataBase/QelSettingHelper.h"
#include "game/Base/GameEntry.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"

#include <algorithm>

namespace Lumara {

static bool Contains(const std::vector<int>& ids, int id)
{
    return std::ranges::find(ids, id) != ids.end();
}

// Just the first entry of Cost counts; further ones are neither checked nor taken.
QelRewardData RankingGifts::PriceOf(const QelRankingGiftInfo& gift) const
{
    const QelRewardDataList& price = Rewards::Of(gift.Cost);
    return price.empty() ? QelRewardData() : price.front();
}

bool RankingGifts::IsPresent(const QelRankingGiftInfo& gift) const
{
    // The step is tested first, so front() is reached only while the guide waits for a gift; the
    // list must hold one then.
    return mRanking->GuideIndex == int(RankingStep::Send) && &gift == Gifts().front();
}

bool RankingGifts::CanPay(const QelRewardData& price) const
{
    const QelPropInfo* prop = price.PropInfo();
    return prop && QelPlayerService::Instance().CheckIsCost(price.count, PropEnumType(prop->PropEnum));
}

bool RankingGifts::SendGiftToSeries(const QelRankingGiftInfo& gift, int seriesId)
{
    // Asked before the guide moves on, since the answer hangs on GuideIndex.
    const bool isPresent = IsPresent(gift);
    const QelRewardData price = PriceOf(gift);
    if (!IsActivityOpen() || !(isPresent || CanPay(price)))
        return false;

    const Qel::QelSettingHelper::Step step(*GameEntry::Setting);
    if (isPresent)
        AddGuideIndex(int(RankingStep::Send));
    else
        price.Cost(UIFormId::RankingGiftForm);
    // UserInvestScore has to grow before ReachMilestones compares with it, or this gift's
    // milestones would wait for the next one.
    mRanking.Change([&](QelRankingStorageData& ranking) {
        ranking.RankingSeriesInfoId = seriesId;
        ranking.UserInvestScore += gift.GiftValue;
        ranking.Ranking_TotalScore += gift.GiftValue;
        ++ranking.SendGift_Count;
        ReachMilestones(ranking);
    });
    QelSeriesRankingData* series = GetSeriesRankingData(seriesId);
    if (series)
        series->AddUserScoreData(gift.GiftValue, mNotices);
    GetRewardRankList(); // the home page tells of his place

    GameEntry::Analytics->UserSetData("tips_conut", std::to_string(mRanking->Ranking_TotalScore), true);
    QelAnalyticsService::Instance().SendRanking_Gift_Action(gift.Id(), true, series ? series->SeriesInfo().Name : "",
                                                            mRules.Score->Id());
    // The news go out last, so that listeners find the record and the ranking already changed.
    RankingScored.Push(nullptr);
    MilestonesChanged.Push(nullptr);
    return true;
}

// --- Milestones

const RankingGifts::Rows& RankingGifts::Milestones() const
{
    return GetRankRewardList(RankingRewardE(mRules.Score->ProgRewardType));
}

// Works on the record handed in, because it runs inside the Change. One gift can reach several:
// with milestones at 10, 30 and 60 and 25 given so far, a gift of 40 makes 65 and adds 30 and 60,
// while 10 is skipped as already listed.
void RankingGifts::ReachMilestones(QelRankingStorageData& ranking) const
{
    const Rows& milestones = Milestones();
    for (std::size_t i = 0; i < milestones.size(); ++i) {
        const QelRankingGiftInfo& milestone = *milestones[i];
        if (milestone.GiftValue > ranking.UserInvestScore || Contains(ranking.CompleteRewardId, milestone.Id()))
            continue;
        ranking.CompleteRewardId.push_back(milestone.Id());
        QelAnalyticsService::Instance().SendRanking_Milestone(int(i), "Complete", mRules.Score->Id());
    }
}

bool RankingGifts::IsReached(const QelRankingGiftInfo& milestone) const
{
    return Contains(mRanking->CompleteRewardId, milestone.Id());
}

bool RankingGifts::IsClaimed(const QelRankingGiftInfo& milestone) const
{
    return Contains(mRanking->ClaimRewardId, milestone.Id());
}

void RankingGifts::SendClaimReward(const QelRankingGiftInfo& milestone)
{
    // A second claim finds the id in ClaimRewardId and ends here.
    if (!IsDue(milestone))
        return;
    QelRewardDataList rewards;
    {
        // The claim and its rewards share one step, which ends with this block, before the form is
        // shown.
        const Qel::QelSettingHelper::Step step(*GameEntry::Setting);
        rewards = Take(milestone);
        Rewards::Add(rewards, UIFormId::RankingForm);
    }
    // The reward form says that the ranking is over when it knows where the rewards come from.
    Rewards::Show(rewards, {}, Engine::Action::Unowned([] { MilestonesChanged.Push(nullptr); }));
}

// The milestones are marked as claimed at once, so a caller that drops the answer loses the
// rewards for the player.
QelRewardDataList RankingGifts::TakeMilestones()
{
    QelRewardDataList rewards;
    for (const QelRankingGiftInfo* milestone : Milestones()) {
        if (IsDue(*milestone))
            rewards = QelCommonService::MergeRewardRun(rewards, Take(*milestone));
    }
    return rewards;
}

// Doesn't ask whether the milestone is due; both callers do that first.
QelRewardDataList RankingGifts::Take(const QelRankingGiftInfo& milestone)
{
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.ClaimRewardId.push_back(milestone.Id()); });
    const auto place = std::ranges::find(Milestones(), &milestone) - Milestones().begin();
    QelAnalyticsService::Instance().SendRanking_Milestone(int(place), "Claim", mRules.Score->Id());
    return Rewards::Of(milestone.Reward);
}

}
