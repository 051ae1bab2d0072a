#pragma once

#include "engine/base/Delegate.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"

namespace Lumara {

// What the player can't pay, for the form that offers more gold or diamonds.
struct ShopInsufficientPropData
{
    int DemandCount = 0;
    Lumara::PropEnumType PropEnumType{};
    Engine::Delegate<void(bool)> CallBack; // true: there is enough now
};

}
