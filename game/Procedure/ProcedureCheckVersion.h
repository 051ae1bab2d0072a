#pragma once

#include "framework/Procedure/QelCheckVersionBase.h"

#include <optional>

namespace Lumara {

// Finds out where this run's resources come from: what was delivered with the game, what was downloaded since, or a
// newer version on the web. Without a network the game starts with what it has.
class ProcedureCheckVersion : public Qel::QelCheckVersionBase
{
public:
    static constexpr int MaxRetryTime = 3;

    void OnEnter() override;

    // -1, 0 or 1, part by part: 1.0.10 is newer than 1.0.9.
    static int CompareVersions(const std::string& a, const std::string& b);

private:
    void CheckNetwork();
    void GiveUpWaiting();
    void RequestConfig();
    void OnConfig(const std::optional<Qel::BuildInfo>& info);

    void RequestVersion();
    void OnVersion(const std::string& text);
    void OnNoVersion(const std::string& error);
    bool Retry();
    void GotoUpdateApp();

    void UseLocalVersion();
    bool IsStoredNewer(const std::optional<Qel::QelVersionInfo>& stored) const;
    void UpdateVersionList();
    void OnVersionList(const std::string& error);

    std::optional<Engine::Scope> mAsking; // the owner of all that waits for a server
    int RetryTime = 0;
    int mListFailures = 0; // in a row
};

}
