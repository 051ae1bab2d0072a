/*
 * Looks after the handles that the whole game shares, and after what must be set up and taken down
 * with the entry object. OnEnabled installs the atlas loader and a timer that fires every second;
 * OnDisabled removes the loader, while the timer runs until OnDestroyed cancels all of them.
 */
#include "framework/Base/QelGameEntryBase.h"

#include "engine/scene/Scene.h"
#include "engine/time/Timer.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/SharedAssets.h"
#include "framework/Util/UI/UIUtils.h"
#include "kit/Localization.h"

namespace Qel {

void QelGameEntryBase::Init()
{
    Base = nullptr;
    DataNode = Fsm = Network = ObjectPool = Scene = Config = nullptr;
    Debugger = nullptr;
    DataTable = nullptr;
    Download = nullptr;
    Entity = nullptr;
    Event = nullptr;
    Localization = nullptr;
    Procedure = nullptr;
    Resource = nullptr;
    Setting = nullptr;
    Sound = nullptr;
    UI = nullptr;
    WebRequest = nullptr;
    Platform = nullptr;
}

void QelGameEntryBase::Shutdown(Kit::ShutdownType shutdownType)
{
    // With None the cache and the scene stay as they are, but the modules are shut down all the
    // same.
    if (shutdownType != Kit::ShutdownType::None) {
        UIUtils::CleanCache();
        Engine::Scene::Quit(); // while everybody can still store what is to be kept
    }
    Kit::Modules::Shutdown(shutdownType);
}

void QelGameEntryBase::SetLanguage(Kit::Language language)
{
    // Both handles must be filled by now; neither is checked.
    Localization->SetLanguage(language);
    QelConfig->LoadDictionary("Default");
}

void QelGameEntryBase::OnEnabled()
{
    IsDestroy = false; // the game may have begun anew
    Engine::Atlases::SetLoader(&UIUtils::ReplaceAtlas2);
    Engine::Timer::Every(1, {this, &SharedAssets::GiveUpAtlas});
}

void QelGameEntryBase::OnDisabled()
{
    Engine::Atlases::SetLoader({});
}

void QelGameEntryBase::OnDestroyed()
{
    IsDestroy = true;
    // Repeats the kind of the last shutdown, as nobody passes one here.
    Kit::Modules::Shutdown(Kit::Modules::LastShutdown());
    // The loader may be gone before the entry object.
    if (ResourceLoader)
        ResourceLoader->UnspawnAllCacheData();
    QelDebug::LogW0("GameEntry OnDestroy");
    Engine::Timer::CancelAll();
}

}
