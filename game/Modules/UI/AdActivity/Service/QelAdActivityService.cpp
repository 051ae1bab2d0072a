/*
 * Moves the player up a ladder of video steps and sells a way past it. SendADPlay starts a video;
 * OnVideo counts it and, once the step has enough, stores the progress and gives the rewards,
 * after which OnClimbed may offer the purchase. For a purchase, Promise writes down what is left
 * and OnSold pays exactly that. Progress is kept in mStorage, and the videos of the current step
 * under mVideosKey.
 */
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"

#include "framework/Util/QelString.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr int LadderVideo = 31; // in AdInfo

const RegisteredSeller<QelAdActivityService> sSeller{"AdActivity", UIFormId::AdActivityForm};
// The lambda puts off Instance() until somebody asks, so registering at static setup doesn't need
// the service.
const RegisteredFeature sFeature({.form = UIFormId::AdActivityForm,
                                  .isDue = [] { return QelAdActivityService::Instance().IsOpen(); }});

// What skipping brings.
struct RestOfLadder
{
    std::int64_t start = 0; // of which ladder
    QelRewardDataList rewards;
    MEMBERS(RestOfLadder, start, rewards)
};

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

// --- Climbing

void QelAdActivityService::SendADPlay(const QelAdActivityData& step)
{
    // The ladder may be taken away during the video; he has watched it all the same.
    if (IsRunning() && IsNext(step))
        Rewards::ForVideo(LadderVideo, {this, [this, step] { return OnVideo(step); }});
}

bool QelAdActivityService::OnVideo(const QelAdActivityData& step)
{
    if (!IsNext(step))
        return false; // another video has brought it, or all was bought
    const int videos = AdPlayCount() + 1;
    const bool isTaken = videos >= step.Info().AdNum;
    // With AdNum 3, a count of 1 before this video stores 2 and pays nothing; a count of 2 makes
    // it the third, which takes the step and stores 0 for the next one.
    QelGameEntryBase::Setting->SetInt(mVideosKey, isTaken ? 0 : videos);
    mStorage.Change([&](QelAdActivityStorageData& ladder) {
        ++ladder.RewardAdCount;
        if (!isTaken)
            return;
        ladder.Score += step.Score();
        // After the step with Sort 4 this is 5, so that step now sorts below it and counts as
        // taken.
        ladder.InfoIndex = step.Info().Sort + 1;
    });
    if (isTaken) {
        QelAnalyticsService::Instance().SendContinuousAd_Get(step.Info().Id());
        Rewards::Give(step.Rewards(), UIFormId::AdActivityForm, {this, &QelAdActivityService::OnClimbed});
    }
    LadderChanged.Push(this);
    return true;
}

void QelAdActivityService::OnClimbed()
{
    ShowRedPoint();
    LadderClimbed.Push(this);
    ShowOpenNoAdsForm();
}

void QelAdActivityService::ClaimPrizeReward()
{
    if (CanClaimPrize()) {
        const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
        mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.isClaimPrize = ladder.ActivityOver = true; });
        const std::int64_t time = QelTimeUtils::CurrentTimeMillis() - mStorage->ActivityCurrStartTime;
        // Whole seconds: 61,999 milliseconds are reported as 61.
        QelAnalyticsService::Instance().SendContinuousAd_Over(double(time / 1000));
        Rewards::Give(AdActivityDataPrize()->Rewards(), UIFormId::AdActivityForm);
        ShowRedPoint();
    }
    LadderChanged.Push(this);
}

// --- Without videos

void QelAdActivityService::OpenInitNoAdsForm()
{
    const std::vector<int> items = SkippingItems();
    // The flag is set only past this check, so a call without items or a running ladder doesn't
    // use up the single offer. It also keeps front() off an empty list.
    if (mStorage->IsInitOpenNoAds || items.empty() || !IsRunning())
        return;
    mStorage.Change([](QelAdActivityStorageData& ladder) { ladder.IsInitOpenNoAds = true; });
    UIExtension::OpenUIForm(UIFormId::AdActivityNoAdsForm, items.front());
}

void QelAdActivityService::ShowOpenNoAdsForm() const
{
    const std::vector<int> counts = Numbers("AdActivityNoAds_RewardCount"), items = SkippingItems();
    // The count must match exactly. With counts 3,6 a total of 6 finds place 1 and offers the
    // second item; 4 finds nothing, which gives place 2, and no form opens.
    const auto place = std::size_t(std::ranges::find(counts, mStorage->RewardAdCount) - counts.begin());
    if (place < std::min(counts.size(), items.size()) && IsRunning())
        UIExtension::OpenUIForm(UIFormId::AdActivityNoAdsForm, items[place]);
}

bool QelAdActivityService::Sells(int shopId) const
{
    return std::ranges::count(SkippingItems(), shopId) > 0;
}

// Who pays when nothing is left gets the prize in any case.
std::string QelAdActivityService::Promise(const QelShopData&) const
{
    RestOfLadder rest{mStorage->ActivityCurrStartTime, RewardsLeft()};
    const std::optional<QelAdActivityData> prize = AdActivityDataPrize();
    // The prize stands in without its points.
    if (rest.rewards.empty() && prize)
        rest.rewards = prize->Things();
    return Engine::ToJson(rest);
}

void QelAdActivityService::OnSold(const ShopOrder& order)
{
    const auto rest = order.Promised<RestOfLadder>();
    // The start time tells ladders apart. If another has begun since the order, it is left
    // untouched, but the buyer still gets what was promised.
    if (rest.start == mStorage->ActivityCurrStartTime)
        ClaimAllReward();
    Rewards::Give(rest.rewards, UIFormId::AdActivityForm, {this, [this] { LadderSkipped.Push(this); }});
    ShowRedPoint();
    LadderChanged.Push(this);
}

// Only marks the ladder as finished; the rewards themselves come from OnSold. Score stays as it
// is.
void QelAdActivityService::ClaimAllReward()
{
    const std::vector<QelAdActivityData> steps = AdActivityDatas();
    QelGameEntryBase::Setting->SetInt(mVideosKey, 0);
    mStorage.Change([&steps](QelAdActivityStorageData& ladder) {
        // Without steps there is no last one to read. Otherwise the last must have the highest
        // Sort for all to count as taken.
        if (!steps.empty())
            ladder.InfoIndex = steps.back().Info().Sort + 1;
        ladder.isClaimPrize = ladder.ActivityOver = true;
    });
}

}
