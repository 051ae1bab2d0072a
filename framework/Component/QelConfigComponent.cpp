#include "framework/Component/QelConfigComponent.h"

#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelSceneGroups.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "kit/Localization.h"

namespace Qel {

static const Engine::RegisteredComponent<QelConfigComponent> sRegistered("QelConfigComponent");

void QelConfigComponent::OnCreated()
{
    ReadSettings(QelSceneText::Document()["Config"]);
    if (!Resources().empty())
        QelAssetUtility::SetRoot(Resources());
    QelDebug::SetSwitch({this, &QelConfigComponent::IsLogOpen});
}

void QelConfigComponent::ReadSettings(const Engine::Value& settings)
{
    if (settings.IsNone())
        return;
    Engine::Guarded("the scene's settings", [&] {
        Engine::FromJson(Engine::TypeOf<QelConfigComponent>(), Engine::ToJson(settings), this);
        QelSceneGroups::Read(settings["CustomDic"], mCustomDic, this);
        QelSceneGroups::Read(settings["AdConfigDic"], mAdConfigDic, this);
        QelSceneGroups::Read(settings["RemoteConfigDic"], mRemoteConfigDic, this);
    });
}

bool QelConfigComponent::Flag(const QelGroupDictionary& groups, Key key)
{
    const QelGroup* group = groups.Find(key);
    return group && group->Bool();
}

std::string QelConfigComponent::Text(const QelGroupDictionary& groups, Key key)
{
    const QelGroup* group = groups.Find(key);
    return group ? group->StrValue() : std::string();
}

Engine::Node* QelConfigComponent::Object(const QelGroupDictionary& groups, Key key)
{
    const QelGroup* group = groups.Find(key);
    return group ? QelSceneGroups::NodeOf(*group) : nullptr;
}

std::optional<std::string> QelConfigComponent::RemoteStringValue(Key key) const
{
    const QelGroup* group = mRemoteConfigDic.Find(key);
    return group ? std::optional(group->StrValue()) : std::nullopt;
}

const std::string& QelConfigComponent::Resources() const
{
    if (mResources.empty())
        mResources = CustomStr(QelConstant::Config::CustomCResources);
    return mResources;
}

QelLoadType QelConfigComponent::GetLoadType() const
{
    return LoadType == QelLoadType::OnlyTextInEditor ? QelLoadType::Bytes : LoadType;
}

const std::string& QelConfigComponent::GetDownslopeVersionName()
{
    if (downslopeVersionName.empty()) {
        const std::vector<std::string> parts = Engine::Split(VersionName, '.');
        if (parts.size() == 3)
            downslopeVersionName = Engine::Join(parts, "_");
    }
    return downslopeVersionName;
}

std::string QelConfigComponent::DeviceUniqueIdentifier() const
{
    return QelGameEntryBase::Platform ? QelGameEntryBase::Platform->UniqueIdentifier() : std::string();
}

void QelConfigComponent::SetDeviceUniqueIdentifier(std::string identifier)
{
    DebugDeviceUniqueID = DebugDeviceUniqueID.empty() ? DeviceUniqueIdentifier() : std::move(identifier);
}

bool QelConfigComponent::IsGM() const
{
    const QelGroup* remote = mIsallowed ? mRemoteConfigDic.Find("gm") : nullptr;
    return remote ? remote->Bool() : CustomBool(QelConstant::Config::IsGM);
}

bool QelConfigComponent::IsShowNetLog() const
{
    const auto& platform = QelGameEntryBase::Platform;
    return platform && (platform->IsDebug() || CustomBool(QelConstant::Config::ShowNetLog));
}

bool QelConfigComponent::IsLogOpen() const
{
    return QelGameEntryBase::Platform &&
           (CustomBool(QelConstant::Config::ShowAllLog) || QelGameEntryBase::Platform->IsDebug());
}

void QelConfigComponent::AddCustomData(Key key, bool value)
{
    if (QelGroup* group = mCustomDic.Find(key))
        group->SetBool(value);
    else
        mCustomDic[key] = QelGroup(QelGroup::DataType::Bool, key, value, {});
}

void QelConfigComponent::AdTestDeviceIdsc(Key key, std::string value)
{
    if (mTestDeviceIds.Has(key))
        throw std::invalid_argument("the test device " + key + " is there already");
    mTestDeviceIds[key] = std::move(value);
}

void QelConfigComponent::AddRemoteConfigDic(Key key, QelGroup group)
{
    mRemoteConfigDic[key] = std::move(group);
}

void QelConfigComponent::LoadDictionary(const std::string& dictionaryName)
{
    Kit::Events& events = *QelGameEntryBase::Event;
    const Kit::Events::Handler onSuccess(this, &QelConfigComponent::OnDictionary);
    if (!events.IsSubscribed(Kit::ReadDictionarySuccess::EventId(), onSuccess)) {
        events.Subscribe(Kit::ReadDictionarySuccess::EventId(), onSuccess);
        events.Subscribe(Kit::ReadDictionaryFailure::EventId(), {this, &QelConfigComponent::OnNoDictionary});
    }
    const std::string asset = QelAssetUtility::GetDictionaryAsset(dictionaryName, QelLoadType::Json);
    QelDebug::LogD(asset);
    QelGameEntryBase::Localization->ReadAnew(asset, this);
}

void QelConfigComponent::OnDictionary(Engine::Object*, Kit::EventArgs& e)
{
    const auto& result = static_cast<Kit::ReadDictionarySuccess&>(e);
    if (!result.userData.Is<QelConfigComponent*>())
        return;
    using Event = QelConstant::Notification;
    QelNotification::Push(this, Event::EID_UI_BASE, Event::LANGUAGE);
    QelDebug::LogD("Load dictionary '{0}' OK.", result.assetPath);
}

void QelConfigComponent::OnNoDictionary(Engine::Object*, Kit::EventArgs& e)
{
    const auto& result = static_cast<Kit::ReadDictionaryFailure&>(e);
    if (result.userData.Is<QelConfigComponent*>())
        QelDebug::Error(Engine::Format("Can not load dictionary '{0}' from '{0}' with error message '{1}'.",
                                       result.assetPath, result.message));
}

}
