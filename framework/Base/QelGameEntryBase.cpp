#include "framework/Base/QelGameEntryBase.h"

#include "engine/time/Timer.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

void QelGameEntryBase::Init()
{
    Base = DataNode = Debugger = Entity = Fsm = Network = ObjectPool = Scene = Config = nullptr;
    DataTable = nullptr;
    Download = nullptr;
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
    Kit::Modules::Shutdown(shutdownType);
}

void QelGameEntryBase::OnDestroyed()
{
    IsDestroy = true;
    Kit::Modules::Shutdown(Kit::Modules::LastShutdown());
    QelDebug::LogWarning0("GameEntry OnDestroy");
    Engine::Timer::CancelAll();
}

}
