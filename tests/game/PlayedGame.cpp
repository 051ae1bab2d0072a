#include "tests/game/PlayedGame.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/time/Timer.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Phone/PhoneGallery.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/UI/QelUIExtensionBase.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "kit/Forms.h"
#include "kit/Localization.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace {

// Read once for all tests, as nothing changes them.
Kit::Tables& GameTables()
{
    static Kit::Tables& tables = *new Kit::Tables;
    if (tables.Count() > 0)
        return tables;
    for (const std::string& name : Lumara::QelDataTableNameList::DataTableNames)
        tables.Read(tables.Create("Lumara.Qel" + name), "Assets/GameMain/CResources/DataTables/Txt/" + name + ".txt");
    tables.Update(0, 0);
    Engine::Workers::Finish();
    Engine::Workers::Update();
    return tables;
}

}

void PlayedGame::SetUp()
{
    FreshGame::SetUp();
    SetUpScene();
}

void PlayedGame::TearDown()
{
    TearDownScene();
    FreshGame::TearDown();
}

void PlayedGame::Restart()
{
    TearDownScene();
    FreshGame::Restart();
    SetUpScene();
}

void PlayedGame::SetUpScene()
{
    QelGameEntryBase::DataTable = &GameTables();
    QelGameEntryBase::Localization = Kit::Modules::Add<Kit::Localization>();
    QelGameEntryBase::Resource = Kit::Modules::Add<Kit::Resources>();
    QelGameEntryBase::Sound = Kit::Modules::Add<Kit::Sounds>();
    mScene = Engine::Node::Create("Start");
    QelGameEntryBase::QelConfig = mScene->Add<Qel::QelConfigComponent>();
    Lumara::GameEntry::Platform = mScene->Add<Lumara::PlatformComponent>();
    QelGameEntryBase::Platform = Lumara::GameEntry::Platform.Get();
    QelGameEntryBase::ResourceLoader = mScene->Add<Qel::QelResourceLoaderComponent>();
    phone = std::make_unique<Qel::Phone>();
    Qel::PhoneGallery::SetHome(Engine::Folders::Persistent());
    Lumara::GameEntry::Analytics = Qel::QelAnalyticsBase::Create();
    Qel::QelUIExtensionBase::SetRows([this](int id) {
        forms.push_back(Lumara::UIFormId(id));
        return nullptr;
    });
}

void PlayedGame::TearDownScene()
{
    if (auto* forms = Kit::Modules::Find<Kit::Forms>()) // first, as in the game: what closes may still pay the player
        forms->Shutdown();
    Lumara::UIExtension::Init();
    Lumara::GameEntry::Analytics.reset();
    phone.reset();
    mScene->Destroy();
    Engine::Scene::Purge();
    Engine::Timer::CancelAll();
}

void PlayedGame::PassHours(double hours)
{
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + std::int64_t(hours * 3'600'000));
}

Qel::QelConfigComponent& PlayedGame::Config()
{
    return *QelGameEntryBase::QelConfig;
}
