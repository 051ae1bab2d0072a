/*
 * Runs the game once loading is over: it starts the services, opens either the guide's game or the
 * main page, and checks every second whether a first screen has appeared. Meanwhile OnUpdate asks
 * for the configuration at intervals until the network manager is connected; OnConfig turns the
 * answer into a version request, and OnVersion points the remaining downloads at the address found
 * there.
 */
#include "game/Procedure/ProcedureMain.h"

#include "engine/base/Strings.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelNetworkManager.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Forms.h"
#include "kit/ResourceUpdates.h"
#include "kit/Resources.h"
#include "kit/WebRequests.h"

using Qel::QelGameEntryBase;

namespace Lumara {

void ProcedureMain::OnEnter()
{
    mCheckUrlTime = 0;
    QelMainService::Instance().OnInit();
    GameEntry::Platform->OnServicesStarted();
    ShowFirstPage();
}

void ProcedureMain::ShowFirstPage()
{
    // This runs again after the question about damaged files, so each attempt gets the full
    // waiting time.
    mWatchedTime = 0;
    mWatch = Engine::Timer::Every(1, {this, &ProcedureMain::WatchFirstPage});
    QelPhotoData* guide = QelPhotoService::Instance().GetGuidePhoto();
    if (QelGameService::Instance().mGameData.mIsGuide && guide)
        QelGameService::Instance().StartGame(guide);
    else
        QelMainService::Instance().ShowMain(UIFormId::MainForm, UIFormId::HomeForm);
}

// Whatever is wrong with the game's files, nobody waits for ever.
void ProcedureMain::WatchFirstPage()
{
    const bool isThere = UIExtension::HasUIForm(UIFormId::GameForm) || UIExtension::HasUIForm(UIFormId::HomeForm);
    // With one tick a second and a limit of 10, ticks 1 to 9 return here and the tenth goes on to
    // the question.
    if (!isThere && ++mWatchedTime < LongestStart)
        return;
    mWatch.Cancel();
    if (isThere)
        return;
    OnDamagedFiles({this, [this] {
                        QelGameEntryBase::UI->CloseAll();
                        ShowFirstPage();
                    }});
}

void ProcedureMain::OnUpdate(float seconds, float)
{
    QelNetworkManager& network = QelNetworkManager::Instance();
    // The time also runs while connected, so after a longer connection is lost the next update can
    // ask at once.
    mCheckUrlTime += seconds;
    if (network.IsCloudNetConnected() || mCheckUrlTime < CheckUrlInterval)
        return;
    mCheckUrlTime = 0;
    if (network.HasConfigAddress() && network.IsOnline())
        network.RequestConfig({this, &ProcedureMain::OnConfig});
}

void ProcedureMain::OnConfig(const std::optional<Qel::BuildInfo>& info)
{
    if (info)
        QelNetworkManager::Instance().RequestVersion(*info, {this, &ProcedureMain::OnVersion}, {});
}

// Too late for this run's resources; what is still to be downloaded comes from there.
void ProcedureMain::OnVersion(const Kit::WebRequestSuccess& answer)
{
    const auto version = QelNetworkManager::ReadVersion(answer.bytes);
    Kit::ResourceUpdates* updates = QelGameEntryBase::Resource->Updates();
    if (!version || !updates)
        return;
    const std::vector<std::string> parts = Engine::Split(version->LatestGameVersion, '.');
    // 1.0.10 with internal version 7 becomes 1_0_10_7; a version without exactly three parts gives
    // an empty name.
    const std::string name =
        parts.size() == 3 ? Engine::Join(parts, "_") + "_" + std::to_string(version->InternalResourceVersion) : "";
    updates->address = QelNetworkManager::GetUpdateAddress(*version, name);
}

}
