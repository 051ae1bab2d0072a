/*
 * Settles which version of the resources the game runs with, then hands over to the update or,
 * without a usable list, to the preload. Online, the configuration leads to the version file, and
 * that to the version list; each answer starts the next request. Where the configuration or
 * version file can't be had, UseLocalVersion chooses between the last stored version and the
 * built-in one. Both ways meet in UpdateVersionList, which needs m_VersionInfo and the address of
 * the updates to be set before. Waiting answers are tied to mAsking, which is reset once the way
 * is decided.
 */
#include "game/Procedure/ProcedureCheckVersion.h"

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/time/Timer.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Network/QelNetService.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/GameEntry.h"
#include "game/Base/QelBuiltinDataComponent.h"
#include "game/Base/QelConfirmForm.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Component/QelNetworkManager.h"
#include "game/Procedure/ProcedurePreload.h"
#include "game/Procedure/ProcedureUpdateResource.h"
#include "kit/Base.h"
#include "kit/ResourceUpdates.h"
#include "kit/Resources.h"

using Qel::QelDebug;
using Qel::QelGameEntryBase;
using Qel::QelVersionInfo;

namespace Lumara {

namespace {

constexpr const char* VersionKey = "versionInfoStr"; // the last version file that could be read

void Report(bool isOk, const char* step)
{
    QelAnalyticsService& analytics = QelAnalyticsService::Instance();
    // A failure sends two events, first the general "status" and then the step; a success sends
    // only the step.
    if (!isOk)
        analytics.SendLoadingStatusEvent(false, "status");
    analytics.SendLoadingStatusEvent(isOk, step);
}

}

void ProcedureCheckVersion::OnEnter()
{
    m_VersionInfo = {};
    // A count left from an earlier entry would cut the retries short or make IsStoredNewer refuse
    // the stored version at once.
    RetryTime = mListFailures = 0;
    CheckNetwork();
}

void ProcedureCheckVersion::CheckNetwork()
{
    QelNetworkManager::Instance().SetCloudNetConnected(false);
    // Without an updates object there is no version to check, and the game goes straight to the
    // preload. All later steps use Updates() without a check because of this line.
    if (!QelGameEntryBase::Resource->Updates())
        return QelGameEntryBase::Resource->Init({this, [this] { ChangeTo<ProcedurePreload>(); }});
    QelNetworkManager::UseKnownServer();
    if (!QelNetworkManager::IsOnline())
        return UseLocalVersion();
    constexpr float LongestWait = 10; // for all answers together
    mAsking.emplace();
    // The timer and the requests share mAsking as their owner. Resetting it lets go of them all,
    // so a late answer can't interfere with a choice already made.
    Engine::Timer::AfterReal(LongestWait, {&*mAsking, [this] { GiveUpWaiting(); }});
    RequestConfig();
}

// Some servers take a question and never answer it.
void ProcedureCheckVersion::GiveUpWaiting()
{
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::NotNetwork);
    UseLocalVersion();
}

// --- The configuration document

void ProcedureCheckVersion::RequestConfig()
{
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::UpdateBuildInfo);
    QelNetworkManager::Instance().RequestConfig(
        {&*mAsking, [this](const std::optional<Qel::BuildInfo>& info) { OnConfig(info); }});
}

void ProcedureCheckVersion::OnConfig(const std::optional<Qel::BuildInfo>& info)
{
    Report(info.has_value(), "version_config_1");
    if (!info) {
        UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::NotNetwork);
        return UseLocalVersion();
    }
    m_BuildInfo = *info;
    RequestVersion();
}

// --- The version file

void ProcedureCheckVersion::RequestVersion()
{
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::UpdateResourceFile);
    Qel::QelNetService::Instance().CustomRequest({m_BuildInfo.CheckVersionUrl,
                                                  {&*mAsking, [this](const std::string& text) { OnVersion(text); }},
                                                  {&*mAsking, [this](const std::string& why) { OnNoVersion(why); }}});
}

void ProcedureCheckVersion::OnVersion(const std::string& text)
{
    // This reports that the file arrived, not that it could be read; unreadable text is retried
    // below like a failed request.
    Report(true, "app_bundle_2");
    const std::optional<QelVersionInfo> version = QelNetworkManager::ReadVersion(text);
    if (!version) {
        QelDebug::Error("Parse VersionInfo failure.");
        if (Retry())
            return;
        QelDebug::LogD("Parse QelVersionInfo failure.");
        return UseLocalVersion();
    }
    m_VersionInfo = *version;
    RetryTime = 0;
    // The timer has to end here, or GiveUpWaiting could switch to the local version while the list
    // is being loaded.
    mAsking.reset();
    QelGameEntryBase::Setting->SetString(VersionKey, text);
    QelDebug::LogD("Latest game version is '{0}', local game version is '{1}', local zr version is '{2}'.",
                   version->LatestGameVersion, QelGameEntryBase::QelConfig->VersionName,
                   QelGameEntryBase::Base->Version());
    // A forced update ends the way here: neither the address nor the list is touched, and the
    // resources aren't updated.
    if (version->ForceGameUpdate)
        return GotoUpdateApp();
    QelGameEntryBase::Resource->Updates()->address =
        QelNetworkManager::GetUpdateAddress(m_VersionInfo, GetResourceVersionName());
    UpdateVersionList();
}

void ProcedureCheckVersion::OnNoVersion(const std::string& error)
{
    QelDebug::LogW0("Check version failure, error message '{0}'.", error);
    if (Retry())
        return;
    Report(false, "app_bundle_2");
    UseLocalVersion();
}

