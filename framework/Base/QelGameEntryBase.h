#pragma once

#include "engine/scene/Component.h"
#include "kit/Module.h"

namespace Kit {

class Base;
class Debugger;
class Downloads;
class Entities;
class Events;
class Forms;
enum class Language;
class Localization;
class Procedures;
class Resources;
class Sounds;
class Tables;
class WebRequests;

}

namespace Qel {

class HotfixRuntimeComponentBase;
class PlatformComponentBase;
class QelConfigComponent;
class QelResourceLoaderComponent;
class QelSettingHelper;

// The base of the game's entry object, and the one place through which everybody reaches the parts that the game stands
// on. The entry object fills the handles when it starts; before that, and after a part is gone, they read as none.
//
//     QelGameEntryBase::Setting->Save();
class QelGameEntryBase : public Engine::Component
{
public:
    template <class T>
    using Handle = Engine::Ref<T>;

    inline static bool IsDestroy = false;

    inline static Handle<Kit::Base> Base;
    inline static Handle<Kit::Module> DataNode;
    inline static Handle<Kit::Tables> DataTable;
    inline static Handle<Kit::Debugger> Debugger;
    inline static Handle<Kit::Downloads> Download;
    inline static Handle<Kit::Entities> Entity;
    inline static Handle<Kit::Events> Event;
    inline static Handle<Kit::Module> Fsm;
    inline static Handle<Kit::Localization> Localization;
    inline static Handle<Kit::Module> Network;
    inline static Handle<Kit::Module> ObjectPool;
    inline static Handle<Kit::Procedures> Procedure;
    inline static Handle<Kit::Resources> Resource;
    inline static Handle<Kit::Module> Scene;
    inline static Handle<QelSettingHelper> Setting;
    inline static Handle<Kit::Sounds> Sound;
    inline static Handle<Kit::Forms> UI;
    inline static Handle<Kit::WebRequests> WebRequest;
    inline static Handle<Kit::Module> Config;

    inline static Handle<PlatformComponentBase> Platform;
    inline static Handle<QelConfigComponent> QelConfig;
    // One view serves all: these stand for the nodes that the scene names so.
    inline static Handle<Engine::Node> UICamera;
    inline static Handle<Engine::Node> MainCamera;
    inline static Handle<Engine::Node> CanvasScaler;
    inline static Handle<HotfixRuntimeComponentBase> HotfixRuntime;
    inline static Handle<QelResourceLoaderComponent> ResourceLoader;

    // Empties the handles from Base to Platform.
    static void Init();
    // Ends the game, or lets it begin anew.
    static void Shutdown(Kit::ShutdownType shutdownType);
    // Reads the texts of another language; every open form shows them as soon as they are there.
    static void SetLanguage(Kit::Language language);

    void OnEnabled() override; // from here on layouts get their atlases
    void OnDisabled() override;
    void OnDestroyed() override;
};

}
