#include "bench/Services.h"

#include "engine/base/Files.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Phone/Phone.h"
#include "framework/UI/QelUIExtensionBase.h"
#include "game/Extension/SoundExtension.h"
#include "kit/Base.h"
#include "kit/Events.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/ServiceGround.h"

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
    LayServiceGround();
    for (const char* group : {"Music", "Sound"}) {
        QelGameEntryBase::Sound->AddGroup(group);
        SoundExtension::Mute(group, true); // minutes pass within a second, and all of them would sound at once
    }
    static Qel::Phone phone;
    Qel::QelUIExtensionBase::SetRows([](int) { return nullptr; });

    auto* tables = Kit::Modules::Add<Kit::Tables>();
    QelGameEntryBase::DataTable = tables;
    GameTables::Read(*tables);
}

}
