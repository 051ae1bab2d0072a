/*
 * Builds and clears away what services need to run in a test: tables, the service ground, a phone
 * and a place for photographs. Setting up and restarting share SetUpScene, and ending shares
 * TearDownScene, so a restarted game stands on new components while the stored settings remain
 * with the base class.
 */
#include "tests/game/PlayedGame.h"

#include "engine/base/Files.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/time/Timer.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Phone/PhoneGallery.h"
#include "framework/UI/QelUIExtensionBase.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Extension/UIExtension.h"
#include "kit/Forms.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/ServiceGround.h"

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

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
    QelGameEntryBase::DataTable = &Tables();
    mScene = LayServiceGround();
    phone = std::make_unique<Qel::Phone>();
    Qel::PhoneGallery::SetHome(Engine::Folders::Persistent());
    // Answering null keeps the form from opening; its id is noted all the same. The list is not
    // emptied by a restart, so a test can count over several runs.
    Qel::QelUIExtensionBase::SetRows([this](int id) {
        forms.push_back(Lumara::UIFormId(id));
        return nullptr;
    });
}

Kit::Tables& PlayedGame::Tables() const
{
    return GameTables::OfTests();
}

void PlayedGame::TearDownScene()
{
    // The local name hides the member that notes the forms.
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
    // Parts of an hour count too: 0.5 moves the clock by 1,800,000 ms.
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + std::int64_t(hours * double(QelTimeUtils::HourMillis)));
}

Qel::QelConfigComponent& PlayedGame::Config()
{
    return *QelGameEntryBase::QelConfig;
}
