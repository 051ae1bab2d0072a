/*
 * Shows advertisements through the platform and keeps count of the rewarded videos watched.
 * CheckAndShowAd asks whether one is ready, waits behind a form and goes on through ShowChecked to
 * ShowAd; the platform's answer comes back through OnResult, which counts and then tells the
 * caller. Banners take a shorter way, straight to ShowAd, with a count of the views that want
 * them. CloseAllReward turns off a switch that IsRefused and the banner methods obey, and nothing
 * here turns it on again.
 */
#include "game/Modules/UI/Common/Service/QelAdService.h"

#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelAdInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Tables.h"

using Qel::AdsType;
using Qel::CallBackStatus;
using Qel::QelDebug;
using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr int BannerAd = 200;
constexpr const char* UnknownPlace = "rv_99";
constexpr float WaitingTime = 0.8f;

// For players who wanted a video and got none.
void ShowBreakTip()
{
    UIExtension::ShowTip("Ad.Break");
}

// The functions read the record at each call, so a condition sees the present counts and not those
// from start-up.
const RegisteredFigures sFigures({
    // "Day" is what has come since the day last changed.
    {"Total_rewad_count", [] { return QelAdService::Instance().LastDayRewardData().mTotal_rewad_count; }},
    {"Day_revad_count", [] { return QelAdService::Instance().LastDayRewardData().mCurrRewadrAdCount; }},
});

}

// --- The record

void QelAdService::InitData()
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    mLastDayRewardData = QelGameEntryBase::Setting->GetObject<Lumara::LastDayRewardData>(mAdStorageKey);
    // Dated before the day is checked, so that an empty record isn't taken for one from a day long
    // past.
    if (mLastDayRewardData.mCurrTime == 0) // there is none
        mLastDayRewardData.mCurrTime = now;
    if (Days::IsOver(mLastDayRewardData.mCurrTime)) {
        mLastDayRewardData.mCurrTime = now;
        // Yesterday's number moves over and today's starts at 0: after 4 videos and a new day,
        // mLastRewadrAdCount is 4 and mCurrRewadrAdCount 0.
        mLastDayRewardData.mLastRewadrAdCount = std::exchange(mLastDayRewardData.mCurrRewadrAdCount, 0);
        mLastDayRewardData.mIsShowNoAds = false;
    }
    SaveData();
}

void QelAdService::SaveData()
{
    QelGameEntryBase::Setting->SetObject(mAdStorageKey, mLastDayRewardData);
    QelGameEntryBase::Setting->Save();
}

void QelAdService::CountVideo()
{
    // The day can change between InitData and a video. The reset comes before the count, so the
    // first video of the new day gives 1.
    if (Days::IsOver(mLastDayRewardData.mCurrTime)) {
        mLastDayRewardData.mCurrRewadrAdCount = 0;
        mLastDayRewardData.mCurrTime = QelTimeUtils::CurrentTimeMillis();
    }
    ++mLastDayRewardData.mCurrRewadrAdCount;
    ++mLastDayRewardData.mTotal_rewad_count;
    GameEntry::Analytics->UserSetData("24h_revad_count", mLastDayRewardData.mCurrRewadrAdCount, true);
    GameEntry::Analytics->UserSetData("total_rewad_count", mLastDayRewardData.mTotal_rewad_count, true);
    SaveData();
}

// --- Single advertisements

std::string QelAdService::PlaceOf(int adId)
{
    const QelAdInfo* info = QelGameEntryBase::DataTable->Find<QelAdInfo>(adId);
    // An id without a row still gives a place name, so callers need not check for an empty one.
    return info ? info->SceneId : UnknownPlace;
}

bool QelAdService::IsRefused(AdsType type) const
{
    // Other types pass whatever the switch says, rewarded videos and AT_NativeBanner among them.
    const bool isBlockable =
        type == AdsType::AT_Banner_Top || type == AdsType::AT_Banner_Bottom || type == AdsType::AT_Interstitial;
    if (!isBlockable || isShowBannerAndInt)
        return false;
    QelDebug::LogD("NoAds", "FFCC00");
    return true;
}

bool QelAdService::CheckAd(AdsType type, Text placeId)
{
    return GameEntry::Platform->CheckConfigAd(Qel::AdParamStruct{placeId, int(type)});
}

void QelAdService::ShowAd(AdsType type, Text placeId, CallBack callBack)
{
    // A refused advertisement ends here without a word to callBack.
    if (IsRefused(type))
        return;
    mIsShowVideoAd = type == AdsType::AT_RewardVideo;
    if (mIsShowVideoAd)
        SoundExtension::PauseMusic();
    const auto onResult = [callBack](const Qel::QelAdData& result) {
        QelDebug::LogD("====ShowAd:back");
        // Music is back before the caller hears of the result, so sounds it starts then aren't met
        // by a pause.
        SoundExtension::ResumeMusic();
        callBack(result);
    };
    GameEntry::Platform->ShowConfigAd(Qel::AdParamStruct{placeId, int(type)}, {this, onResult});
}

