#include "game/Procedure/ProcedureMain.h"

#include "engine/base/Strings.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelNetworkManager.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/ResourceUpdates.h"
#include "kit/Resources.h"
#include "kit/WebRequests.h"

namespace Lumara {

void ProcedureMain::OnEnter()
{
    mCheckUrlTime = 0;
    QelMainService::Instance().OnInit();
    GameEntry::Platform->OnServicesStarted();
    QelPhotoData* guide = QelPhotoService::Instance().GetGuidePhoto();
    if (QelGameService::Instance().mGameData.mIsGuide && guide)
        QelGameService::Instance().StartGame(guide);
    else
        QelMainService::Instance().ShowMain(UIFormId::MainForm, UIFormId::HomeForm);
}

void ProcedureMain::OnUpdate(float seconds, float)
{
    QelNetworkManager& network = QelNetworkManager::Instance();
    if (network.IsCloudNetConnected() || !QelNetworkManager::HasConfigAddress() || !network.IsOnline())
        return;
    mCheckUrlTime += seconds;
    if (mCheckUrlTime < CheckUrlInterval)
        return;
    mCheckUrlTime = 0;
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
    Kit::ResourceUpdates* updates = GameEntry::Resource->Updates();
    if (!version || !updates)
        return;
    const std::vector<std::string> parts = Engine::Split(version->LatestGameVersion, '.');
    const std::string name =
        parts.size() == 3 ? Engine::Join(parts, "_") + "_" + std::to_string(version->InternalResourceVersion) : "";
    updates->address = QelNetworkManager::GetUpdateAddress(*version, name);
}

}
