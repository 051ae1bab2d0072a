#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// The base of what runs scripts that come after the game, for games that have some.
class HotfixRuntimeComponentBase : public Engine::Component
{
protected:
    bool m_HotfixRuntimeMode = false; // whether they are run at all
};

}
