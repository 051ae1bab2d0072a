/*
 * Holds the stored ranking together with the row of rules that it was begun under. InitRecord has
 * to run first: it reads the rules and finds that row, on which the rewards and statistics here
 * depend. BeginRecord stamps a new ranking over the old one, and CheckClock pulls its times back
 * into range. Writes go through mRanking.Change, while the queries read the same record and
 * compare it with the current time.
 */
#include "game/Modules/UI/Ranking/Service/RankingRecord.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelRankingExtraScoreInfo.h"
#include "game/Model/DataTable/QelRankingLevelInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

void RankingRecord::InitRecord()
{
    mRules.Read();
    // A stored ranking keeps the row whose id BeginRecord saved, even if the player has paid or
    // watched more since. Only a new record chooses by those.
    mRules.Score = mRanking.IsNew() ? &mRules.GetCurRankingScoreInfo() : &mRules.ScoreOf(mRanking->RankingScoreInfoId);
}

// --- The ranking that runs

bool RankingRecord::IsActivityOpen() const
{
    return QelTimeUtils::CurrentTimeMillis() < mRanking->EndTime &&
           QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::RankingForm);
}

bool RankingRecord::IsActivityOver() const
{
    // At EndTime itself the ranking is over and no longer open. The test for 0 keeps one that
    // never began from counting as over.
    return mRanking->EndTime > 0 && QelTimeUtils::CurrentTimeMillis() >= mRanking->EndTime;
}

QelRewardDataList RankingRecord::CheckActivityOpen(int extraScoreId) const
{
    const auto* extra = QelGameEntryBase::DataTable->Find<QelRankingExtraScoreInfo>(extraScoreId);
    return extra && IsActivityOpen() ? Rewards::Of(extra->RewardId) : QelRewardDataList();
}

std::int64_t RankingRecord::GetEndTime() const
{
    // A setting of 0 or less still gives one day; 7 gives now plus seven.
    return QelTimeUtils::CurrentTimeMillis() + std::max(mRules.Rank_Activity_Day, 1) * OfferWindow::Day;
}

void RankingRecord::BeginRecord()
{
    // Chosen before the change, since the stored id is taken from it.
    mRules.Score = &mRules.GetCurRankingScoreInfo();
    mRanking.Change([&](QelRankingStorageData& ranking) {
        const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
        ranking.RankingScoreInfoId = mRules.Score->Id();
        ranking.LastAddScoreTime = now;
        ranking.EndTime = GetEndTime();
        ranking.ClaimRewardId.clear();
        ranking.CompleteRewardId.clear();
        ranking.UserInvestScore = 0;
        ranking.TotalRank = -1;
        ranking.TotalRankIsUp = ranking.IsClaim = false;
        // With 0 here the home entry draws another series when it is next shown. The lifetime
        // score and the guide's step are left as they are.
        ranking.RankingSeriesInfoId = 0;
    });
}

// Whoever puts the clock back doesn't make a ranking longer, nor his opponents lazy.
void RankingRecord::CheckClock()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    // Neither time can honestly lie further ahead than this. Say seven days were begun on day 10,
    // to end on day 17: with the clock put back to day 5 the end becomes day 12.
    if (mRanking->EndTime <= GetEndTime() && mRanking->LastAddScoreTime <= now)
        return;
    mRanking.Change([&](QelRankingStorageData& ranking) {
        ranking.EndTime = std::min(ranking.EndTime, GetEndTime());
        ranking.LastAddScoreTime = std::min(ranking.LastAddScoreTime, now);
    });
}

const QelRankingGiftInfo* RankingRecord::PlaceReward(RankingTypeE list, int place) const
{
    // RankRewardType names the gifts for HostRanking first, then those for the other list; a
    // missing entry counts as type 0.
    const std::size_t set = list == RankingTypeE::HostRanking ? 0 : 1;
    const std::vector<int>& types = mRules.Score->RankRewardType;
    const Rows& rows = GetRankRewardList(RankingRewardE(set < types.size() ? types[set] : 0));
    return place >= 0 && place < int(rows.size()) ? rows[std::size_t(place)] : nullptr;
}

// --- What the screens remember

void RankingRecord::SetCurSelectSeriesId(int seriesId)
{
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.RankingSelectSeriesInfoId = seriesId; });
}

void RankingRecord::SendRandomRankingSeriesInfoId(int seriesId)
{
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.RankingSeriesInfoId = seriesId; });
}

void RankingRecord::AddGuideIndex(int step)
{
    if (step != mRanking->GuideIndex)
        return;
    mRanking.Change([](QelRankingStorageData& ranking) { ++ranking.GuideIndex; });
    // Statistics get the step that was left, not the new one: leaving step 2 stores 3 and sends 2.
    QelAnalyticsService::Instance().SendRanking_Guide(step, mRules.Score->Id());
    RankingGuideAdvanced.Push(nullptr);
}

// --- Badges

const QelRankingLevelInfo* RankingRecord::GetUserRankLv() const
{
    const double score = double(mRanking->Ranking_TotalScore);
    const QelRankingLevelInfo* reached = nullptr;
    for (const QelRankingLevelInfo& level : QelGameEntryBase::DataTable->All<QelRankingLevelInfo>()) {
        // Relies on rows in rising order of Exp. With 0, 100 and 500, a score of 250 stops at the
        // third and returns the second. The first row is taken whatever the score.
        if (reached && level.Exp > score)
            break;
        reached = &level;
    }
    return reached;
}

const QelRankingLevelInfo* RankingRecord::GetRankLv(int level) const
{
    const auto& levels = QelGameEntryBase::DataTable->All<QelRankingLevelInfo>();
    // The level is a position in the table, not an id: of 10 rows, 12 gives the last and -1 the
    // first. An empty table is ruled out first, as clamp needs its bounds in order.
    return levels.empty() ? nullptr : &levels[std::size_t(std::clamp(level, 0, int(levels.size()) - 1))];
}

}