bool QelAdService::IsAppBuy() const
{
    return GameEntry::Platform->IsPaying();
}

void QelAdService::OnLoadConfigAd(AdsType type, int adId)
{
    Qel::AdParam param;
    param.mType = int(type);
    param.mCpPlaceId = PlaceOf(adId);
    GameEntry::Platform->CustomMethod("LoadingInt", Qel::QelModelBase::Serialization(param));
}

// --- The usual way

void QelAdService::CheckAndShowAd(AdsType type, Text placeId, ReadyCallBack readyCallBack, CallBack callBack)
{
    const bool isReady = CheckAd(type, placeId);
    // Told before the switch is looked at: for a refused type the caller may hear that one is
    // ready, though none will be shown.
    readyCallBack(isReady);
    if (IsRefused(type))
        return;

    // With this setting of a GM build no advertisement is needed, not even a ready one. The
    // made-up success goes through OnResult, so counts, tasks and callBack behave as after a real
    // one.
    if (QelGameEntryBase::QelConfig->IsGM() && QelGMService::Instance().IsFastAds()) {
        QelDebug::LogD("ShowAd::CALL_SUCCESS:::" + placeId);
        Qel::QelAdData result;
        result.mPlaceId = placeId;
        result.mType = type;
        result.mStatus = CallBackStatus::CALL_SUCCESS;
        OnResult(type, result, callBack);
    } else if (isReady) {
        UIExtension::OpenUIForm(UIFormId::CommonAdsForm);
        // The lambda holds its own copy of the place. The reference may be gone when the timer
        // fires, as the overload with an id passes a temporary string.
        Engine::Timer::After(WaitingTime,
                             {this, [this, type, placeId, callBack] { ShowChecked(type, placeId, callBack); }});
    } else if (type == AdsType::AT_RewardVideo) {
        // With nothing ready, readyCallBack has said so already and callBack is not called.
        ShowBreakTip();
    }
}

void QelAdService::ShowChecked(AdsType type, Text placeId, const CallBack& callBack)
{
    // The waiting form goes first, so it is also gone if ShowAd refuses because banners and
    // interstitials were switched off during the wait.
    UIExtension::CloseUIForm(UIFormId::CommonAdsForm);
    QelDebug::LogD("ShowAd::" + placeId);
    ShowAd(type, placeId,
           {this, [this, type, callBack](const Qel::QelAdData& result) { OnResult(type, result, callBack); }});
}

void QelAdService::OnResult(AdsType type, const Qel::QelAdData& result, const CallBack& callBack)
{
    const bool isVideo = type == AdsType::AT_RewardVideo;
    // Any status but success counts as not watched: the player gets the tip, and neither the
    // counts nor the task move.
    if (isVideo && result.mStatus == CallBackStatus::CALL_SUCCESS) {
        CountVideo();
        QelTaskService::Instance().AddTaskProgress(CommonTaskType::Task_Play_VideoAd, 1);
    } else if (isVideo) {
        ShowBreakTip();
    }
    // Cleared before callBack, so code that runs there no longer finds a video in the way. The
    // video is also counted by then, and conditions asked there include it.
    mIsShowVideoAd = false;
    callBack(result);
}

// --- Banners

void QelAdService::ShowBanner()
{
    if (!isShowBannerAndInt)
        return;
    ++mShowBannerCount;
    QelDebug::LogD("ShowBanner=====:" + std::to_string(mShowBannerCount));
    ShowAd(AdsType::AT_Banner_Bottom, BannerAd);
}

void QelAdService::CloseBanner(bool isAllBanner)
{
    if (isShowBannerAndInt) {
        // With two views, the first close leaves 1 and the banner stays; the second leaves 0 and
        // it goes.
        mShowBannerCount = isAllBanner ? 0 : mShowBannerCount - 1;
        QelDebug::LogD("CloseBanner=====:" + std::to_string(mShowBannerCount));
        if (mShowBannerCount > 0)
            return;
        // One close too many would leave -1, and the next ShowBanner would then only reach 0.
        mShowBannerCount = 0;
    }
    CloseBannerOf(AdsType::AT_Banner_Bottom);
    CloseBannerOf(AdsType::AT_NativeBanner);
}

void QelAdService::CloseAllReward()
{
    // Switched off first: CloseBanner then skips its count and closes at once, however many views
    // still want the banner.
    isShowBannerAndInt = false;
    CloseBanner(true);
}

void QelAdService::CloseBannerOf(AdsType type)
{
    GameEntry::Platform->CloseConfigAd(type, PlaceOf(BannerAd));
}

}
