/*
 * Builds a scene with the configuration and platform components on top of a fresh game and points
 * QelGameEntryBase at them, taking the scene down before the game below it ends or restarts.
 */
#include "tests/framework/Platform/PlatformGame.h"

#include "engine/scene/Scene.h"
#include "engine/time/Timer.h"
#include "kit/Sounds.h"

using Qel::QelGameEntryBase;

void PlatformGame::SetUp()
{
    FreshGame::SetUp();
    SetUpScene();
}

void PlatformGame::TearDown()
{
    TearDownScene();
    FreshGame::TearDown();
}

void PlatformGame::Restart()
{
    TearDownScene();
    FreshGame::Restart();
    SetUpScene();
}

void PlatformGame::SetUpScene()
{
    QelGameEntryBase::Sound = Kit::Modules::Add<Kit::Sounds>();
    mScene = Engine::Node::Create("Platform");
    QelGameEntryBase::QelConfig = mScene->Add<Qel::QelConfigComponent>();
    QelGameEntryBase::Platform = mScene->Add<Qel::PlatformComponentBase>();
}

void PlatformGame::TearDownScene()
{
    mScene->Destroy();
    Engine::Scene::Purge();
    // Timers left by the old scene must not fire in the next one.
    Engine::Timer::CancelAll();
}
