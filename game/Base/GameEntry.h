#pragma once

#include "framework/Analytics/QelAnalyticsBase.h"
#include "framework/Base/QelGameEntryBase.h"

namespace Lumara {

class PlatformComponent;
class QelBuiltinDataComponent;
class QelBuiltinDataComponentGame;

// The object of the start scene that joins the game to all that it stands on, and then starts it.
class GameEntry : public Qel::QelGameEntryBase
{
public:
    inline static Handle<PlatformComponent> Platform;
    inline static Handle<QelBuiltinDataComponent> BuiltinData;
    inline static Handle<QelBuiltinDataComponentGame> BuiltinDataGame;
    inline static std::unique_ptr<Qel::QelAnalyticsBase> Analytics;

    void OnCreated() override { FindModules(); }
    void OnStarted() override;
    void OnPause(bool isPaused) override;
    void OnQuit() override;

private:
    static void FindModules();
    static void FindComponents();
    static void StartProcedures();
};

}
