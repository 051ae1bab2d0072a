#pragma once

#include "engine/base/Delegate.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Platform/QelAdData.h"
#include "game/Modules/UI/Common/Data/LastDayRewardData.h"

namespace Lumara {

// The one door to advertisements. They are named by their rows in AdInfo, or by what the phone's side calls the place.
// After a purchase that switches banners and interstitials off, only rewarded videos are left.
//
// Whoever pays for a video asks Rewards::ForVideo.
class QelAdService : public Qel::QelInstance<QelAdService>
{
public:
    using Text = const std::string&;
    using ReadyCallBack = Engine::Delegate<void(bool isReady)>;
    using CallBack = Engine::Delegate<void(const Qel::QelAdData& result)>;

    static constexpr const char* mAdStorageKey = "AdStorageKey";

    bool CheckAd(Qel::AdsType type, int adId) { return CheckAd(type, PlaceOf(adId)); }
    bool CheckAd(Qel::AdsType type, Text placeId);

    // Music is silent during a rewarded video.
    void ShowAd(Qel::AdsType type, int adId, CallBack callBack = {}) { ShowAd(type, PlaceOf(adId), callBack); }
    void ShowAd(Qel::AdsType type, Text placeId, CallBack callBack = {});

    // The usual way: says whether there is one, and shows it after a short pause in which nothing can be tapped. A
    // video that can't be shown or isn't watched to the end is explained to the player. `callBack` hears of every
    // attempt.
    void CheckAndShowAd(Qel::AdsType type, int adId, ReadyCallBack readyCallBack, CallBack callBack)
    {
        CheckAndShowAd(type, PlaceOf(adId), readyCallBack, callBack);
    }
    void CheckAndShowAd(Qel::AdsType type, Text placeId, ReadyCallBack readyCallBack, CallBack callBack);

    void OnLoadConfigAd(Qel::AdsType type, int adId); // have one ready soon
    static std::string PlaceOf(int adId);

    // The banner stays as long as one view wants it.
    void ShowBanner();
    void CloseBanner(bool isAllBanner);
    Engine::Ref<Engine::Object> BannerForm; // the view that stands for the banner
    // No more banners and interstitials in this run.
    void CloseAllReward();

    // Nothing may interrupt these two: a rewarded video, and a purchase that the store is at work on.
    bool IsShowVideoAd() const { return mIsShowVideoAd; }
    bool IsAppBuy() const;

    const Lumara::LastDayRewardData& LastDayRewardData() const { return mLastDayRewardData; }

    void InitData() override;
    void SaveData();

private:
    bool IsRefused(Qel::AdsType type) const;
    void ShowChecked(Qel::AdsType type, Text placeId, const CallBack& callBack);
    void OnResult(Qel::AdsType type, const Qel::QelAdData& result, const CallBack& callBack);
    void CountVideo();
    void CloseBannerOf(Qel::AdsType type);

    Lumara::LastDayRewardData mLastDayRewardData;
    bool isShowBannerAndInt = true;
    int mShowBannerCount = 0;
    bool mIsShowVideoAd = false;
};

}
