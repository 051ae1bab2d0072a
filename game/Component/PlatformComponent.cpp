/*
 * Takes the phone's calls as texts and adds the game's part before or after the shared base acts.
 * Purchases that the store lists wait in mPayDetails until OnServicesStarted passes them to the
 * shop; confirmed memberships go into mReCheckData and out through a signal. The link and the
 * attribution of this run are held in members, written to the settings by IsDeepLink and
 * IsAttributionB, and announced with PlayerGroupChanged.
 */
#include "game/Component/PlatformComponent.h"

#include "engine/base/Json.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

using Qel::CallBackStatus;
using Qel::QelDebug;
using Qel::QelGameEntryBase;
using Qel::QelModelBase;
using Qel::QelPayData;
using Qel::QelPayList;
using Qel::QelPayType;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<PlatformComponent> sRegistered("PlatformComponent");

constexpr const char *DeepLinkKey = "DeepLink", *AttributionKey = "Attribution", *IsNewUserKey = "UserAD_Vertion_191";
constexpr const char* Organic = "Organic"; // nobody's advertisement

bool IsList(const std::string& text)
{
    // A list is known by its shape, an array of objects under some key, as in {"a":[{"b":1}]}. The
    // characters must stand side by side: with a space after the colon the text doesn't count as a
    // list.
    return text.find(":[{") != std::string::npos;
}

// Without a word about unreadable ones: what the error quotes may be the purchase's token.
std::optional<QelPayData> ReadPurchase(const std::string& text)
{
    try {
        return QelModelBase::Create<QelPayData>(text);
    } catch (const Engine::JsonError&) {
        return {};
    }
}

void Count(const std::string& entryPoint, int step, const std::string& name, const std::string& order = {})
{
    QelAnalyticsService::Instance().SendSDKSuccessful(entryPoint, step, name, order);
}

}

// --- Advertisements

void PlatformComponent::OnVideoAdReward(Text dataStr)
{
    const auto data = QelModelBase::Create<Qel::QelAdData>(dataStr);
    // Showing and clicking are the two reports during which the advertisement goes on; with
    // another status the flag falls, before the base handles the same text.
    if (data.mStatus != CallBackStatus::CALL_AD_SHOW && data.mStatus != CallBackStatus::CALL_AD_CLICK)
        mIsShowingAd = false; // of whatever kind it was
    PlatformComponentBase::OnVideoAdReward(dataStr);
}

// Music waits for the result of a video, and that may never come.
void PlatformComponent::SimulateBackgroundAction(Text dataStr)
{
    // The base call may clear the flag, so its old value is taken first. Music resumes only on the
    // change from showing to not showing.
    const bool wasShowingAd = mIsShowingAd;
    PlatformComponentBase::SimulateBackgroundAction(dataStr);
    if (wasShowingAd && !mIsShowingAd)
        SoundExtension::ResumeMusic();
}

// --- Purchases

void PlatformComponent::ToPay(int pId, PayCallBack callBack, Text note)
{
    // With both conditions met nothing is asked of the store: the callback gets a made-up success
    // for pId before ToPay returns, and the note isn't used.
    if (QelGameEntryBase::QelConfig->IsGM() && QelGMService::Instance().IsFastPay()) {
        QelPayData data;
        data.mPayId = pId;
        data.mType = QelPayType::InApp;
        data.mStatus = CallBackStatus::CALL_SUCCESS;
        callBack(data);
        return;
    }
    PlatformComponentBase::ToPay(pId, QelPayType::Sku, std::move(callBack), note);
}

void PlatformComponent::PaymentReturnData(Text dataStr)
{
    constexpr const char* EntryPoint = "PaymentReturnData";
    Count(EntryPoint, 0, "callback");
    // A list or an unreadable text gets no further than step 0 in the count, but still goes on to
    // the base.
    const std::optional<QelPayData> data = IsList(dataStr) ? std::nullopt : ReadPurchase(dataStr);
    // Asked before the base handles the text, while the request is still as it was when the answer
    // came. If both are true, it counts as "ToPay".
    if (data && (IsPaying() || IsRestoring()))
        Count(EntryPoint, 1, IsPaying() ? "ToPay" : "RestorePurchases", data->mOrderId);
    PlatformComponentBase::PaymentReturnData(dataStr);
}

