#pragma once

#include "engine/scene/Component.h"
#include "framework/Definition/Enums.h"
#include "framework/Model/QelSceneDictionaries.h"
#include "kit/Events.h"

#include <optional>

namespace Qel {

// The game's configuration: what the scene's settings file says (Configs/Scene.json, its member "Config"), and the
// remote values that arrive at the start.
//
//     if (QelGameEntryBase::QelConfig->IsGM()) …
class QelConfigComponent : public Engine::Component
{
public:
    std::string ChannelName = "default"; // where the phone's side knows none
    QelLoadType LoadType = QelLoadType::OnlyTextInEditor;
    int DataVersion = 1, CodeVersion = 1;
    std::string VersionName = "1.0.0";
    int GameId = 1;
    bool IsDebugTestUrl = false; // use the test servers
    bool IsDebugDeviceID = false;
    std::string DebugDeviceUniqueID;
    bool IsDebugOpenId = false;

    QelStringDictionary& NetConfigs() { return netConfigs; } // addresses by name
    QelStringDictionary& AbTestDic() { return mAbTestDic; }
    QelStringDictionary& QrConfigs() { return mQrConfigs; }
    QelStringDictionary& TestDeviceIds() { return mTestDeviceIds; }
    QelGroupDictionary& CustomDic() { return mCustomDic; }
    QelGroupDictionary& AdConfigDic() { return mAdConfigDic; }
    QelGroupDictionary& RemoteConfigDic() { return mRemoteConfigDic; }

    // --- Custom values. A missing flag is false, a missing text empty, a missing node none; the others must be there.
    using Key = const std::string&;
    bool CustomBool(Key key) const { return Flag(mCustomDic, key); }
    std::string CustomStr(Key key) const { return Text(mCustomDic, key); }
    Engine::Node* CustomObject(Key key) const { return Object(mCustomDic, key); }
    int CustomInt(Key key) const { return mCustomDic.At(key).Int(); }
    float CustomFloat(Key key) const { return mCustomDic.At(key).Float(); }
    Engine::Vec3 CustomVec3(Key key) const { return mCustomDic.At(key).Vector3(); }
    QelGroup::SpritePtr CustomSprite(Key key) const { return mCustomDic.At(key).Sprite(); }
    QelGroup::FontPtr CustomFont(Key key) const { return mCustomDic.At(key).Font(); }

    // --- The same for simulated advertisements
    bool AdConfigBool(Key key) const { return Flag(mAdConfigDic, key); }
    std::string AdConfigStr(Key key) const { return Text(mAdConfigDic, key); }
    Engine::Node* AdConfigObject(Key key) const { return Object(mAdConfigDic, key); }
    int AdConfigInt(Key key) const { return mAdConfigDic.At(key).Int(); }
    float AdConfigFloat(Key key) const { return mAdConfigDic.At(key).Float(); }
    Engine::Vec3 AdConfigVec3(Key key) const { return mAdConfigDic.At(key).Vector3(); }
    QelGroup::SpritePtr AdConfigSprite(Key key) const { return mAdConfigDic.At(key).Sprite(); }
    QelGroup::FontPtr AdConfigFont(Key key) const { return mAdConfigDic.At(key).Font(); }

    // --- Remote values
    bool RemoteBoolValue(Key key) const { return Flag(mRemoteConfigDic, key); }
    std::optional<std::string> RemoteStringValue(Key key) const;

    const std::string& Resources() const; // the root folder of the game's resources
    QelLoadType GetLoadType() const;
    // "1_4_2"; empty while the version hasn't three parts. Later changes of the version aren't seen.
    const std::string& GetDownslopeVersionName();
    std::string DeviceUniqueIdentifier() const;
    void SetDeviceUniqueIdentifier(std::string identifier);
    const std::string& OpenIdUniqueIdentifier() const { return DebugOpenId; }
    void SetOpenIdUniqueIdentifier(std::string identifier) { DebugOpenId = std::move(identifier); }

    // --- Switches
    bool IsGM() const; // the developers' tools are on
    bool IsDebug() const { return CustomBool("isDebug"); }
    bool IsLogLocalWriter() const { return CustomBool("LogLocalWriter"); }
    bool IsShowNetLog() const;
    bool IsShowCG() const { return RemoteBoolValue("cg"); }
    bool Isallowed() const { return mIsallowed; } // this phone is listed as a developer's
    void SetIsallowed(bool isAllowed) { mIsallowed = isAllowed; }

    void AddCustomData(Key key, bool value);
    virtual void AdTestDeviceIdsc(Key key, std::string value); // a key that is there already throws
    virtual void AddRemoteConfigDic(Key key, QelGroup group);

    // Replaces all texts by those of a dictionary in the current language, and tells everybody. The old ones stay when
    // it can't be read.
    void LoadDictionary(const std::string& dictionaryName);

    // Takes over what a settings file has for this component.
    void ReadSettings(const Engine::Value& settings);
    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("ChannelName", &QelConfigComponent::ChannelName);
        d.Field("LoadType", &QelConfigComponent::LoadType);
        d.Field("DataVersion", &QelConfigComponent::DataVersion);
        d.Field("CodeVersion", &QelConfigComponent::CodeVersion);
        d.Field("VersionName", &QelConfigComponent::VersionName);
        d.Field("GameId", &QelConfigComponent::GameId);
        d.Field("IsDebugTestUrl", &QelConfigComponent::IsDebugTestUrl);
        d.Field("IsDebugDeviceID", &QelConfigComponent::IsDebugDeviceID);
        d.Field("IsDebugOpenId", &QelConfigComponent::IsDebugOpenId);
        d.Stored("DebugOpenId", &QelConfigComponent::DebugOpenId);
        d.Stored("NetConfigs", &QelConfigComponent::netConfigs);
        d.Stored("AbTestDic", &QelConfigComponent::mAbTestDic);
        d.Stored("QrConfigs", &QelConfigComponent::mQrConfigs);
        d.Stored("TestDeviceIds", &QelConfigComponent::mTestDeviceIds);
    }

private:
    static bool Flag(const QelGroupDictionary& groups, Key key);
    static std::string Text(const QelGroupDictionary& groups, Key key);
    static Engine::Node* Object(const QelGroupDictionary& groups, Key key);
    bool IsLogOpen() const;
    void OnDictionary(Engine::Object* sender, Kit::EventArgs& e);
    void OnNoDictionary(Engine::Object* sender, Kit::EventArgs& e);

    QelStringDictionary netConfigs, mAbTestDic, mQrConfigs, mTestDeviceIds;
    QelGroupDictionary mCustomDic, mAdConfigDic, mRemoteConfigDic;
    std::string downslopeVersionName, DebugOpenId;
    mutable std::string mResources;
    bool mIsallowed = false;
};

}
