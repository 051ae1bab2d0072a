/*
 * Starts a game before each test and ends it afterwards. The clock and the folder are set before
 * Start, which adds the modules and loads the settings. Restart goes through End and Start with
 * the folder left alone, so what was stored is what gets across.
 */
#include "tests/framework/FreshGame.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/layout/Template.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Base.h"
#include "kit/Events.h"

using Qel::QelGameEntryBase;

FreshGame::FreshGame()
{
    // A static is initialized once, so the assets are added for the first test and not again for
    // later ones.
    static const bool hasContent = (Engine::AssetRoots::Add(PROJECT_FOLDER), true);
    (void)hasContent;
}

void FreshGame::SetUp()
{
    Engine::Clock::Simulate(true);
    Qel::QelTimeUtils::SetNetTimeMillis(Noon);
    const auto* test = testing::UnitTest::GetInstance()->current_test_info();
    // Suite, test and process number keep tests that run at the same time out of each other's
    // folders.
    mFolder = std::filesystem::temp_directory_path() /
              (std::string(test->test_suite_name()) + "." + test->name() + std::to_string(getpid()));
    Engine::Folders::SetPersistent(mFolder);
    Start();
}

void FreshGame::TearDown()
{
    End();
    Engine::Templates::Clear(); // the next test may want the game's own screens
    Engine::Workers::Finish();  // they tidy up in there too
    std::filesystem::remove_all(mFolder);
}

void FreshGame::Restart()
{
    End();
    WhileClosed();
    Start();
}

void FreshGame::Start()
{
    QelGameEntryBase::Base = Kit::Modules::Add<Kit::Base>("Lumara", "1.0.0");
    QelGameEntryBase::Event = Kit::Modules::Add<Kit::Events>();
    QelGameEntryBase::Setting = Kit::Modules::Add<Qel::QelSettingHelper>();
    QelGameEntryBase::Setting->Load();
    // Takes the loaded settings, so it has to follow Load.
    Qel::QelTimeUtils::GoOn(*QelGameEntryBase::Setting);
}

void FreshGame::End()
{
    Kit::Modules::Shutdown(Kit::ShutdownType::Restart); // what closes may still ask the services
    Qel::QelInstances::ForgetAll();
}
