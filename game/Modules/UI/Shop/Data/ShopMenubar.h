#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// The tabs of the shop's screen.
enum class ShopMenubar : int
{
    Shop = 0,
    Wheel = 1,
};
ENUM_NAMES(ShopMenubar, Shop, Wheel)

}
