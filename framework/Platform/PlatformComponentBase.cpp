/*
 * Carries the game's requests to the phone's side over one bridge and leads the answers, which
 * come back later as texts, to whoever waits. Advertisement callbacks wait by placement, purchases
 * in mPurchases, a login in a single slot, and other actions under a name that travels with the
 * request. A callback is stored before the bridge is called, so that an answer during the call
 * finds it. When an advertisement or a purchase can't even begin, a failure made here takes the
 * way of a real answer, which clears locks and waiting lists alike.
 */
#include "framework/Platform/PlatformComponentBase.h"

#include "engine/base/Device.h"
#include "engine/base/Strings.h"
#include "framework/Analytics/QelAnalyticsData.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Network/NetModel/QelNetLoginData.h"
#include "framework/Platform/QelFeedbackMail.h"
#include "framework/Platform/QelGPSaveGameService.h"
#include "framework/Platform/QelJniComponent.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Base.h"
#include "kit/Debugger.h"
#include "kit/Sounds.h"

namespace Qel {

namespace {

using Action = QelConstant::ActionName;

// Built during static initialization, so the class is known by this text without anybody calling
// for it.
const Engine::RegisteredComponent<PlatformComponentBase> sRegistered("PlatformComponentBase");

// These types share the lock in mIsShowingAd, and their callbacks queue up; other types pass
// without the lock. A new type that covers the game has to be added here.
bool FillsScreen(AdsType type)
{
    return type == AdsType::AT_Interstitial || type == AdsType::AT_RewardVideo || type == AdsType::AT_FullScreenVideo ||
           type == AdsType::AT_Reward_IntVideo;
}

// What a request needs in a pool for the length of one call.
AdParam* Param(AdsType type, const std::string& placeId)
{
    // Comes from a pool, so each user must end with Release, either directly or by handing it to
    // an overload that does.
    AdParam* param = AdParam::CreateParam();
    param->mType = int(type);
    param->mCpPlaceId = placeId;
    return param;
}

// Copies field by field: a new field of AdParamStruct reaches the phone only when it is added here
// too.
AdParam* Param(const AdParamStruct& from)
{
    AdParam* param = Param(AdsType(from.mType), from.mCpPlaceId);
    param->mPosX = from.mPosX;
    param->mPosY = from.mPosY;
    param->mValue = from.mValue;
    param->mGameCount = from.mGameCount;
    param->mRoundCount = from.mRoundCount;
    param->mStage = from.mStage;
    param->mHeight = from.mHeight;
    param->mWidth = from.mWidth;
    return param;
}

// Type and placement must be filled in, since OnVideoAdReward finds the lock and the waiting
// callback by them.
QelAdData FailedAd(AdsType type, const std::string& placeId)
{
    QelAdData data;
    data.mType = type;
    data.mPlaceId = placeId;
    data.mStatus = CallBackStatus::CALL_FALIED;
    return data;
}

// False where the phone's side couldn't even begin: it will never answer then, and somebody waits for it.
bool Begins(const char* what, const std::function<void()>& ask)
{
    bool isBegun = false;
    Engine::Guarded(what, [&] {
        // A throw from here skips the next line, so isBegun stays false and the caller can answer
        // in the phone's place.
        ask();
        isBegun = true;
    });
    return isBegun;
}

PlatformComponentBase::TextMap ScoresParam(int type, const std::string& timeSpan, const std::string& collection,
                                           int maxResults, bool forceReload)
{
    // All values are texts, so the end of a key tells the type: maxResults 25 goes out as "25"
    // under "maxResults_int".
    return {{"type_int", std::to_string(type)},
            {"timeSpan", timeSpan},
            {"collection", collection},
            {"maxResults_int", std::to_string(maxResults)},
            {"forceReload_boolean", forceReload ? "True" : "False"}};
}

}

QelPlatformInterface& PlatformComponentBase::Platform()
{
    // Built at the first request, because the class names come from QelConfig, which has to exist
    // by then. An override of InitPlatform must set mPlatform, as it is dereferenced right after.
    if (!mPlatform)
        InitPlatform();
    return *mPlatform;
}

void PlatformComponentBase::InitPlatform()
{
    // Comes first, because the bridge takes both names in its constructor.
    ChangingClassName();
    mPlatform = std::make_unique<QelJniComponent>(mClassName, mBaseClassName);
}

void PlatformComponentBase::ChangingClassName()
{
    mClassName = QelGameEntryBase::QelConfig->CustomStr(QelConstant::Config::CustomJniClassName);
    mBaseClassName = QelGameEntryBase::QelConfig->CustomStr(QelConstant::Config::CustomJniBaseClassName);
}

// --- Advertisements

bool PlatformComponentBase::BeginAd(AdsType type, Text placeId, const AdCallBack& callBack)
{
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    if (mIsShowingAd && FillsScreen(type)) {
        // Milliseconds to seconds. With the limit at 30, a video begun at 100000 ms refuses
        // another at 112000 (12 s), while one at 130000 (30 s) opens the lock and goes on. The
        // earlier callback stays in its list and may still get an answer.
        const float elapsed = float(now - mShowAdTime) / 1000;
        if (elapsed < mUnlockShowTime) {
            QelDebug::LogD("Ad has been locked! Locked duration: {0}", elapsed);
            callBack(FailedAd(type, placeId));
            return false;
        }
        QelDebug::LogD("Ad has been locked! More than {0} seconds have passed, forcing unlock! Locked duration: {1}",
                       mUnlockShowTime, elapsed);
        mIsShowingAd = false;
    }
    // OnVideoAdReward builds the same key from the placement in the answer; both have to change
    // together.
    AdsAtPlace& waiting = mCallBacks["AD_" + placeId];
    if (FillsScreen(type)) {
        // Added to those that wait, since an earlier video at this placement may still be
        // answered. The lock and its time are set only here, after the check above, so a refused
        // request doesn't prolong the lock.
        waiting.callBacks.push_back(callBack);
        waiting.isLatestOpen = true;
        mIsShowingAd = true;
        mShowAdTime = now;
    } else if (callBack) { // banners are asked for again and again
        // Replaces the list, so that a hundred requests leave one callback. A request without a
        // callback leaves the one that waits untouched.
        waiting = {{callBack}, true};
    }
    return true;
}

void PlatformComponentBase::ShowAd(AdsType type, Text placeId, AdCallBack callBack, int px, int py)
{
    // The order matters: after a refusal the callback has already heard of it, and the bridge
    // isn't asked. If the bridge throws, the failure goes through OnVideoAdReward, which opens the
    // lock and takes out the callback that BeginAd has just stored.
    if (BeginAd(type, placeId, callBack) &&
        !Begins("an advertisement", [&] { Platform().ShowAd(type, placeId, px, py); }))
        OnVideoAdReward(QelModelBase::Serialization2(FailedAd(type, placeId)));
}

void PlatformComponentBase::ShowConfigAd(AdParam* adParam, AdCallBack callBack)
{
    // Read without a check, so the request must not be null here, whereas CheckConfigAd takes null
    // as "not ready".
    const auto type = AdsType(adParam->mType);
    if (BeginAd(type, adParam->mCpPlaceId, callBack) &&
        !Begins("an advertisement", [&] { Platform().ShowConfigAd(*adParam); }))
        OnVideoAdReward(QelModelBase::Serialization2(FailedAd(type, adParam->mCpPlaceId)));
    // Released last, as the failure above still reads the placement from it, and after a refusal
    // as well. The caller must not touch it afterwards.
    adParam->Release();
}

void PlatformComponentBase::ShowConfigAd(const AdParamStruct& adParam, AdCallBack callBack)
{
    ShowConfigAd(Param(adParam), std::move(callBack));
}

void PlatformComponentBase::ShowConfigAd(AdsType type, Text placeId, AdCallBack callBack, int px, int py, int w, int h)
{
    AdParam* param = Param(type, placeId);
    param->mPosX = px;
    param->mPosY = py;
    param->mWidth = w;
    param->mHeight = h;
    ShowConfigAd(param, std::move(callBack));
}

bool PlatformComponentBase::CheckConfigAd(AdParam* adParam)
{
    // Nothing was taken from the pool then, so there is nothing to give back.
    if (!adParam)
        return false;
    const bool isReady = Platform().CheckConfigAd(*adParam);
    adParam->Release();
    return isReady;
}

bool PlatformComponentBase::CheckConfigAd(AdsType type, Text placeId)
{
    return CheckConfigAd(Param(type, placeId));
}

bool PlatformComponentBase::CheckConfigAd(const AdParamStruct& adParam)
{
    AdParam* param = Param(adParam);
    // Whether there is one doesn't depend on its place.
    param->mPosX = param->mPosY = param->mWidth = param->mHeight = 0;
    return CheckConfigAd(param);
}

void PlatformComponentBase::LoadConfigAd(AdsType type, int paramIdx)
{
    AdParam* param = Param(type, {});
    // Loading goes by type and index; the placement stays empty.
    param->mParamIdx = paramIdx;
    Platform().LoadConfigAd(*param);
    param->Release();
}

void PlatformComponentBase::CloseConfigAd(AdsType type, Text placeId)
{
    AdParam* param = Param(type, placeId);
    Platform().CloseConfigAd(*param);
    param->Release();
}

void PlatformComponentBase::OnVideoAdReward(Text dataStr)
{
    const auto data = QelModelBase::Create<QelAdData>(dataStr);
    // Being shown or clicked isn't the end: lock and callback stay until the result comes.
    if (data.mStatus == CallBackStatus::CALL_AD_SHOW || data.mStatus == CallBackStatus::CALL_AD_CLICK)
        return;
    // Before the early return below, so that an answer for which nobody waits still opens the
    // lock.
    if (FillsScreen(data.mType))
        mIsShowingAd = false;
    // Answers don't say whose they are. Mostly the latest one's: some come late, and some never. Some come twice, and
    // that somebody has left a video says nothing of those that he watched before.
    AdsAtPlace& waiting = mCallBacks["AD_" + data.mPlaceId];
    // Suppose A and then B wait at one placement. B is cancelled: the flag was true, so B's
    // callback is taken. The same cancellation told again finds the flag false and is dropped, and
    // A goes on waiting. A success after that goes to A, now the last in the list.
    const bool isOfLatest = std::exchange(waiting.isLatestOpen, false);
    if (waiting.callBacks.empty() || (!isOfLatest && data.mStatus != CallBackStatus::CALL_SUCCESS))
        return;
    const AdCallBack callBack = std::move(waiting.callBacks.back());
    waiting.callBacks.pop_back(); // first: whoever is called may begin the next one at the same place
    callBack(data);
}

void PlatformComponentBase::SetAdBlockingStatus(bool isAdBlocking)
{
    // The spelling belongs to the action: small letters here, a capital in ShowSplashStatus.
    // Making them alike would change what the phone receives.
    CustomMethod(Action::AdBlocking, isAdBlocking ? "true" : "false");
}

void PlatformComponentBase::ShowSplashStatus(bool isShow)
{
    CustomMethod(Action::ShowSplashStatus, isShow ? "True" : "False");
}

// --- Purchases

void PlatformComponentBase::BeginPurchase(int payId, PayCallBack callBack, Text note, const std::function<void()>& ask)
{
    QelPayData refused;
    refused.mPayId = payId;
    refused.mStatus = CallBackStatus::CALL_FALIED;
    // The callback is passed without a move, because the refusal below still needs it.
    if (!mPurchases.Begin(payId, callBack, note)) {
        QelDebug::LogD("pay id {0} has to wait for the purchase before", payId);
        callBack(refused);
    } else if (!Begins("a purchase", ask)) {
        // Takes the way of a real answer, so that mPurchases, where the purchase was begun, hears
        // of its end too.
        PaymentReturnData(QelModelBase::Serialization2(refused));
    }
}

void PlatformComponentBase::ToPay(int pId, QelPayType payType, PayCallBack callBack, Text note)
{
    // Capturing by reference is fine, because the bridge is asked before BeginPurchase returns.
    BeginPurchase(pId, std::move(callBack), note, [&] { Platform().ToPay(pId, payType); });
}

void PlatformComponentBase::ToPay(int pId, QelPayType payType, Text serviceOrder, PayCallBack callBack)
{
    QelPayParam param;
    param.mPayId = pId;
    param.mPayType = payType;
    param.mServiceOrder = serviceOrder;
    ToPay(param, std::move(callBack));
}

void PlatformComponentBase::ToPay(const QelPayParam& payParam, PayCallBack callBack)
{
    // A purchase with a full parameter carries no note.
    BeginPurchase(payParam.mPayId, std::move(callBack), {}, [&] { Platform().ToPay(payParam); });
}

void PlatformComponentBase::RestorePurchases(RestoreCallBack callBack)
{
    // Stored before the phone is asked, so that an answer during the call finds it.
    mPurchases.BeginRestore(std::move(callBack));
    Platform().RestorePurchases();
}

void PlatformComponentBase::CheckSubscribeState()
{
    CustomMethod(Action::CheckSubscribeState, "");
}

// --- Login

void PlatformComponentBase::Login(LoginCallBack action, int type)
{
    // While a login waits, another call asks the phone again, but the callback that came first
    // stays and hears the answer.
    if (!mLogin)
        mLogin = std::move(action);
    Platform().Login(type);
}

void PlatformComponentBase::LoginData(Text data)
{
    std::optional<QelNetLoginData> login;
    if (!data.empty()) {
        login = QelModelBase::Deserialization<QelNetLoginData>(data);
        // Data alone counts as success, whatever state the text names; an empty text means that
        // nobody logged in.
        login->mState = CallBackStatus::CALL_SUCCESS;
    }
    // Set before the callback runs, so that it already sees the new value.
    IsGPLogin = login.has_value();
    // The slot is emptied first, so the callback may begin another login. The data it gets lives
    // only for the length of the call, and null stands for nobody.
    if (const LoginCallBack callBack = std::exchange(mLogin, nullptr))
        callBack(login ? &*login : nullptr);
}

// --- The phone and the application

bool PlatformComponentBase::IsDebug()
{
    // The phone is asked once, and its answer holds for the rest of the run; if the call throws,
    // that answer is no.
    if (!mIsDebug) {
        mIsDebug = false; // every line that is logged asks for it, also one about a phone that doesn't answer
        Engine::Guarded("IsDebug", [this] { mIsDebug = Platform().IsDebug(); });
    }
    // Done at each call and not just when the answer arrives, since the debugger may not exist yet
    // at the first one.
    if (*mIsDebug && QelGameEntryBase::Debugger)
        QelGameEntryBase::Debugger->SetIsActiveWindow(true);
    return *mIsDebug;
}

void PlatformComponentBase::InitSdk(int type)
{
    // The insertion succeeds only for a type not seen before: a second InitSdk(2) never reaches
    // the bridge.
    if (mInitialized.insert(type).second)
        Platform().InitSdk(type);
}

bool PlatformComponentBase::IsIpad() const
{
    // A model such as "iPad13,4" becomes "ipad13,4" and matches, while "iphone" already differs at
    // its third letter.
    return Engine::ToLower(Engine::Trim(Engine::Device::Model())).starts_with("ipa");
}

std::string PlatformComponentBase::GetDeviceLevel()
{
    return CustomMethodByString(Action::GetDeviceLevel, "");
}

// Either may be told twice.
void PlatformComponentBase::SimulateBackgroundAction(Text dataStr)
{
    if (dataStr != "1") {
        mIsShowingAd = false; // what filled the screen is gone, even if its result never comes
        // The list is emptied as it is read, so a return told twice restores nothing the second
        // time. Music at 0.6 was set to 0 and gets 0.6 back; had it been set to 0.3 meanwhile, it
        // would keep that.
        for (const auto& [group, volume] : std::exchange(mVolumes, {})) {
            if (group->Volume() == 0) // else somebody has chosen another one meanwhile
                group->SetVolume(volume);
        }
        return QelGameEntryBase::Base->Resume();
    }
    QelGameEntryBase::Base->Pause();
    // Told twice, the groups already stand at 0; saving again would make 0 the volume to return
    // to.
    if (!mVolumes.empty())
        return;
    for (const char* name : {"Music", "Sound"}) {
        if (Kit::SoundGroup* group = QelGameEntryBase::Sound->Group(name)) {
            mVolumes.emplace_back(group, group->Volume());
            group->SetVolume(0);
        }
    }
}

// --- What the player does with other programs

void PlatformComponentBase::GotoReview(int star)
{
    CustomMethod(Action::GotoReview, std::to_string(star));
}

bool PlatformComponentBase::JoinQQGroup(Text key)
{
    // Letter case doesn't matter, so "True" counts as well; any other answer, an empty one
    // included, means no.
    return Engine::ToLower(CustomMethodByString(Action::JoinQQGroup, key)) == "true";
}

void PlatformComponentBase::LocalNotification(Text title, Text content, std::int64_t time, Text btnTitle)
{
    TextMap param{{"type", "PushContent"}, {"title", title}, {"content", content}, {"time_long", std::to_string(time)}};
    // The key is left out altogether when there is no title, so the phone never gets an empty one.
    if (!btnTitle.empty())
        param["btnTitle"] = btnTitle;
    CustomMethod(Action::LocalNotification, param);
}

void PlatformComponentBase::PrivacyPolicy()
{
    // One action serves both pages, and the text chooses between them. The two getters below send
    // the same action and text, but through the method that returns an answer.
    CustomMethod(Action::PrivacyPolicy, "privacy");
}

void PlatformComponentBase::OpenSubscribeUrl()
{
    CustomMethod(Action::PrivacyPolicy, "subscribe");
}

std::string PlatformComponentBase::GetPrivacyPolicyUrl()
{
    return CustomMethodByString(Action::PrivacyPolicy, "privacy");
}

std::string PlatformComponentBase::GetSubscribeUrl()
{
    return CustomMethodByString(Action::PrivacyPolicy, "subscribe");
}

void PlatformComponentBase::CMPPolicyRequest()
{
    CustomMethod(Action::CMPPolicy, "request");
}

void PlatformComponentBase::CMPPolicyReset()
{
    CustomMethod(Action::CMPPolicy, "reset");
}

std::string PlatformComponentBase::CMPPolicyStatus()
{
    // Shares its action with request and reset, but has to go through the method that brings back
    // a text.
    return CustomMethodByString(Action::CMPPolicy, "consentStatus");
}

void PlatformComponentBase::SendEmail(Text title, Text content, Text customTags, Text playerEmail,
                                      Engine::Delegate<void(bool isSent)> done)
{
    QelFeedbackMail::Send(*this, {title, content, customTags, playerEmail}, std::move(done));
}

// --- Analytics and crash reports

void PlatformComponentBase::SendEvent(Text eventName, TextMap param, bool isShuShu)
{
    // The map is the function's own copy, so the mark doesn't show up in the caller's.
    if (isShuShu)
        param["ShuShu"] = "true";
    // An empty map goes out as an empty text and not as an empty JSON object.
    Platform().OnEventCount(eventName, param.IsEmpty() ? "" : Engine::ToJson(param));
}

void PlatformComponentBase::Track(Text eventName, QelAnalyticsData* param, TrackType trackType)
{
    // Written into the caller's own object, where it stays after the call. Without data the phone
    // gets the name and an empty text, and the type isn't sent.
    if (param)
        param->SetValue("TrackType", int(trackType));
    else
        QelDebug::LogD("QelAnalyticsData->{0}", eventName);
    Platform().OnTrack(eventName, param ? param->ToString() : "");
}

void PlatformComponentBase::TrackTimer(Text eventName, const QelAnalyticsData* param)
{
    // Data without entries is treated like none at all.
    Platform().OnTrackTimer(eventName, param && param->Count() > 0 ? param->ToString() : "");
}

void PlatformComponentBase::OnProcessAction(Text status, Text p1, Text p2, Text p3, float score)
{
    Platform().OnProcessAction(status, p1, p2, p3, score);
}

void PlatformComponentBase::OnResourceAction(int resourceType, Text cy, float amount, Text itemType, Text itemId)
{
    Platform().OnResourceAction(resourceType, cy, amount, itemType, itemId);
}

void PlatformComponentBase::LogNormal(Text param)
{
    CustomMethod(Action::LogNormal, param);
}

void PlatformComponentBase::LogPerfStart(Text param)
{
    CustomMethod(Action::LogPerfStart, param);
}

void PlatformComponentBase::LogPerfStop(Text param)
{
    CustomMethod(Action::LogPerfStop, param);
}

void PlatformComponentBase::RecordCustomException(Text name, Text reason, Text stackTraceString)
{
    // The trace goes to the game's log, then to the phone's, and only then is the exception
    // reported.
    QelDebug::LogEST(stackTraceString, "{0}-{1}", name, reason);
    LogNormal(stackTraceString);
    Platform().RecordCustomException(name, reason, stackTraceString);
}

// --- Leaderboards and saved games

void PlatformComponentBase::SubmitScore(int type, std::int64_t score, Text)
{
    // The board's id isn't passed on; the type alone tells the phone which board is meant.
    CustomMethod(Action::SubmitScore, {{"type_int", std::to_string(type)}, {"score_long", std::to_string(score)}});
}

void PlatformComponentBase::SubmitScoreByCallBack(int type, std::int64_t score, TextCallBack callback)
{
    // The same action as in SubmitScore; Ask adds the name under which the answer is to come back.
    Ask(Action::SubmitScore, {{"type_int", std::to_string(type)}, {"score_long", std::to_string(score)}}, callback);
}

void PlatformComponentBase::LeaderboardsData(int type)
{
    CustomMethod(Action::LeaderboardScores, TextMap{{"type_int", std::to_string(type)}});
}

void PlatformComponentBase::LoadTopScores(int type, Text timeSpan, Text collection, int maxResults, bool forceReload,
                                          TextCallBack callback)
{
    Ask(Action::LoadTopScores, ScoresParam(type, timeSpan, collection, maxResults, forceReload), callback);
}

void PlatformComponentBase::LoadPlayerCenteredScores(int type, Text timeSpan, Text collection, int maxResults,
                                                     bool forceReload, TextCallBack callback)
{
    Ask(Action::LoadPlayerCenteredScores, ScoresParam(type, timeSpan, collection, maxResults, forceReload), callback);
}

void PlatformComponentBase::LoadCurrentPlayerScore(int type, Text timeSpan, Text collection, TextCallBack callback)
{
    Ask(Action::LoadCurrentPlayerScore,
        {{"type_int", std::to_string(type)}, {"timeSpan", timeSpan}, {"collection", collection}}, callback);
}

void PlatformComponentBase::GetLeaderboardPlayIcon(Text playerId, TextCallBack callback)
{
    Ask(Action::GetLeaderboardPlayIcon, {{"playerId", playerId}}, callback);
}

void PlatformComponentBase::WriteSnapshot(Text saveData, TextCallBack callback)
{
    Ask(Action::WriteSnapshot, {{"saveData", saveData}}, callback);
}

void PlatformComponentBase::ResolvedSnapshot(bool isSaveConflict, TextCallBack callback)
{
    Ask(Action::ResolvedSnapshot, {{"isSaveConflict_boolean", isSaveConflict ? "True" : "False"}}, callback);
}

void PlatformComponentBase::LoadSnapshot(Text saveName)
{
    CustomMethod(Action::LoadSnapshot, TextMap{{"saveName", saveName}});
}

void PlatformComponentBase::ShowSavedGamesUI()
{
    // Goes straight to the bridge, so it leaves no line in the log as the other actions do.
    Platform().CustomMethod(Action::ShowSavedGamesUI, "");
}

void PlatformComponentBase::OnGetSnapshot(Text json)
{
    // Handed on whole to the service for saved games, without looking for a waiting callback.
    QelGPSaveGameService::Instance().OnGetSnapshot(json);
}

void PlatformComponentBase::OnGetMultipleSnapshots(Text json)
{
    QelGPSaveGameService::Instance().OnGetMultipleSnapshots(json);
}

// --- Actions

PlatformComponentBase::TextMap PlatformComponentBase::ParamDic()
{
    // Hands out a map that was given back before, or a fresh one when none is left.
    if (mParamList.empty())
        return {};
    TextMap param = std::move(mParamList.back());
    mParamList.pop_back();
    return param;
}

void PlatformComponentBase::RecycleDic(TextMap param)
{
    constexpr std::size_t Most = 20;
    // Emptied before it is kept, since ParamDic promises an empty map. With 20 already waiting,
    // this one is simply dropped.
    param.Clear();
    if (mParamList.size() < Most)
        mParamList.push_back(std::move(param));
}

void PlatformComponentBase::CustomMethod(Text eventName, Text paramJson)
{
    if (eventName != Action::LogNormal.Text()) // the log itself
        QelDebug::LogD("CustomMethod eventName: {0} , param:  {1}", eventName, paramJson);
    Platform().CustomMethod(eventName, paramJson);
}

void PlatformComponentBase::CustomMethod(Text eventName, const TextMap& param)
{
    CustomMethod(eventName, Engine::ToJson(param));
}

std::string PlatformComponentBase::CustomMethodByString(Text eventName, Text paramJson)
{
    QelDebug::LogD("CustomMethodByString call eventName: {0} , paramJoson:  {1}", eventName, paramJson);
    std::string answer = Platform().CustomMethodByString(eventName, paramJson);
    // The question is logged for every action, but the answer to this one stays out of the log.
    // Another action whose answer mustn't appear there needs the same exception.
    if (eventName != Action::FeedbackEmailPassword.Text())
        QelDebug::LogD("CustomMethodByString retString: {0}", answer);
    return answer;
}

std::string PlatformComponentBase::CustomMethodByString(Text eventName, const TextMap& param)
{
    return CustomMethodByString(eventName, Engine::ToJson(param));
}

void PlatformComponentBase::CustomMethodByCallBack(Text eventName, Text paramJson, Text callBackName,
                                                   TextCallBack callBack)
{
    // Must come before the request, as the phone may answer while it is still being asked.
    AddCustomCallBack(callBackName, std::move(callBack));
    CustomMethod(eventName, paramJson);
}

void PlatformComponentBase::AddCustomCallBack(Text registerName, TextCallBack callBack)
{
    // A name that already waits gets the new callback in place of the old one. Without a callback
    // nothing is stored, and an answer under an unknown name is passed over later.
    if (callBack)
        mCustomCallBacks[registerName] = std::move(callBack);
}

// The answer bears the name under which the callback waits: the action and a time that no other request has.
void PlatformComponentBase::Ask(Text action, TextMap param, TextCallBack callback)
{
    constexpr std::int64_t TicksTo1970 = 621'355'968'000'000'000;
    // A millisecond has 10,000 ticks, so two requests within the same one would share a name. The
    // second takes the last value plus one instead: after 621355968000050000 comes
    // 621355968000050001. The same keeps names unique when the clock is set back.
    mLastTicks = std::max(mLastTicks + 1, TicksTo1970 + QelTimeUtils::CurrentTimeMillis() * 10'000);
    const std::string name = Engine::Format("{0}_{1}", action, mLastTicks);
    // The phone sends this entry back in its answer, where DoCustomCallBack reads it under the
    // same key.
    param["callBackName"] = name;
    CustomMethodByCallBack(action, Engine::ToJson(param), name, std::move(callback));
}

void PlatformComponentBase::DoCustomCallBack(Text data)
{
    const auto name = Engine::ParseJson(data)["callBackName"].As<std::string>();
    QelDebug::LogD("DoCustomCallBack callBackName: {0}, data: {1}", name, data);
    // Taken out before it is called, so each callback runs once and may register the same name
    // again. It gets the whole answer, the name included.
    if (const auto waiting = mCustomCallBacks.extract(name))
        waiting.mapped()(data);
}

}
