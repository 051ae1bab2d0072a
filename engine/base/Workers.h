#pragma once

#include "engine/base/Delegate.h"

#include <functional>

namespace Engine {

// Threads for slow work: decoding, reading, encrypting. What follows comes back to the main thread.
class Workers
{
public:
    // Runs `job` on a worker, then `then` on the main thread, if its owner is still alive. A job that throws is logged,
    // and `then` runs all the same.
    static void Run(std::function<void()> job, Action then);

    // Hands back what is finished, in the order in which it was begun; the main loop calls it once a frame.
    static void Update();
    // Waits until nothing is left to do. Frames on a simulated clock do so, to be the same each time.
    static void Finish();
};

}