// False once there have been enough attempts.
bool ProcedureCheckVersion::Retry()
{
    // MaxRetryTime counts the repeats and not the first request: a value of 3 would allow four
    // requests. Unreadable files and failed requests share the count, and all of them have to fit
    // into the ten seconds of the timer.
    if (RetryTime >= MaxRetryTime) {
        UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::NotNetwork);
        return false;
    }
    ++RetryTime;
    RequestVersion();
    return true;
}

// The game is too old to go on. The store opens, and whoever comes back without the new game is told why.
void ProcedureCheckVersion::GotoUpdateApp()
{
    const auto& builtin = GameEntry::BuiltinData->BuildInfo();
    std::string url = m_BuildInfo.StandaloneAppUrl;
    // The address from the configuration goes first, and the one built into the game stands in
    // when that is empty.
    if (url.empty() && builtin)
        url = builtin->StandaloneAppUrl;
    if (QelNetworkManager::IsValidUrl(url)) {
        Engine::Device::OpenUrl(url);
        QelDebug::LogD("GotoUpdateApp:" + url);
        GameEntry::Platform->DownloadApp(url);
    }
    // Confirming calls this method again, so the store opens anew each time and no path leads from
    // here into the game. The question is asked even where no valid address was found.
    QelConfirmForm::ConfirmOrQuit("UpdateResource.TooOld", "UpdateResource.Update",
                                  {this, &ProcedureCheckVersion::GotoUpdateApp});
}

// --- What is here already

int ProcedureCheckVersion::CompareVersions(const std::string& a, const std::string& b)
{
    // Compares part by part as numbers: "1.10.0" is newer than "1.9.5", since 10 > 9, though as
    // text it would come first. A missing part counts as 0, so "1.2" equals "1.2.0".
    const std::vector<std::string> left = Engine::Split(a, '.'), right = Engine::Split(b, '.');
    for (std::size_t i = 0; i < std::max(left.size(), right.size()); ++i) {
        const auto x = Engine::ParseLong(i < left.size() ? left[i] : "0");
        const auto y = Engine::ParseLong(i < right.size() ? right[i] : "0");
        // If a part on either side isn't a number, the two whole strings are compared as text
        // instead, which still gives -1, 0 or 1.
        if (!x || !y)
            return a < b ? -1 : a > b;
        if (*x != *y)
            return *x < *y ? -1 : 1;
    }
    return 0;
}

bool ProcedureCheckVersion::IsStoredNewer(const std::optional<QelVersionInfo>& stored) const
{
    const auto& builtin = GameEntry::BuiltinData->VersionInfo();
    if (!stored || mListFailures > 1) // its files never arrived
        return false;
    if (!builtin)
        return true;
    // With equal game versions the resource version decides: stored 12 against built-in 10 takes
    // the stored one, while 12 against 12 keeps the built-in one.
    const int order = CompareVersions(stored->LatestGameVersion, builtin->LatestGameVersion);
    return order > 0 || (order == 0 && stored->InternalResourceVersion > builtin->InternalResourceVersion);
}

void ProcedureCheckVersion::UseLocalVersion()
{
    mAsking.reset();
    const std::string text = QelGameEntryBase::Setting->GetString(VersionKey);
    const auto stored = text.empty() ? std::nullopt : QelNetworkManager::ReadVersion(text);
    const bool isStored = IsStoredNewer(stored);
    // The version info and the address below must come from the same source, because the list at
    // that address is checked against the lengths and hash codes in this info. With neither
    // version at hand, an empty info is used.
    m_VersionInfo = isStored ? *stored : GameEntry::BuiltinData->VersionInfo().value_or(QelVersionInfo());
    QelGameEntryBase::Resource->Updates()->address =
        (isStored ? Engine::Folders::ReadWrite() : Engine::Folders::ReadOnly()).string();
    Report(true, "load_data_local");
    UpdateVersionList();
}

// --- The list of all resources

void ProcedureCheckVersion::UpdateVersionList()
{
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::CheckResourceFile);
    Kit::ResourceUpdates& updates = *QelGameEntryBase::Resource->Updates();
    // A list that already has this resource version isn't loaded again.
    if (updates.IsVersionListCurrent(m_VersionInfo.InternalResourceVersion))
        return ChangeTo<ProcedureUpdateResource>();
    updates.UpdateVersionList({m_VersionInfo.VersionListLength, m_VersionInfo.VersionListHashCode,
                               m_VersionInfo.VersionListZipLength, m_VersionInfo.VersionListZipHashCode},
                              {this, &ProcedureCheckVersion::OnVersionList});
}

// Failures are counted across all sources. After the first, the stored version may still be
// chosen; after the second, IsStoredNewer refuses it and the built-in one is left; the third goes
// on to the preload. Without the count, a local list that can't be loaded would send this method
// and UseLocalVersion round in a circle.
void ProcedureCheckVersion::OnVersionList(const std::string& error)
{
    const std::string& address = QelGameEntryBase::Resource->Updates()->address;
    if (error.empty()) {
        QelDebug::LogD("Update latest version list from '{0}' success.", address);
        return ChangeTo<ProcedureUpdateResource>();
    }
    QelDebug::LogD("Update latest version list from '{0}' failure, error message '{1}'.", address, error);
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::NotNetwork);
    // First the last version that was loaded, then the one that the game came with, then whatever is there.
    if (++mListFailures < 3)
        return UseLocalVersion();
    ChangeTo<ProcedurePreload>();
}

}
