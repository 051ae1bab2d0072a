#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Timer.h"

namespace Lumara {

// Looks at the board once a second, and when the time is up: is it cleared, is there still room, does the player need a
// hint? Whatever was begun on the board comes to its end first, but holds nobody for long.
class BoardWatch : public Engine::Component
{
public:
    void Start(); // anew, once a board stands
    void Stop();
    void Touch() { mIdleTime = 0; } // the player did something

    // For developers who want to see the end of a level: it is won by itself.
    void StartFastWin();

    void OnFrame() override;

private:
    bool IsAtRest() const;
    bool IsWaitOver() const;
    static bool IsClearedByItself();
    void Check();
    bool CheckGameSuccess(); // true when a cleared board had consequences
    void ShowOperationPrompts();

    static constexpr int TimeToHint = 6; // seconds of doubt
    int mIdleTime = 0;
    bool mIsWatching = false;
    float mTimeToCheck = 0;
    float mOverdue = 0; // seconds since the time was up
    Engine::Timer mFastWin;
};

}
