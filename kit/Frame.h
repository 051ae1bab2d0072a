#pragma once

#include <functional>

namespace Kit {

// One turn of the game. The same steps run in the program, in its tests and in its benchmarks.
class Frame
{
public:
    // `draw` is left out where nobody looks.
    static void Run(float seconds, const std::function<void()>& draw = {});

    // Frames of a sixtieth of a second, as many as fit; for tests.
    static void RunFor(float seconds);
};

}
