#include "bench/Services.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/scene/Node.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Phone/Phone.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/UI/QelUIExtensionBase.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "kit/Base.h"
#include "kit/Events.h"
#include "kit/Localization.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"

#include <utility>

using namespace Engine;
using namespace Lumara;
using Qel::QelGameEntryBase;

namespace Bench {

void SetUpServices()
{
    static bool isSetUp = false;
    if (std::exchange(isSetUp, true))
        return;
    AssetRoots::Add(PROJECT_FOLDER);
    Folders::SetPersistent(std::filesystem::temp_directory_path() / "LumaraBench");
    QelGameEntryBase::Base = Kit::Modules::Add<Kit::Base>("Lumara", "1.0.0");
    QelGameEntryBase::Event = Kit::Modules::Add<Kit::Events>();
    QelGameEntryBase::Setting = Kit::Modules::Add<Qel::QelSettingHelper>();
    QelGameEntryBase::Localization = Kit::Modules::Add<Kit::Localization>();
    QelGameEntryBase::Resource = Kit::Modules::Add<Kit::Resources>();
    QelGameEntryBase::Sound = Kit::Modules::Add<Kit::Sounds>();
    for (const char* group : {"Music", "Sound"}) {
        QelGameEntryBase::Sound->AddGroup(group);
        SoundExtension::Mute(group, true); // minutes pass within a second, and all of them would sound at once
    }
    Node* scene = Node::Create("Start");
    QelGameEntryBase::QelConfig = scene->Add<Qel::QelConfigComponent>();
    QelGameEntryBase::ResourceLoader = scene->Add<Qel::QelResourceLoaderComponent>();
    GameEntry::Platform = scene->Add<PlatformComponent>();
    QelGameEntryBase::Platform = GameEntry::Platform.Get();
    GameEntry::Analytics = Qel::QelAnalyticsBase::Create();
    static Qel::Phone phone;
    Qel::QelUIExtensionBase::SetRows([](int) { return nullptr; });

    auto* tables = Kit::Modules::Add<Kit::Tables>();
    QelGameEntryBase::DataTable = tables;
    for (const std::string& name : QelDataTableNameList::DataTableNames)
        tables->Read(tables->Create("Lumara.Qel" + name), "Assets/GameMain/CResources/DataTables/Txt/" + name + ".txt");
    tables->Update(0, 0);
    Workers::Finish();
    Workers::Update();
}

}
