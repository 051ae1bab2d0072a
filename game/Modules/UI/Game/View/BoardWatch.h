#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Timer.h"

namespace Lumara {

// Looks at the board once a second: is there still room, is it cleared, does the player need a hint?
class BoardWatch : public Engine::Component
{
public:
    void Start(); // anew, once a board stands
    void Stop();
    void Touch() { mIdleTime = 0; } // the player did something

    // For developers who want to see the end of a level: it is won by itself.
    void StartFastWin();

private:
    void Check();
    bool CheckGameSuccess(); // true when a cleared board had consequences
    void ShowOperationPrompts();

    static constexpr int TimeToHint = 6; // seconds of doubt
    int mIdleTime = 0;
    Engine::Timer mCheck, mFastWin;
};

}
