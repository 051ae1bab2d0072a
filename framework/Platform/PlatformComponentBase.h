#pragma once

#include "framework/Component/QelRemoteConfigBase.h"
#include "framework/Platform/QelBanners.h"
#include "framework/Platform/QelNetWorkWatch.h"
#include "framework/Platform/QelPlatformInterface.h"
#include "framework/Platform/QelPurchases.h"
#include "framework/Platform/QelUserOrigin.h"

#include <map>
#include <memory>
#include <set>

namespace Kit {

class SoundGroup;

}

namespace Qel {

class QelAnalyticsData;
class QelNetLoginData;

// The phone's own side as the game sees it: advertisements, purchases, analytics, login, and what the phone knows about
// itself. It stands in the start scene, and the phone answers by calling the entry points below on that node.
//
//     QelGameEntryBase::Platform->ToPay(shopId, {this, &QelShopService::OnPaid});
class PlatformComponentBase : public QelRemoteConfigBase
{
public:
    using Text = const std::string&;
    using TextMap = Engine::OrderedMap<std::string, std::string>;
    using AdCallBack = Engine::Delegate<void(const QelAdData&)>;
    using PayCallBack = QelPurchases::PayCallBack;
    using RestoreCallBack = QelPurchases::RestoreCallBack;
    using LoginCallBack = Engine::Delegate<void(const QelNetLoginData*)>; // none: nobody logged in
    using TextCallBack = Engine::Delegate<void(const std::string&)>;

    // --- Advertisements. Only one that fills the screen runs at a time; another one is refused at once, and the lock
    // of one that never ends opens by itself. Each callback is called once, with the result.

    virtual bool CheckAd(AdsType type, Text placeId) { return Platform().CheckAd(type, placeId); }
    virtual void ShowAd(AdsType type, Text placeId, AdCallBack callBack, int px = 0, int py = 0);
    virtual void CloseAd(int type) { Platform().CloseAd(type); }
    virtual void ShowBanner(int type) { (void)type; }
    virtual bool CheckConfigAd(AdsType type, Text placeId);
    virtual bool CheckConfigAd(const AdParamStruct& adParam);
    virtual bool CheckConfigAd(AdParam* adParam); // this and the next take the request and give it back to its pool
    virtual void ShowConfigAd(AdParam* adParam, AdCallBack callBack);
    virtual void ShowConfigAd(const AdParamStruct& adParam, AdCallBack callBack);
    virtual void ShowConfigAd(AdsType type, Text placeId, AdCallBack callBack, int px, int py, int w, int h);
    virtual void LoadConfigAd(AdsType type, int paramIdx);
    virtual void CloseConfigAd(AdsType type, Text placeId);
    void SetAdBlockingStatus(bool isAdBlocking);
    void ShowSplashStatus(bool isShow);

    // --- Banners. A form that wants one while it is open, or wants none, says so when it opens and again when it
    // closes.

    void SetChangeBannerCpPlaceId(Text bannerId, Text nativeId) { mBanners.SetPlaceIds(bannerId, nativeId); }
    std::string GetBannerCpPlaceId(AdsType adType) const { return mBanners.PlaceId(adType); }
    void ShowBottomBanner(int uiFormId, AdsType adType, Text sceneId, int gameCount, int roundCount, int stage)
    {
        mBanners.Show({uiFormId, adType, AdsType::None, sceneId, gameCount, roundCount, stage});
    }
    void NotShowBanner(int uiFormId) { mBanners.ShowNone(uiFormId); }
    void CloseBottomBanner(int uiFormId) { mBanners.Close(uiFormId); }
    bool BannerIsShowed() const { return mBanners.IsShown(AdsType::AT_Banner_Bottom); }
    bool NativeBannerIsShowed() const { return mBanners.IsShown(AdsType::AT_NativeBanner); }

