#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "framework/Util/QelString.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr int LadderVideo = 31; // in AdInfo

const RegisteredSeller<QelAdActivityService> sSeller;
const RegisteredFeature sFeature({.form = UIFormId::AdActivityForm,
                                  .isDue = [] { return QelAdActivityService::Instance().IsOpen(); }});

int Figure(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key);
}

// A remote value counts before that of the table.
int Limit(const char* remoteKey, const char* key)
{
    const Qel::QelFBCData* remote = GameEntry::Platform->GetQelFBCData(remoteKey);
    if (!remote || remote->Value().empty())
        return Figure(key);
    const std::optional<int> limit = Engine::ParseInt(remote->Value());
    if (!limit)
        Engine::LogWarning(Engine::Format("The remote value {0} is no number: {1}", remoteKey, remote->Value()));
    return limit.value_or(Figure(key));
}

std::vector<int> Numbers(const char* key)
{
    return Qel::QelString::ToArray<int>(QelCommonService::Instance().GetStringCommonValue(key), ',');
}

// What skips the ladder. It costs less for those who have climbed a while.
std::vector<int> SkippingItems()
{
    return Numbers("AdActivityNoAds_Shops");
}

}

// --- What there is

std::vector<QelAdActivityData> QelAdActivityService::AdActivityDatas() const
{
    std::vector<QelAdActivityData> steps;
    for (const QelAdActivityInfo& row : QelGameEntryBase::DataTable->All<QelAdActivityInfo>()) {
        const QelAdActivityData step(row);
        if (!step.IsPrize() && row.Sort >= mStorage->InfoIndex)
            steps.push_back(step);
    }
    std::ranges::stable_sort(steps, {}, [](const QelAdActivityData& step) { return step.Info().Sort; });
    return steps;
}

std::optional<QelAdActivityData> QelAdActivityService::AdActivityDataPrize() const
{
    std::optional<QelAdActivityData> prize;
    for (const QelAdActivityInfo& row : QelGameEntryBase::DataTable->All<QelAdActivityInfo>()) {
        if (const QelAdActivityData data(row); data.IsPrize())
            prize = data;
    }
    return prize;
}

QelRewardDataList QelAdActivityService::RewardsLeft() const
{
    QelRewardDataList rewards;
    for (const QelAdActivityData& step : AdActivityDatas())
        rewards = QelCommonService::MergeRewardRun(rewards, step.Things());
    const std::optional<QelAdActivityData> prize = AdActivityDataPrize();
    return prize && !mStorage->isClaimPrize ? QelCommonService::MergeRewardRun(rewards, prize->Things()) : rewards;
}

bool QelAdActivityService::IsNext(const QelAdActivityData& step) const
{
    const std::vector<QelAdActivityData> steps = AdActivityDatas();
    return !steps.empty() && steps.front().Info().Id() == step.Info().Id();
}

int QelAdActivityService::AdPlayCount() const
{
    return QelGameEntryBase::Setting->GetInt(mVideosKey);
}

// --- From one ladder to the next

void QelAdActivityService::InitData()
{
    if (mStorage.IsNew())
        mStorage.Set({.ActivityStartTime = QelTimeUtils::CurrentTimeMillis()});
    CheckClock();
    CheckActivityData();
    CheckActivityEnd();
    ShowRedPoint();
}

// Whoever puts the clock back to before its beginning doesn't make a ladder stand longer.
void QelAdActivityService::CheckClock()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    if (now >= std::max(mStorage->ActivityStartTime, mStorage->ActivityCurrStartTime))
        return;
    mStorage.Change([now](QelAdActivityStorageData& ladder) {
        ladder.ActivityStartTime = std::min(ladder.ActivityStartTime, now);
        ladder.ActivityEndTimer = std::min(ladder.ActivityEndTimer, now);
        ladder.ActivityNextStarTimer =
            std::min(ladder.ActivityNextStarTimer, now + Figure("AdActivity_CD") * OfferWindow::Hour);
    });
}

bool QelAdActivityService::CheckActivityOpen() const
{
    const std::int64_t days = (QelTimeUtils::CurrentTimeMillis() - mStorage->ActivityStartTime) / OfferWindow::Day;
    return !mStorage->IsPermanentHide &&
           QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::AdActivityForm) &&
           QelAdService::Instance().LastDayRewardData().mLastRewadrAdCount <= Limit("rv_times", "rv_times") &&
           days + 1 >= Limit("activity_day", "login_day") &&
           QelShopService::Instance().GetPaySuccessAmount() <= float(Limit("phurchase_price", "phurchase_price"));
}

bool QelAdActivityService::CheckActivityData()
{
    const bool isForPlayer = CheckActivityOpen();
    if (QelTimeUtils::CurrentTimeMillis() <= mStorage->ActivityNextStarTimer)
        return isForPlayer;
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

void QelAdActivityService::ResetData()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    const OfferWindow window = OfferWindow::FromNow(Figure("AdActivity_Sustain"));
    QelGameEntryBase::Setting->SetInt(mVideosKey, 0);
    mStorage.Set({.ActivityStartTime = mStorage->ActivityStartTime,
                  .ActivityCurrStartTime = window.Start,
                  .ActivityEndTimer = window.End,
                  .ActivityNextStarTimer = window.End + Figure("AdActivity_CD") * OfferWindow::Hour});
    ShowRedPoint();
}

