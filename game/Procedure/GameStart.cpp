/*
 * Fills the shared pointers through which the game reaches its modules and components, then sets
 * the procedures going. FindModules runs on creation and FindComponents at the start, and only
 * after both are logging, forms, sound and procedures set up. Later it passes on pauses and
 * records the time of quitting.
 */
#include "game/Procedure/GameStart.h"

#include "engine/media/Mixer.h"
#include "engine/scene/Scene.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelDictionaryData.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelLogHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/QelBuiltinDataComponent.h"
#include "game/Base/QelBuiltinDataComponentGame.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Procedure/ProcedureCheckVersion.h"
#include "game/Procedure/ProcedureLaunch.h"
#include "game/Procedure/ProcedureMain.h"
#include "game/Procedure/ProcedurePreload.h"
#include "game/Procedure/ProcedureSplash.h"
#include "game/Procedure/ProcedureUpdateResource.h"
#include "kit/Base.h"
#include "kit/Debugger.h"
#include "kit/Downloads.h"
#include "kit/Entities.h"
#include "kit/Forms.h"
#include "kit/Localization.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"
#include "kit/WebRequests.h"

using Engine::Scene;
using Kit::Modules;

namespace Lumara {

// The registered name differs from the class name; whatever creates the component by name has to
// use "GameEntry".
static const Engine::RegisteredComponent<GameStart> sRegistered("GameEntry");

void GameStart::OnStarted()
{
    // This has to come first, because QelConfig is used a few lines below and the log handler
    // relies on Platform.
    FindComponents();
    Analytics = Qel::QelAnalyticsBase::Create();
    Qel::QelLogHelper::LogMessageReceived(
        {this,
         [](const std::string& name, const std::string& reason, const std::string& stack) {
             // Platform is looked at anew for each report instead of being captured, and a report
             // is dropped here when there is no such component.
             if (Platform)
                 Platform->RecordCustomException(name, reason, stack);
         }},
        QelConfig->IsLogLocalWriter());
    Base->SetFrameRate(60);
    UIExtension::Init();
    SoundExtension::Init();
    // Starting comes last, since the procedures may use everything that was set up above.
    StartProcedures();
}

void GameStart::FindModules()
{
    // OnStarted uses Base and Procedure without a check, so the modules have to be found by then.
    Base = Modules::Find<Kit::Base>();
    Debugger = Modules::Find<Kit::Debugger>();
    DataTable = Modules::Find<Kit::Tables>();
    Download = Modules::Find<Kit::Downloads>();
    Event = Modules::Find<Kit::Events>();
    Localization = Modules::Find<Kit::Localization>();
    Procedure = Modules::Find<Kit::Procedures>();
    Resource = Modules::Find<Kit::Resources>();
    Setting = Modules::Find<Qel::QelSettingHelper>();
    Sound = Modules::Find<Kit::Sounds>();
    UI = Modules::Find<Kit::Forms>();
    WebRequest = Modules::Find<Kit::WebRequests>();
    Entity = Modules::Find<Kit::Entities>();
}

void GameStart::FindComponents()
{
    ResourceLoader = Scene::Find<Qel::QelResourceLoaderComponent>();
    QelConfig = Scene::Find<Qel::QelConfigComponent>();
    // Two pointers are set to the same component: the framework's own in QelGameEntryBase, and the
    // game's, through which game code reaches members such as DownloadApp.
    QelGameEntryBase::Platform = Platform = Scene::Find<PlatformComponent>();
    BuiltinData = Scene::Find<QelBuiltinDataComponent>();
    BuiltinDataGame = Scene::Find<QelBuiltinDataComponentGame>();
    UICamera = Scene::Find("Builtin/UI/UICamera");
    CanvasScaler = Scene::Find("Builtin/UI/UI Form Instances");
    MainCamera = Scene::Find("Builtin/Main Camera");
}

void GameStart::StartProcedures()
{
    // Procedures change to one another by type, so each is added before the first one starts. The
    // running order is decided by their ChangeTo calls and not by the order here.
    Procedure->Add<ProcedureLaunch>();
    Procedure->Add<ProcedureSplash>();
    Procedure->Add<ProcedureCheckVersion>();
    Procedure->Add<ProcedureUpdateResource>();
    Procedure->Add<ProcedurePreload>();
    Procedure->Add<ProcedureMain>();
    Procedure->Start<ProcedureLaunch>();
}

void GameStart::OnPause(bool isPaused)
{
    // The sound follows the pause in both directions and at any time. Features hear only of the
    // return, and only while ProcedureMain is the current procedure; the null checks cover a call
    // that comes before the start is done.
    Engine::Mixer::Main().SetPaused(isPaused);
    // Before the services stand, asking one of them would set it up from half the tables.
    if (!isPaused && Platform && Procedure && Procedure->IsIn<ProcedureMain>())
        Features::Run(&Feature::onGameResumed);
}

void GameStart::OnQuit()
{
    // The time is stored on quitting only, not on a pause. Without the dictionary nothing is
    // written and an error is logged.
    if (auto* data = Qel::QelDictionaryData::Instance())
        data->SetValue("OffLineData", Qel::QelTimeUtils::CurrentTime(true));
    else
        Qel::QelDebug::Error("QelDictionaryData.Instance is null");
}

}
