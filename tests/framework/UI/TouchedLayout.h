#pragma once

#include "engine/layout/Template.h"
#include "tests/engine/input/Touch.h"

// A layout written in place, and a finger on it.
class TouchedLayout : public Engine::TouchTest
{
protected:
    Engine::Node* Show(const std::string& layout)
    {
        Engine::Templates::Define("Touched", layout);
        return Engine::Templates::Instantiate("Touched", mCanvas);
    }

    // Without letting go. The first steps only begin the drag.
    void Drag(float way, float from = 0)
    {
        Press({from, 0});
        Move({from + std::copysign(30.0f, way), 0});
        for (int i = 1; i <= 4; ++i)
            Move({from + std::copysign(30.0f, way) + way * float(i) / 4, 0});
    }
    void Swipe(float way, float from = 0)
    {
        Drag(way, from);
        Release({from + std::copysign(30.0f, way) + way, 0});
    }
};
