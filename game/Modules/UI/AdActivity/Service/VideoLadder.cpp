/*
 * Keeps the state of one ladder of video steps and decides when it ends and when another may
 * start. The state lies in two places, mStorage and the video counter under mVideosKey, and
 * ResetData renews both. The steps left are worked out from the table and the stored index at each
 * call, so there is no list to keep up to date. The clock is read only when a method is called:
 * CheckActivityData first hands out a prize that was earned but not fetched, then sets up a new
 * ladder, which wipes the score.
 */
#include "game/Modules/UI/AdActivity/Service/VideoLadder.h"

#include "framework/Component/QelConfigComponent.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

int Figure(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key);
}

// What came with the newest version counts before the table.
int Limit(const char* remoteKey, const char* key)
{
    // A remote 0 counts as well, since only presence and type are looked at. A value of another
    // type is logged and the table decides.
    const Qel::QelGroup* remote = QelGameEntryBase::QelConfig->RemoteConfigDic().Find(remoteKey);
    if (remote && remote->Type() == Qel::QelGroup::DataType::Int)
        return remote->Int();
    if (remote)
        Qel::QelDebug::LogW0("The remote value {0} is no number", remoteKey);
    return Figure(key);
}

bool HasPaidTooMuch()
{
    // Exactly the limit is still allowed; only more than that shuts the player out.
    return QelShopService::Instance().GetPaySuccessAmount() > float(Limit("phurchase_price", "phurchase_price"));
}

}

void VideoLadder::InitLadder()
{
    // CheckActivityOpen counts the player's days from this moment.
    if (mStorage.IsNew())
        mStorage.Set({.ActivityStartTime = QelTimeUtils::CurrentTimeMillis()});
    CheckActivityData();
    CheckActivityEnd();
    ShowRedPoint();
}

// --- What there is

std::vector<QelAdActivityData> VideoLadder::AdActivityDatas() const
{
    std::vector<QelAdActivityData> steps;
    for (const QelAdActivityInfo& row : QelGameEntryBase::DataTable->All<QelAdActivityInfo>()) {
        const QelAdActivityData step(row);
        // With InfoIndex 3, the rows from Sort 3 up are left. The sorting below puts the lowest in
        // front, and IsNext relies on that.
        if (!step.IsPrize() && row.Sort >= mStorage->InfoIndex)
            steps.push_back(step);
    }
    std::ranges::stable_sort(steps, {}, [](const QelAdActivityData& step) { return step.Info().Sort; });
    return steps;
}

std::optional<QelAdActivityData> VideoLadder::AdActivityDataPrize() const
{
    std::optional<QelAdActivityData> prize;
    for (const QelAdActivityInfo& row : QelGameEntryBase::DataTable->All<QelAdActivityInfo>()) {
        if (const QelAdActivityData data(row); data.IsPrize())
            prize = data;
    }
    return prize;
}

QelRewardDataList VideoLadder::RewardsLeft() const
{
    QelRewardDataList rewards;
    for (const QelAdActivityData& step : AdActivityDatas())
        rewards = QelCommonService::MergeRewardRun(rewards, step.Things());
    const std::optional<QelAdActivityData> prize = AdActivityDataPrize();
    return prize && !mStorage->isClaimPrize ? QelCommonService::MergeRewardRun(rewards, prize->Things()) : rewards;
}

bool VideoLadder::IsNext(const QelAdActivityData& step) const
{
    const std::vector<QelAdActivityData> steps = AdActivityDatas();
    return !steps.empty() && steps.front().Info().Id() == step.Info().Id();
}

int VideoLadder::AdPlayCount() const
{
    return QelGameEntryBase::Setting->GetInt(mVideosKey);
}

bool VideoLadder::CanClaimPrize() const
{
    const std::optional<QelAdActivityData> prize = AdActivityDataPrize();
    return prize && !mStorage->isClaimPrize && mStorage->Score >= prize->Info().Prog;
}

void VideoLadder::ShowRedPoint() const
{
    QelRedPointService::Instance().SetRedPointCount(RedPointType::AdActivityService_RedPoint, CanClaimPrize());
}

