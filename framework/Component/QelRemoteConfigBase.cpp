#include "framework/Component/QelRemoteConfigBase.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Component/QelConfigDocument.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Model/QelValue.h"
#include "framework/Network/QelNetService.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelString.h"

namespace Qel {

namespace {

constexpr const char* SettingsKey = "FireBaseRemoteConfigData";

}

void QelRemoteConfigBase::RequestConfigVersionInfo(const std::string& urlStr, VersionInfo callBack)
{
    QelDebug::Log("config", urlStr);
    const auto onFail = [this, urlStr, callBack](const std::string&) {
        if (RetryTime >= MaxRetryTime)
            return callBack(CallBackStatus::CALL_FALIED, {});
        ++RetryTime;
        RequestConfigVersionInfo(urlStr, callBack);
    };
    QelNetService::Instance().CustomRequest(
        {urlStr, {this, [this, callBack](const std::string& body) { OnDocument(body, callBack); }}, {this, onFail}});
}

void QelRemoteConfigBase::OnDocument(const std::string& body, const VersionInfo& callBack)
{
    Engine::Value section;
    bool isRead = false;
    Engine::Guarded("the configuration document", [&] {
        const Engine::Value document = Engine::ParseJson(QelString::Base64Decode(body));
        if (!document.Is<Engine::ValueMap>())
            throw std::invalid_argument("it is no object");
        section = Apply(document);
        isRead = true;
    });
    callBack(isRead ? CallBackStatus::CALL_SUCCESS : CallBackStatus::CALL_FALIED, section);
}

Engine::Value QelRemoteConfigBase::Apply(const Engine::Value& document)
{
    PushData(false);
    QelConfigComponent& config = *QelGameEntryBase::QelConfig;
    const char* section = "release";
    const Engine::Value entry = ContainsGaid(document["allowed"], config.DeviceUniqueIdentifier());
    if (!entry.IsNone()) {
        config.SetIsallowed(true);
        if (const bool* isDebug = entry["debug_res"].Find<bool>(); isDebug && *isDebug)
            section = "debug";
    }
    if (document.Find<Engine::ValueMap>()->Has("config"))
        ParseConfig(document["config"]);
    PushData(true);
    return document[section];
}

Engine::Value QelRemoteConfigBase::ContainsGaid(const Engine::Value& jsonData, const std::string& targetGaid)
{
    const std::vector<Engine::Value> entries = QelConfigDocument::EntriesFor(jsonData, targetGaid);
    for (const Engine::Value& entry : entries)
        ParsePushConfig(entry);
    return entries.empty() ? Engine::Value() : entries.back();
}

void QelRemoteConfigBase::ParsePushConfig(const Engine::Value& entry)
{
    ParsePushData(entry, "gm_filter_track");
    ParsePushData(entry, "gm_debug");
}

void QelRemoteConfigBase::ParsePushData(const Engine::Value& entry, const std::string& key)
{
    if (const bool* flag = entry[key].Find<bool>()) {
        QelGameEntryBase::QelConfig->AddCustomData(key, *flag);
        tempPushData[key] = *flag;
    }
}

void QelRemoteConfigBase::PushData(bool isPush)
{
    if (isPush)
        PushRemoteConfigData(Engine::ToJson(Engine::Value(tempPushData)));
    tempPushData.Clear();
}

void QelRemoteConfigBase::ParseConfig(const Engine::Value& configJsonData)
{
    QelConfigDocument::ApplyConfig(configJsonData);
}

void QelRemoteConfigBase::FireBaseRemoteConfigData(const std::string& dataStr)
{
    AnalysisFBData(dataStr);
    isInitFB = false;
    QelGameEntryBase::Setting->SetString(SettingsKey, dataStr);
    using Event = QelConstant::Notification;
    QelNotification::Push(this, Event::EID_UI_FIREBASE_REMOTECONFIG, Event::PUSH_FIREBASE_REMOTECONFIG);
}

void QelRemoteConfigBase::InitFBData()
{
    mFBDataStr = QelGameEntryBase::Setting->GetString(SettingsKey);
    if (!mFBDataStr.empty() && isInitFB)
        Engine::Guarded("the stored remote values", [this] { AnalysisFBData(mFBDataStr); });
}

void QelRemoteConfigBase::AnalysisFBData(const std::string& dataStr)
{
    const auto delivery = Engine::FromJson<QelArray<std::optional<QelFBCData>>>(dataStr);
    for (const std::optional<QelFBCData>& value : delivery.Value()) {
        if (value && !value->mKey.empty())
            mConfigData[value->mKey] = *value;
    }
}

const QelFBCData* QelRemoteConfigBase::GetQelFBCData(const std::string& key) const
{
    return mConfigData.Find(key);
}

const QelFBCData& QelRemoteConfigBase::Get(const std::string& key) const
{
    static const QelFBCData none;
    const QelFBCData* value = GetQelFBCData(key);
    return value ? *value : none;
}

}