// What was taken stays written down until the next one stands: a video or a purchase may still be on its way.
void QelAdActivityService::CheckActivityEnd()
{
    if (!mStorage->IsActivityEnd && mStorage->ActivityEndTimer < QelTimeUtils::CurrentTimeMillis())
        mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.IsActivityEnd = true; });
}

bool QelAdActivityService::IsRunning() const
{
    return !mStorage->IsPermanentHide &&
           OfferWindow{mStorage->ActivityCurrStartTime, mStorage->ActivityEndTimer}.IsOpen() &&
           (!mStorage->isClaimPrize || !AdActivityDatas().empty());
}

bool QelAdActivityService::IsOpen()
{
    CheckActivityData();
    return IsRunning();
}

// --- Climbing

void QelAdActivityService::SendADPlay(const QelAdActivityData& step)
{
    // The ladder may be taken away during the video; he has watched it all the same.
    if (IsRunning())
        Rewards::ForVideo(LadderVideo, {this, [this, step] { return IsNext(step); }},
                          {this, [this, step] { OnVideo(step); }});
}

void QelAdActivityService::OnVideo(const QelAdActivityData& step)
{
    const int videos = AdPlayCount() + 1;
    const bool isTaken = videos >= step.Info().AdNum;
    QelGameEntryBase::Setting->SetInt(mVideosKey, isTaken ? 0 : videos);
    mStorage.Change([&](QelAdActivityStorageData& ladder) {
        ++ladder.RewardAdCount;
        if (!isTaken)
            return;
        ladder.Score += step.Score();
        ladder.InfoIndex = step.Info().Sort + 1;
    });
    if (isTaken) {
        QelAnalyticsService::Instance().SendContinuousAd_Get(step.Info().Id());
        Rewards::Give(step.Rewards(), UIFormId::AdActivityForm, {this, &QelAdActivityService::OnClimbed});
    }
    LadderChanged.Push(this);
}

void QelAdActivityService::OnClimbed()
{
    ShowRedPoint();
    LadderClimbed.Push(this);
    ShowOpenNoAdsForm();
}

bool QelAdActivityService::CanClaimPrize() const
{
    const std::optional<QelAdActivityData> prize = AdActivityDataPrize();
    return prize && !mStorage->isClaimPrize && mStorage->Score >= prize->Info().Prog;
}

void QelAdActivityService::ClaimPrizeReward()
{
    if (CanClaimPrize()) {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.isClaimPrize = ladder.ActivityOver = true; });
        const std::int64_t time = QelTimeUtils::CurrentTimeMillis() - mStorage->ActivityCurrStartTime;
        QelAnalyticsService::Instance().SendContinuousAd_Over(double(time / 1000));
        Rewards::Give(AdActivityDataPrize()->Rewards(), UIFormId::AdActivityForm);
        ShowRedPoint();
    }
    LadderChanged.Push(this);
}

void QelAdActivityService::ShowRedPoint() const
{
    QelRedPointService::Instance().SetRedPointCount(RedPointType::AdActivityService_RedPoint, CanClaimPrize());
}

// --- Without videos

void QelAdActivityService::OpenInitNoAdsForm()
{
    const std::vector<int> items = SkippingItems();
    if (mStorage->IsInitOpenNoAds || items.empty() || !IsRunning())
        return;
    mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.IsInitOpenNoAds = true; });
    UIExtension::OpenUIForm(UIFormId::AdActivityNoAdsForm, items.front());
}

void QelAdActivityService::ShowOpenNoAdsForm() const
{
    const std::vector<int> counts = Numbers("AdActivityNoAds_RewardCount"), items = SkippingItems();
    const auto place = std::size_t(std::ranges::find(counts, mStorage->RewardAdCount) - counts.begin());
    if (place < std::min(counts.size(), items.size()) && IsRunning())
        UIExtension::OpenUIForm(UIFormId::AdActivityNoAdsForm, items[place]);
}

bool QelAdActivityService::Sells(int shopId) const
{
    return std::ranges::count(SkippingItems(), shopId) > 0;
}

// The store may answer when nothing is left any more; who has paid gets the prize in any case.
void QelAdActivityService::OnSold(QelShopData&)
{
    QelRewardDataList rewards = RewardsLeft();
    const std::optional<QelAdActivityData> prize = AdActivityDataPrize();
    if (rewards.empty() && prize)
        rewards = prize->Things();
    const std::vector<QelAdActivityData> steps = AdActivityDatas();
    QelGameEntryBase::Setting->SetInt(mVideosKey, 0);
    mStorage.Change([&steps](QelAdActivityStorageData& ladder) {
        if (!steps.empty())
            ladder.InfoIndex = steps.back().Info().Sort + 1;
        ladder.isClaimPrize = ladder.ActivityOver = true;
    });
    Rewards::Give(rewards, UIFormId::AdActivityForm, {this, [this] { LadderSkipped.Push(this); }});
    ShowRedPoint();
    LadderChanged.Push(this);
}

}