    // --- Purchases. One at a time: a second is answered with a failure at once, and nothing is asked of the store.
    // Callbacks answer whether they delivered what was paid for; if not, it is kept for the next start. The note says
    // what the purchase is for, and reaches the shop with an answer that comes too late for the callback.

    virtual void ToPay(int pId, PayCallBack callBack, Text note = {})
    {
        ToPay(pId, QelPayType{}, std::move(callBack), note);
    }
    virtual void ToPay(int pId, QelPayType payType, PayCallBack callBack, Text note = {});
    virtual void ToPay(int pId, QelPayType payType, Text serviceOrder, PayCallBack callBack);
    virtual void ToPay(const QelPayParam& payParam, PayCallBack callBack);
    virtual void RestorePurchases(RestoreCallBack callBack);
    virtual void CheckSubscribeState();
    bool IsPaying() const { return mPurchases.IsWaiting(); }
    bool IsRestoring() const { return mPurchases.IsRestoring(); }
    // The shop stands: from now on it gets each paid purchase that nobody waits for (the game was started anew, the
    // answer came too late), beginning with those that were kept until now. It gets each one once.
    void SetShop(QelPurchases::ShopCallBack shop) { mPurchases.SetShop(std::move(shop)); }

    // --- Login

    bool IsGPLogin = false; // the last answer named somebody
    void Login(LoginCallBack action, int type);
    bool IsVisitor() { return Platform().IsVisitor(); }
    void OnLoginOut() { Platform().OnLoginOut(); }

    // --- The phone and the application

    virtual bool IsDebug();
    virtual void InitSdk(int type); // asks the phone once for each type
    virtual void Vibrate(int time) { Platform().Vibrate(time); }
    void HideLogo() { Platform().HideLogo(); }
    void CheckVersion() { Platform().CheckVersion(); }
    void ExitGame() { Platform().ExitGame(); }
    bool IsIphoneX() { return Platform().IsIphoneX(); } // whether the screen has a notch
    bool IsIpad() const;
    std::string GetChannel() { return Platform().GetChannel(); }
    std::string GetVersionName() { return Platform().GetVersionName(); }
    int GetVersionCode() { return Platform().GetVersionCode(); }
    std::string PackageName() { return Platform().PackageName(); }
    std::string UniqueIdentifier() { return Platform().UniqueIdentifier(); }
    std::string DataTowerId() { return Platform().DataTowerId(); }
    virtual std::string IDFA() { return Platform().IDFA(); }
    virtual std::string IDFV() { return Platform().IDFV(); }
    std::string GetDeviceLevel();

    QelEnumNetWorkState GetNetWorkState() const { return QelNetWorkWatch::DeviceState(); }
    bool GetNetWorkIsOpen() const { return mNetWork.IsOpen(); }
    virtual void RecoveryCheckNetWork() { UpdateNetWork(); }
    void UpdateNetWork() { mNetWork.Update(); }

    // --- What the player does with other programs

    void ToShare(Text title, Text content, Text url) { Platform().ToShare(title, content, url); }
    void Rate(int star) { Platform().Rate(star); }
    void GotoReview(int star);
    void CopyToClipboard(Text input) { Platform().CopyToClipboard(input); }
    void DownloadApp(Text url) { Platform().DownloadApp(url); }
    virtual void OpenPrivateService(Text typeStr) { Platform().OpenPrivateService(typeStr); }
    bool JoinQQGroup(Text key);
    void LocalNotification(Text title, Text content, std::int64_t time, Text btnTitle = {});
    void PrivacyPolicy();
    void OpenSubscribeUrl();
    std::string GetPrivacyPolicyUrl();
    std::string GetSubscribeUrl();
    void CMPPolicyRequest();
    void CMPPolicyReset();
    std::string CMPPolicyStatus();
    // The player's letter to the makers. It leaves in the background, and `done` hears whether it did.
    void SendEmail(Text title, Text content, Text customTags, Text playerEmail,
                   Engine::Delegate<void(bool isSent)> done);

