#pragma once

#include "engine/time/Task.h"

namespace Qel {

// What a routine waits for in a loop. No wait costs memory, however many there are.
//
//     co_await QelShareWait::ForSeconds(0.5f);
class QelShareWait
{
public:
    static Engine::WaitInList ForSeconds(float seconds) { return Engine::Seconds(seconds); } // of game time
    static Engine::WaitInList ForRealtime(float seconds) { return Engine::RealSeconds(seconds); }
    static Engine::WaitInList EndOfFrame() { return Engine::EndOfFrame(); }
    static Engine::WaitInList FixedUpdate() { return Engine::NextFrame(); } // the game moves one step a frame
};

}
