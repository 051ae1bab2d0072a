#pragma once

#include "engine/base/Delegate.h"

#include <cstdint>

namespace Engine {

// A handle to a delayed or repeated call. Losing it changes nothing; the owner of the action ends it.
class Timer
{
public:
    // Runs the action once after so many seconds of game time; after 0 s in the timer step of this frame, in the order
    // of the calls. It counts also while its owner's node is hidden.
    static Timer After(float seconds, Action action);
    static Timer AfterReal(float seconds, Action action);
    // Runs the action again and again, at most once a frame and without catching up.
    static Timer Every(float seconds, Action action);

    bool IsRunning() const;
    void Cancel();
    static void CancelAll();

    // The main loop's part.
    static void Update();

private:
    static Timer Start(float seconds, bool repeats, bool isReal, Action action);

    std::uint64_t mNumber = 0;
};

}
