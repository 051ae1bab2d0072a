/*
 * Gets the configuration document through the platform component, then the version file through
 * the web request component. A document with a valid photograph address puts it into the settings,
 * the network configuration and the resource loader. Answers to the version request arrive as
 * events that other requests raise too, so InitData has to register the handlers before
 * RequestVersion can be answered. The two callbacks wait in members for those handlers.
 */
#include "game/Component/QelNetworkManager.h"

#include "engine/base/Device.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Procedure/QelCheckVersionBase.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelPathExtension.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "kit/WebRequests.h"

#include <curl/curl.h>

using Qel::BuildInfo;
using Qel::QelDebug;
using Qel::QelGameEntryBase;
using Qel::QelNotification;

namespace Lumara {

namespace {

constexpr int VersionRequest = 2;                   // marks the requests whose answers belong here
constexpr const char* ServerKey = "photoServerStr"; // the last good address of the photographs

bool IsAddress(const std::string& text)
{
    constexpr std::size_t Longest = 2000; // it is kept with the player's progress
    // curl is given no leave to guess a scheme, so a text without one is refused. Should
    // curl_url() yield null, curl_url_set reports a bad handle and the answer is false. A text of
    // 2000 characters still passes the test of length, one of 2001 doesn't.
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), &curl_url_cleanup);
    return text.size() <= Longest && curl_url_set(url.get(), CURLUPART_URL, text.c_str(), 0) == CURLUE_OK;
}

}

void QelNetworkManager::InitData()
{
    QelNotification::AddNotification(Kit::WebRequestSuccess::EventId(), {this, &QelNetworkManager::OnWebSuccess});
    QelNotification::AddNotification(Kit::WebRequestFailure::EventId(), {this, &QelNetworkManager::OnWebFailure});
}

// --- The configuration document

std::string QelNetworkManager::GetConfigAddress()
{
    Qel::QelConfigComponent& config = *QelGameEntryBase::QelConfig;
    return config.NetConfigs().Get(config.IsDebugTestUrl ? "TestUrl" : "AndroidUrl");
}

bool QelNetworkManager::IsOnline()
{
    return Engine::Device::Network() != Engine::Reachability::None;
}

bool QelNetworkManager::HasConfigAddress()
{
    return !GetConfigAddress().empty();
}

void QelNetworkManager::RequestConfig(OnBuildInfo callBack)
{
    // No slash is put in after the base address, so the configured one has to end in its own. For
    // the version name 1.2 it is followed by version_1.2/app_version_info.txt.
    const std::string address = GetConfigAddress() + "version_" +
                                QelGameEntryBase::QelConfig->GetDownslopeVersionName() + "/app_version_info.txt";
    GameEntry::Platform->RequestConfigVersionInfo(
        address, {this, [this, callBack](Qel::CallBackStatus status, const Engine::Value& section) {
                      callBack(status == Qel::CallBackStatus::CALL_SUCCESS ? TakeConfig(section) : std::nullopt);
                  }});
}

std::optional<BuildInfo> QelNetworkManager::TakeConfig(const Engine::Value& section)
{
    std::optional<BuildInfo> info;
    // A section of another kind leaves info empty, and so does a record that can't be converted,
    // because info is assigned only once the conversion has succeeded.
    if (section.Is<Engine::ValueMap>())
        Engine::Guarded("the build record", [&] { info = Engine::FromJson<BuildInfo>(Engine::ToJson(section)); });
    if (!info)
        return {};
    // A bad address doesn't reject the record: the address stored earlier stays, and the run still
    // counts as connected.
    if (IsValidUrl(info->ResourceUrl)) {
        QelGameEntryBase::Setting->SetString(ServerKey, info->ResourceUrl);
        UseKnownServer();
    }
    mCloudNetConnected = true;
    return info;
}

void QelNetworkManager::UseKnownServer()
{
    const std::string address = QelGameEntryBase::Setting->GetString(ServerKey);
    if (address.empty())
        return;
    QelGameEntryBase::QelConfig->NetConfigs()["ResourceUrl"] = address;
    // Without a loader the address is still left in the configuration, under "ResourceUrl".
    if (QelGameEntryBase::ResourceLoader)
        QelGameEntryBase::ResourceLoader->Init(address);
}

bool QelNetworkManager::IsValidUrl(const std::string& url)
{
    if (Engine::Trim(url).empty())
        QelDebug::LogW0("URL Cannot be empty");
    else if (!url.starts_with("http://") && !url.starts_with("https://"))
        QelDebug::LogW0("URL It must start with http:// or https://: " + url);
    else if (!IsAddress(url))
        QelDebug::LogW0("URL The format is invalid: " + url);
    else
        return true;
    return false;
}

// --- The version file

const std::string& QelNetworkManager::GetCheckVersionUrl(const BuildInfo& buildInfo)
{
    // The answer is a reference into buildInfo, so it must not be kept longer than that record.
    const std::string platform = Qel::QelCheckVersionBase::GetPlatformPath();
    if (platform == "Android" && !buildInfo.AndroidAppUrl.empty())
        return buildInfo.CheckVersionAndroidUrl;
    if (platform == "IOS" && !buildInfo.IosAppUrl.empty())
        return buildInfo.CheckVersionIosUrl;
    return buildInfo.CheckVersionUrl;
}

void QelNetworkManager::RequestVersion(const BuildInfo& buildInfo, OnSuccess onSuccess, OnFailure onFailure)
{
    // Both are stored before the request is added, so that its answer finds them however early it
    // comes.
    mOnSuccess = std::move(onSuccess);
    mOnFailure = std::move(onFailure);
    const std::string& url = GetCheckVersionUrl(buildInfo);
    QelDebug::LogD("RequestVersion:" + url);
    QelGameEntryBase::WebRequest->Add(url, {}, 1, VersionRequest);
}

void QelNetworkManager::OnWebSuccess(Engine::Object*, Kit::WebRequestSuccess& e)
{
    // Find gives null when the user data holds no int, so the pointer is tested before the number.
    // Answers to other requests are passed over.
    if (const int* request = e.userData.Find<int>(); request && *request == VersionRequest)
        mOnSuccess(e);
}

void QelNetworkManager::OnWebFailure(Engine::Object*, Kit::WebRequestFailure& e)
{
    if (const int* request = e.userData.Find<int>(); request && *request == VersionRequest)
        mOnFailure(e);
}

std::optional<Qel::QelVersionInfo> QelNetworkManager::ReadVersion(const std::string& text)
{
    std::optional<Qel::QelVersionInfo> version;
    Engine::Guarded("the version file", [&] {
        // Valid JSON of another kind, such as a list or a number, is made a failure here, so
        // version stays empty as it does for broken text.
        if (!Engine::ParseJson(text).Is<Engine::ValueMap>())
            throw std::invalid_argument("it is no object");
        version = Engine::FromJson<Qel::QelVersionInfo>(text);
    });
    return version;
}

std::string QelNetworkManager::GetUpdateAddress(const Qel::QelVersionInfo& version, const std::string& versionName)
{
    const std::string& base =
        QelGameEntryBase::QelConfig->IsDebugTestUrl ? version.GameUpdateTestUrl : version.GameUpdateUrl;
    return Qel::QelPathExtension::Combine({base, versionName, Qel::QelCheckVersionBase::GetPlatformPath()});
}

}
