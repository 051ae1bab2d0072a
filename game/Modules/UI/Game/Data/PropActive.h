#pragma once

#include "engine/base/Geometry.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"

namespace Lumara {

// The effect of a prop begins or ends on the level's screen.
struct PropActive
{
    PropEnumType mPropType = PropEnumType::None;
    Engine::Vec2 mPos; // where it was tapped, in the world
    bool misActive = false;
};

}
