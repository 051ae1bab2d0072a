#pragma once

#include "game/Base/GameEntry.h"

namespace Lumara {

// Joins the game to all that it stands on, and then starts it. Nobody else needs to know that it is there.
class GameStart : public GameEntry
{
public:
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
