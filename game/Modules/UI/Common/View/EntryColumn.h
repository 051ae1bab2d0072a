#pragma once

#include "engine/scene/Component.h"

namespace Lumara {

// A side of the home page. It has room for eight entries at once: the first in its layout that have something to show.
// So they stand there in the order of what matters most, and the last ones wait until a place is free.
class EntryColumn : public Engine::Component
{
public:
    static constexpr int Places = 8;

    void Arrange(); // one of them has come or gone

    static void Describe(auto& d) { d.template Base<Component>(); }
};

}