void PlatformComponent::PaymentDataList(Text dataStr)
{
    const auto list = QelModelBase::Create<QelPayList>(dataStr);
    if (list.mType != 1 && list.mType != 2)
        return;
    // Each accepted list goes through the queue, even when the shop stands already; the call below
    // then empties it at once. So there is one way to the shop, and entries keep the order in
    // which they came.
    mPayDetails.insert(mPayDetails.end(), list.mValue.begin(), list.mValue.end());
    if (mHasServices)
        OnServicesStarted();
}

// The store may tell before the tables are there, from which the shop begins.
void PlatformComponent::OnServicesStarted()
{
    mHasServices = true;
    // The queue is swapped for an empty one before the loop, so a purchase added meanwhile can't
    // disturb the iteration, and a second call doesn't hand over the same entries again.
    for (const QelPayData& data : std::exchange(mPayDetails, {}))
        QelShopService::Instance().AddPayData(data.mPayId, data);
}

void PlatformComponent::RecheckReturnData(Text dataStr)
{
    constexpr const char* EntryPoint = "RecheckReturnData";
    Count(EntryPoint, 0, "callback");
    const std::optional<QelPayData> data = ReadPurchase(dataStr);
    if (!data || (data->mType != QelPayType::Sku && data->mType != QelPayType::NotConsumable))
        return;
    Count(EntryPoint, 1, "callback", data->mOrderId);
    // Stored before the signal, so that a listener that looks into ReCheckData finds this entry. A
    // later message with the same mPayId replaces it.
    mReCheckData[data->mPayId] = *data;
    OnUpdatePayCallBack(*data);
}

// --- Where the player came from

void PlatformComponent::OnFromDeepLinkConfig(Text deepLink)
{
    mDeepLinkString = deepLink;
    // Called for what it writes: the setting makes the link count in later runs too.
    IsDeepLink();
    PlayerGroupChanged.Push(this);
}

bool PlatformComponent::IsDeepLink()
{
    Qel::QelSettingHelper& settings = *QelGameEntryBase::Setting;
    if (settings.GetBool(DeepLinkKey))
        return true;
    if (mDeepLinkString.empty())
        return false;
    settings.SetBool(DeepLinkKey, true);
    return true;
}

void PlatformComponent::OnAttributionConfig(Text attribution)
{
    mAttributionString = attribution;
    IsAttributionB();
    PlayerGroupChanged.Push(this);
}

bool PlatformComponent::IsAttributionB()
{
    Qel::QelSettingHelper& settings = *QelGameEntryBase::Setting;
    std::string attribution = settings.GetString(AttributionKey);
    const auto decide = [](const char* step, bool isB) {
        static std::pair<const char*, bool> last; // asked for each photograph, and said when it has changed
        const std::pair decision(step, isB);
        if (std::exchange(last, decision) != decision)
            QelDebug::LogD("IsAttributionB === {0}{1}", step, isB ? "B" : "A");
        return isB;
    };
    // A stored attribution without the new-user flag decides here, and a report of this run is
    // neither used nor stored. A stored "Organic" gives false, another text true.
    if (!attribution.empty() && !settings.GetBool(IsNewUserKey))
        return decide("Old User::", attribution != Organic);
    // Text and flag are written together. With the flag set, later calls get past the branch above
    // and follow this run's report, or the stored text while none has come.
    if (!mAttributionString.empty()) {
        attribution = mAttributionString;
        settings.SetString(AttributionKey, attribution);
        settings.SetBool(IsNewUserKey, true);
    }
    // Stands after the writing, so the attribution is kept even while this value makes the answer
    // false. Players decided by the first branch never get here.
    if (QelGameEntryBase::QelConfig->RemoteBoolValue("review"))
        return false;
    if (Qel::QelUserOrigin::IsFiltered(attribution))
        return decide("New User::", false);
    // With nothing stored and nothing reported the text is empty, and the answer is false, the
    // same as for "Organic".
    return decide("Chewck Over : User::", !attribution.empty() && attribution != Organic);
}

void PlatformComponent::AgreeToPrivacy(Text status)
{
    // An empty status leaves the stored one as it is.
    if (!status.empty())
        QelGameEntryBase::Setting->SetString("LoadingPrivacyStatue", status);
}

}