    // Signs in with the account of an iPhone's owner; other phones do that by Login.
    virtual void LocalUserAuthenticate(Engine::Action callback) { (void)callback; }

    // Where the player came from.
    virtual UsereAttributes CheckUsereAttributes() { return mOrigin.Check(); }

    // --- Analytics and crash reports; the game goes through QelAnalyticsBase

    void SendEvent(Text eventName, TextMap param, bool isShuShu = false);
    void SendEvent(Text eventName, Text jsonParam) { Platform().OnEventCount(eventName, jsonParam); }
    void Track(Text eventName, QelAnalyticsData* param, TrackType trackType);
    void TrackTimer(Text eventName, const QelAnalyticsData* param);
    void OnEventUserProperty(Text eventName, Text param) { Platform().OnEventUserProperty(eventName, param); }
    void OnUserProperty(Text eventName, Text param) { Platform().OnUserProperty(eventName, param); }
    virtual void OnProcessAction(Text status, Text p1, Text p2, Text p3, float score);
    virtual void OnResourceAction(int resourceType, Text cy, float amount, Text itemType, Text itemId);
    void LogNormal(Text param);
    void LogPerfStart(Text param);
    void LogPerfStop(Text param);
    void RecordCustomException(Text name, Text reason, Text stackTraceString);
    void CatchException(Text content) { (void)content; } // RecordCustomException reports; these two do nothing
    void ZururCatchException(Text content) { (void)content; }
    void PushRemoteConfigData(Text valueJson) override { Platform().PushRemoteConfigData(valueJson); }

    // --- Leaderboards and saved games

    virtual void SubmitScore(int type, std::int64_t score, Text leaderBoardId);
    virtual void SubmitScoreByCallBack(int type, std::int64_t score, TextCallBack callback);
    virtual void LeaderboardsData(int type);
    virtual void LoadTopScores(int type, Text timeSpan, Text collection, int maxResults, bool forceReload,
                               TextCallBack callback);
    virtual void LoadPlayerCenteredScores(int type, Text timeSpan, Text collection, int maxResults, bool forceReload,
                                          TextCallBack callback);
    virtual void LoadCurrentPlayerScore(int type, Text timeSpan, Text collection, TextCallBack callback);
    virtual void GetMyScore(Text leaderboardID, TextCallBack callback) { (void)leaderboardID, (void)callback; }
    virtual void GetLeaderboardPlayIcon(Text playerId, TextCallBack callback);
    virtual void WriteSnapshot(Text saveData, TextCallBack callback);
    virtual void ResolvedSnapshot(bool isSaveConflict, TextCallBack callback);
    virtual void LoadSnapshot(Text saveName);
    virtual void LoadSnapshotByPlayerId() { LoadSnapshot({}); }
    virtual void ShowSavedGamesUI();

    // --- Whatever else the phone's side knows: actions with a text or with named ones

    // An empty map for the named texts, and back when it is used up.
    TextMap ParamDic();
    void RecycleDic(TextMap param);
    void CustomMethod(Text eventName, Text paramJson);
    void CustomMethod(Text eventName, const TextMap& param);
    std::string CustomMethodByString(Text eventName, Text paramJson);
    std::string CustomMethodByString(Text eventName, const TextMap& param);
    void CustomMethodByCallBack(Text eventName, Text paramJson, Text callBackName, TextCallBack callBack);
    void AddCustomCallBack(Text registerName, TextCallBack callBack);
    void DoCustomCallBack(Text data);

    // --- Entry points: the phone calls these by name