// --- From one to the next

bool VideoLadder::CheckActivityOpen() const
{
    // Counts spans of 24 hours, not calendar days: 30 hours after the start the division gives 1,
    // and adding 1 makes it day 2.
    const std::int64_t day = (QelTimeUtils::CurrentTimeMillis() - mStorage->ActivityStartTime) / Days::Day + 1;
    const int videos = QelAdService::Instance().LastDayRewardData().mLastRewadrAdCount;
    const int mostVideos = Limit("rv_times", "rv_times"), firstDay = Limit("activity_day", "login_day");
    Qel::QelDebug::LogD("The ladder: {0} videos of {1}, day {2} from {3}", videos, mostVideos, day, firstDay);
    return !mStorage->IsPermanentHide &&
           QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::AdActivityForm) && videos <= mostVideos &&
           day >= firstDay && !HasPaidTooMuch();
}

bool VideoLadder::CheckActivityData()
{
    const bool isForPlayer = CheckActivityOpen();
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    // This doesn't wait for the pause to pass, and it happens even if the player gets no further
    // ladder.
    if (now > mStorage->ActivityEndTimer && CanClaimPrize())
        ClaimPrizeReward();
    // Here a ladder still stands or the pause lasts. The result tells only whether the player may
    // have ladders; ask IsRunning whether one stands.
    if (now <= mStorage->ActivityNextStarTimer)
        return isForPlayer;
    // ActivityOver lets a ladder with an untaken prize be reported once. Without it, each check
    // would report it again for a player who gets no new one, because ResetData isn't reached
    // then.
    if (mStorage->ActivityEndTimer > 0 && !mStorage->isClaimPrize && !mStorage->ActivityOver) {
        mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.ActivityOver = true; });
        QelAnalyticsService::Instance().SendContinuousAd_Over(0);
    }
    if (isForPlayer) {
        ResetData();
        QelAnalyticsService::Instance().SendContinuousAd_Unlock();
    }
    return isForPlayer;
}

// CheckActivityData doesn't come here for whoever has paid too much, so a limit that is raised later lets him in again.
void VideoLadder::ResetData()
{
    if (HasPaidTooMuch())
        mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.IsPermanentHide = true; });
    if (mStorage->IsPermanentHide)
        return;
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    const OfferWindow window = OfferWindow::FromNow(Figure("AdActivity_Sustain"));
    QelGameEntryBase::Setting->SetInt(mVideosKey, 0);
    // Set replaces the whole record, so what isn't named here, such as the score and the index,
    // falls back to its default. ActivityStartTime is carried over, or the player's days would
    // start again from the first. With AdActivity_CD at 24, the next ladder can come 24 hours
    // after this window ends.
    mStorage.Set({.ActivityStartTime = mStorage->ActivityStartTime,
                  .ActivityCurrStartTime = window.Start,
                  .ActivityEndTimer = window.End,
                  .ActivityNextStarTimer = window.End + Figure("AdActivity_CD") * Days::Hour});
    ShowRedPoint();
}

// What was taken stays written down until the next one stands: a video or a purchase may still be on its way.
void VideoLadder::CheckActivityEnd()
{
    if (!mStorage->IsActivityEnd && mStorage->ActivityEndTimer < QelTimeUtils::CurrentTimeMillis())
        mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.IsActivityEnd = true; });
}

bool VideoLadder::IsRunning() const
{
    // Taking the prize doesn't end the ladder while steps are left, and taking the last step
    // doesn't end it while the prize is still there.
    return !mStorage->IsPermanentHide &&
           OfferWindow{mStorage->ActivityCurrStartTime, mStorage->ActivityEndTimer}.IsOpen() &&
           (!mStorage->isClaimPrize || !AdActivityDatas().empty());
}

bool VideoLadder::IsOpen()
{
    // This may set up a new ladder and write to the storage, so it can't be const as IsRunning is.
    CheckActivityData();
    return IsRunning();
}

}
