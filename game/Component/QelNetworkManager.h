#pragma once

#include "engine/base/Delegate.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Procedure/BuildInfo.h"
#include "framework/Procedure/QelVersionInfo.h"

#include <optional>

namespace Kit {
class WebRequestFailure;
class WebRequestSuccess;
}

namespace Lumara {

// Fetches what the game's servers say about versions: first the configuration document, then the version file that it
// names. The start asks for them, and while it couldn't get them, the running game does so now and then.
class QelNetworkManager : public Qel::QelInstance<QelNetworkManager>
{
public:
    // The configuration document has arrived in this run.
    bool IsCloudNetConnected() const { return mCloudNetConnected; }
    void SetCloudNetConnected(bool isConnected) { mCloudNetConnected = isConnected; }

    static bool IsOnline();
    // Whether any server is named in the game's configuration.
    static bool HasConfigAddress();
    // The photographs' server is the last one that a document named: what was fetched from there is shown without a
    // connection, too.
    static void UseKnownServer();
    // Takes over the address of remote photographs. None: no answer, or none that can be used.
    using OnBuildInfo = Engine::Delegate<void(const std::optional<Qel::BuildInfo>&)>;
    void RequestConfig(OnBuildInfo callBack);

    // One of the two is called; a new request takes the place of an unanswered one.
    using OnSuccess = Engine::Delegate<void(const Kit::WebRequestSuccess&)>;
    using OnFailure = Engine::Delegate<void(const Kit::WebRequestFailure&)>;
    void RequestVersion(const Qel::BuildInfo& buildInfo, OnSuccess onSuccess, OnFailure onFailure);
    static const std::string& GetCheckVersionUrl(const Qel::BuildInfo& buildInfo);

    // None for a text that is no version record.
    static std::optional<Qel::QelVersionInfo> ReadVersion(const std::string& text);
    // Where the files of a version lie: below the test server in test builds.
    static std::string GetUpdateAddress(const Qel::QelVersionInfo& version, const std::string& resourceVersionName);
    // Whether an address that came from outside may be opened or loaded from; says in the log why not.
    static bool IsValidUrl(const std::string& url);

    void InitData() override;

private:
    static std::string GetConfigAddress();
    std::optional<Qel::BuildInfo> TakeConfig(const Engine::Value& section); // none for anything but a build record
    void OnWebSuccess(Engine::Object* sender, Kit::WebRequestSuccess& e);
    void OnWebFailure(Engine::Object* sender, Kit::WebRequestFailure& e);

    bool mCloudNetConnected = false;
    OnSuccess mOnSuccess;
    OnFailure mOnFailure;
};

}
