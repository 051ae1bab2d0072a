/*
 * Runs the whole game without a window in a temporary folder that holds links to the resources and
 * the player's files. SetUp builds the links before Start creates the game, and TearDown ends it
 * before the folder goes. End and Start keep the player's folder, so the same player returns; Kill
 * also undoes what was written while the game shut down.
 */
#include "tests/host/WholeGame.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/input/Button.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Definition/QelSceneText.h"
#include "framework/Phone/Phone.h"
#include "framework/Util/QelAssetUtility.h"
#include "game/Base/QelConfirmForm.h"
#include "game/Procedure/ProcedureMain.h"
#include "kit/Frame.h"

#include <thread>

using Engine::Scene;
using Qel::QelAssetUtility;

void WholeGame::SetUp()
{
    Engine::Clock::Simulate(true);
    const auto* test = testing::UnitTest::GetInstance()->current_test_info();
    // The process number keeps tests of the same name apart when they run side by side.
    mFolder = std::filesystem::temp_directory_path() / (std::string(test->name()) + std::to_string(getpid()));
    for (const char* root : {"", "build/content"})
        Link(std::filesystem::path(PROJECT_FOLDER) / root / "Assets/GameMain/CResources");
    Engine::AssetRoots::Add(mFolder / "content");
    Start();
}

void WholeGame::Link(const std::filesystem::path& resources) const
{
    if (!std::filesystem::exists(resources))
        return;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(resources)) {
        // Directories are made for real and only files are links, so a test can replace one file
        // without touching the project. A path may occur in only one of the two roots, as creating
        // a link twice throws.
        const std::filesystem::path link = File(std::filesystem::relative(entry, resources));
        if (entry.is_directory())
            std::filesystem::create_directories(link);
        else
            std::filesystem::create_symlink(entry, link);
    }
}

void WholeGame::Start()
{
    Host::Options options;
    options.isHeadless = true;
    options.data = PlayersFolder();
    game = std::make_unique<Host::Game>(options);
    QelAssetUtility::SetRoot(mFolder.filename().string());
}

void WholeGame::End()
{
    game.reset();
    Engine::Workers::Finish(); // nobody writes into the player's folder any more
}

void WholeGame::Kill()
{
    const std::filesystem::path left = mFolder / "left";
    Engine::Workers::Finish(); // which may be removing older files
    // Copied while the game still lives; after End this copy replaces the folder, and with it
    // anything saved on the way out.
    std::filesystem::copy(PlayersFolder(), left, std::filesystem::copy_options::recursive);
    End();
    std::filesystem::remove_all(PlayersFolder());
    std::filesystem::rename(left, PlayersFolder());
}

void WholeGame::TearDown()
{
    End();
    QelAssetUtility::SetRoot("CResources");
    std::filesystem::remove_all(mFolder);
}

std::filesystem::path WholeGame::File(const std::string& path) const
{
    // The folder's name appears twice: /tmp/Foo12 gives /tmp/Foo12/content/Assets/GameMain/Foo12,
    // matching the root set in Start.
    return mFolder / "content/Assets/GameMain" / mFolder.filename() / path;
}

Qel::Phone& WholeGame::Phone() const
{
    const std::string& name = Qel::QelSceneText("Config.CustomDic.CustomJniClassName");
    return dynamic_cast<Qel::Phone&>(*Engine::PhoneClass::Find(name));
}

bool WholeGame::RunUntil(const std::function<bool()>& isSo)
{
    // 3600 frames of a sixtieth are the minute. A condition that already holds runs no frame.
    for (int frame = 0; frame < 60 * 60; ++frame) {
        if (isSo())
            return true;
        Kit::Frame::Run(1 / 60.0f);
        std::this_thread::sleep_for(serverTime);
    }
    return false;
}

bool WholeGame::ReachesMain()
{
    return RunUntil([] {
        const auto& procedures = Qel::QelGameEntryBase::Procedure;
        return procedures && procedures->IsIn<Lumara::ProcedureMain>();
    });
}

Engine::Node* WholeGame::Dialog()
{
    const auto* form = Scene::Find<Lumara::QelConfirmForm>();
    return form ? form->GetNode() : nullptr;
}

// Needs an open dialog, as Dialog() returns null without one.
void WholeGame::Press(const char* button)
{
    Dialog()->Find(std::string("CommonDialog/Content/Buttons/") + button)->Get<Engine::Button>()->Click();
}
