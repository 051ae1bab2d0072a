#include "framework/Platform/QelPlatformInterface.h"

#include "engine/base/Device.h"
#include "engine/input/Button.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Network/NetModel/QelNetLoginData.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Platform/QelAdData.h"
#include "framework/Platform/QelPayData.h"
#include "framework/Util/QelDebug.h"
#include "kit/Debugger.h"

namespace Qel {

namespace {

constexpr float ShowDelay = 0.01f;
constexpr const char* NodeFolder = "Assets/QELFramework/CResources/EditADUI/";

bool IsBanner(AdsType type)
{
    return type == AdsType::AT_Banner_Top || type == AdsType::AT_Banner_Bottom || type == AdsType::AT_NativeBanner;
}

// The advertisement in its node, with its kind written on it.
void Show(Engine::Node* node, AdsType type)
{
    if (!node)
        return;
    node->SetActive(true);
    if (const Engine::Node* child = node->Find("Node/Text")) {
        if (auto* text = child->Get<Engine::Text>())
            text->SetText(Engine::NameOf(type));
    }
}

}

bool QelPlatformInterface::IsVideo(AdsType type)
{
    return type == AdsType::AT_Interstitial || type == AdsType::AT_RewardVideo || type == AdsType::AT_Reward_IntVideo;
}

void QelPlatformInterface::Tell(const char* entryPoint, Text text)
{
    if (PlatformComponentBase* platform = QelGameEntryBase::Platform)
        platform->GetNode()->Call(entryPoint, text);
}

bool QelPlatformInterface::IsDebug()
{
    return QelGameEntryBase::Debugger && QelGameEntryBase::Debugger->IsActiveWindow();
}

std::string QelPlatformInterface::GetChannel()
{
    return QelGameEntryBase::QelConfig->ChannelName;
}

std::string QelPlatformInterface::UniqueIdentifier()
{
    return Engine::Device::Id();
}

std::string QelPlatformInterface::IDFA()
{
    return Engine::Device::Id();
}

std::string QelPlatformInterface::IDFV()
{
    return Engine::Device::Id();
}

void QelPlatformInterface::Login(int)
{
    Tell("LoginData", QelModelBase::Serialization(QelNetLoginData(Engine::Device::Id(), "")));
}

void QelPlatformInterface::ToPay(int payId, QelPayType payType)
{
    QelPayData data;
    data.mPayId = payId;
    data.mPayType = payType;
    data.mStatus = CallBackStatus::CALL_SUCCESS;
    Tell("PaymentReturnData", QelModelBase::Serialization2(data));
}

void QelPlatformInterface::ToPay(const QelPayParam& payParam)
{
    ToPay(payParam.mPayId, payParam.mPayType);
}

void QelPlatformInterface::CheckSubscribse(Text)
{
    Tell("RefreshSubscribeData", "0");
}

// --- Advertisements

void QelPlatformInterface::InitSdk(int)
{
    if (const QelConfigComponent* config = QelGameEntryBase::QelConfig) {
        CanShowVideoView = config->AdConfigBool(QelConstant::Config::CanShowVideoView);
        CanShowBannerView = config->AdConfigBool(QelConstant::Config::CanShowBannerView);
        mBottomBannerNode = config->AdConfigObject(QelConstant::Config::BottomBannerNode);
        mTopBannerNode = config->AdConfigObject(QelConstant::Config::TopBannerNode);
        mVideoNode = config->AdConfigObject(QelConstant::Config::AdVideoViewNode);
    }
    if (CanShowBannerView) {
        PrepareNode("BottomBannerNode", mBottomBannerNode);
        PrepareNode("TopBannerNode", mTopBannerNode);
    }
    if (CanShowVideoView)
        PrepareNode("VideoNode", mVideoNode);
    Engine::Timer::After(ShowDelay, {this, [this] { mBannersAreReady = true; }});
}

void QelPlatformInterface::PrepareNode(const char* name, Engine::Ref<Engine::Node>& node)
{
    Engine::Node* root = Engine::Scene::Find("Builtin/UI/UI Form Instances");
    const std::string path = std::string(NodeFolder) + name + Engine::Templates::Extension;
    if (node || !root)
        return;
    if (!Engine::Templates::Has(path))
        return QelDebug::Error(Engine::Format("Can not load atlas '{0}' from '{0}' with error message '{1}'.", path,
                                              "there is no such layout"));
    node = Engine::Templates::Instantiate(path, root);
    node->SetActive(false);
}

bool QelPlatformInterface::CheckAdByEdit(AdsType type) const
{
    if (IsBanner(type))
        return mBannersAreReady;
    return !IsVideo(type) || !CanShowVideoView || mVideoNode;
}

bool QelPlatformInterface::CheckAd(AdsType type, Text)
{
    return CheckAdByEdit(type);
}

bool QelPlatformInterface::CheckConfigAd(const AdParam& adParam)
{
    return CheckAdByEdit(AdsType(adParam.mType));
}

void QelPlatformInterface::ShowAd(AdsType type, Text placeId, int, int)
{
    ShowAdByEdit(type, placeId, CheckAd(type, placeId));
}

void QelPlatformInterface::ShowConfigAd(const AdParam& adParam)
{
    ShowAdByEdit(AdsType(adParam.mType), adParam.mCpPlaceId, CheckConfigAd(adParam));
}

void QelPlatformInterface::ShowAdByEdit(AdsType type, Text placeId, bool isReady)
{
    QelAdData data;
    data.mType = type;
    data.mPlaceId = placeId;
    data.mStatus = CallBackStatus::CALL_AD_SHOW;
    const auto timer = Engine::Timer::After(ShowDelay, {this, [this, data] { ShowAdByUI(data); }});
    if (!IsBanner(type) || isReady)
        return;
    // A banner that is still to come can be called off.
    mDoAdShowTimers[type].Cancel();
    mDoAdShowTimers[type] = timer;
}

void QelPlatformInterface::ShowAdByUI(const QelAdData& data)
{
    Tell("AdStatusListen", QelModelBase::Serialization2(data));
    if (IsVideo(data.mType))
        return ShowVideo(data);
    if (!IsBanner(data.mType))
        return;
    QelAdData result = data;
    result.mStatus = CallBackStatus::CALL_SUCCESS;
    Tell("OnVideoAdReward", QelModelBase::Serialization2(result));
    if (CanShowBannerView)
        Show(BannerNode(data.mType), data.mType);
}

// Over when somebody closes it; at once where nothing can be closed.
void QelPlatformInterface::ShowVideo(const QelAdData& data)
{
    auto finish = [this, result = data]() mutable {
        result.mStatus = CallBackStatus::CALL_SUCCESS;
        if (mVideoNode)
            mVideoNode->SetActive(false);
        Tell("OnVideoAdReward", QelModelBase::Serialization2(result));
    };
    if (!CanShowVideoView || !mVideoNode)
        return finish();
    Show(mVideoNode, data.mType);
    mVideoNode->SetAsLastSibling();
    const Engine::Node* child = mVideoNode->Find("Node/CloseButton");
    auto* button = child ? child->Get<Engine::Button>() : nullptr;
    if (!button) {
        QelDebug::LogD("The editor close button is not found. It is not displayed by default.");
        return finish();
    }
    button->onClick.Clear(); // of the video before
    button->onClick.Add(this, finish);
}

void QelPlatformInterface::CloseAd(int type)
{
    CloseAdAdByEdit(AdsType(type));
}

void QelPlatformInterface::LoadConfigAd(const AdParam& adParam)
{
    CloseAdAdByEdit(AdsType(adParam.mType));
}

void QelPlatformInterface::CloseConfigAd(const AdParam& adParam)
{
    CloseAdAdByEdit(AdsType(adParam.mType));
}

// One that was still to be shown is never seen, and nobody hears of it.
void QelPlatformInterface::CloseAdAdByEdit(AdsType type)
{
    const auto pending = mDoAdShowTimers.find(type);
    if (pending != mDoAdShowTimers.end()) {
        const bool isStillToCome = pending->second.IsRunning();
        pending->second.Cancel();
        mDoAdShowTimers.erase(pending);
        if (isStillToCome)
            return;
    }
    Engine::Timer::After(ShowDelay, {this, [this, type] { CloseAdByUI(type); }});
}

void QelPlatformInterface::CloseAdByUI(AdsType type)
{
    QelAdData data;
    data.mType = type;
    data.mStatus = CallBackStatus::CALL_CLOSE;
    Tell("AdStatusListen", QelModelBase::Serialization2(data));
    Engine::Node* node = BannerNode(type);
    if (CanShowBannerView && node)
        node->SetActive(false);
}

Engine::Node* QelPlatformInterface::BannerNode(AdsType type) const
{
    if (type == AdsType::AT_Banner_Top)
        return mTopBannerNode;
    return IsBanner(type) ? mBottomBannerNode.Get() : nullptr;
}

}
