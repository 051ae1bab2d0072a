/*
 * Drives the opponents with two counters while the game runs, and with clock times after a pause.
 * PassSecond expects one call a second; it brings newcomers and gifts when their counters run out.
 * CatchUp makes up for the time without such calls. WaitAnew should come before the first
 * PassSecond, since mUntilGifts starts at 0 and gifts would be due at once.
 */
#include "game/Modules/UI/Ranking/Service/RankingOpponents.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Ranking/Service/RankingPlaces.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"

#include <algorithm>

using Qel::QelTimeUtils;

namespace Lumara {

void RankingOpponents::WaitAnew()
{
    mSinceNewcomers = 0;
    mUntilGifts = mRules.DrawGrowthSeconds();
}

bool RankingOpponents::PassSecond()
{
    mLastSecond = QelTimeUtils::CurrentTimeMillis();
    const bool areNewcomersDue = ++mSinceNewcomers >= mRules.Rank_RefreshList;
    // Both counters move before either is tested, so neither stands still when the other is due. A
    // draw of 5 lets five calls pass and sends gifts at the sixth.
    const bool areGiftsDue = --mUntilGifts < 0;
    if (!areNewcomersDue && !areGiftsDue)
        return false;
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting);
    if (areNewcomersDue)
        Come();
    if (areGiftsDue)
        SendGifts();
    return true;
}

void RankingOpponents::Come()
{
    mSinceNewcomers = 0;
    for (const auto& series : mPlaces.Series())
        if (!series->UserCountIsMax() || series->SeriesInfo().Id() == mRanking->RankingSelectSeriesInfoId)
            series->RandomCreatUserData(mRules.DrawNewcomers(), &mNotices);
}

void RankingOpponents::SendGifts()
{
    mUntilGifts = mRules.DrawGrowthSeconds();
    mRanking.Change(
        [](QelRankingStorageData& ranking) { ranking.LastAddScoreTime = QelTimeUtils::CurrentTimeMillis(); });
    for (const auto& series : mPlaces.Series())
        series->AddOpponentScores(mNotices);
}

bool RankingOpponents::CatchUp(bool isOpen)
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    // Counts from the later of the last gifts and the last second played, and no further than the
    // end. With gifts at 1000 s, the last second at 1040 s, the end at 1100 s and now at 1200 s,
    // that makes 60 seconds.
    const std::int64_t left = std::max(mRanking->LastAddScoreTime, mLastSecond);
    const double seconds = double(std::min(now, mRanking->EndTime) - left) / 1000;
    if (seconds < mRules.DrawGrowthSeconds()) // a look at another program or a video
        return false;
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting);
    for (const auto& series : mPlaces.Series()) {
        // Goes before the offline score, so that those who fill the gaps are already in the list.
        if (isOpen)
            series->FillUp();
        series->AddOfflineScore(seconds);
    }
    // Without this the next call would count the same time again.
    mRanking.Change([&](QelRankingStorageData& ranking) { ranking.LastAddScoreTime = now; });
    return true;
}

}