    virtual void AdStatusListen(Text dataStr) { mBanners.OnStatus(QelModelBase::Create<QelAdData>(dataStr)); }
    virtual void OnVideoAdReward(Text dataStr);
    virtual void PaymentReturnData(Text dataStr) { mPurchases.TakeAnswer(dataStr); }
    virtual void PaymentDataList(Text dataStr) { (void)dataStr; }   // what is for sale
    virtual void RecheckReturnData(Text dataStr) { (void)dataStr; } // a membership that still runs
    virtual void RefreshSubscribeData(Text data) { (void)data; }
    virtual void LoginData(Text data);
    void PlatformCallBack(Text param) { DoCustomCallBack(param); }
    void OnDeepLinkData(Text deepLinkDataStr) { mOrigin.OnDeepLinkData(deepLinkDataStr); }
    void OnAttributionData(Text attributionDataStr) { mOrigin.OnAttributionData(attributionDataStr); }
    virtual void OnGetSnapshot(Text json);
    virtual void OnGetMultipleSnapshots(Text json);
    virtual void SimulateBackgroundAction(Text dataStr); // "1": the player turned to another program
    virtual void EnterForeground() {}

    void OnPause(bool isPaused) override { mPurchases.OnPause(isPaused); }

    static void Describe(auto& d)
    {
        using P = PlatformComponentBase;
        d.template Base<Engine::Component>();
        d.Method("AdStatusListen", &P::AdStatusListen);
        d.Method("OnVideoAdReward", &P::OnVideoAdReward);
        d.Method("PaymentReturnData", &P::PaymentReturnData);
        d.Method("PaymentDataList", &P::PaymentDataList);
        d.Method("RecheckReturnData", &P::RecheckReturnData);
        d.Method("RefreshSubscribeData", &P::RefreshSubscribeData);
        d.Method("LoginData", &P::LoginData);
        d.Method("PlatformCallBack", &P::PlatformCallBack);
        d.Method("FireBaseRemoteConfigData", &P::FireBaseRemoteConfigData);
        d.Method("OnDeepLinkData", &P::OnDeepLinkData);
        d.Method("OnAttributionData", &P::OnAttributionData);
        d.Method("OnGetSnapshot", &P::OnGetSnapshot);
        d.Method("OnGetMultipleSnapshots", &P::OnGetMultipleSnapshots);
        d.Method("SimulateBackgroundAction", &P::SimulateBackgroundAction);
        d.Method("EnterForeground", &P::EnterForeground);
    }

protected:
    // The bridge, built when it is first needed.
    QelPlatformInterface& Platform();
    virtual void InitPlatform();
    virtual void ChangingClassName();

    // False when another advertisement fills the screen; the callback has heard of it then.
    bool BeginAd(AdsType type, Text placeId, const AdCallBack& callBack);

    inline static std::string mClassName, mBaseClassName; // of the phone's side

    std::unique_ptr<QelPlatformInterface> mPlatform;
    // Who waits for results at one placement. Some come late, and some never.
    struct AdsAtPlace
    {
        std::vector<AdCallBack> callBacks; // the latest at the end
        bool isLatestOpen = false;         // nothing was heard since it began
    };
    std::map<std::string, AdsAtPlace> mCallBacks; // by "AD_" and the placement
    bool mIsShowingAd = false;
    std::int64_t mShowAdTime = 0;
    float mUnlockShowTime = 30; // seconds

private:
    void BeginPurchase(int payId, PayCallBack callBack, Text note, const std::function<void()>& ask);
    void Ask(Text action, TextMap param, TextCallBack callback);

    QelPurchases mPurchases;
    QelBanners mBanners{*this};
    QelNetWorkWatch mNetWork;
    QelUserOrigin mOrigin;
    LoginCallBack mLogin;
    std::map<std::string, TextCallBack> mCustomCallBacks;
    std::vector<TextMap> mParamList; // for the next ones
    std::set<int> mInitialized;      // parts of the phone's side
    std::optional<bool> mIsDebug;
    std::int64_t mLastTicks = 0;
    std::vector<std::pair<Engine::Ref<Kit::SoundGroup>, float>> mVolumes; // while the game is in the background
};

}
