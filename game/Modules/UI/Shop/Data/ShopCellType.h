#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// The box of the shop page that an item lies in.
enum class ShopCellType : int
{
    none = 0,
    Free = 1,
    Gift = 2,
    Coin = 3,
    Diamond = 4,
    Prop = 5,
    Beginner = 6,
};
ENUM_NAMES(ShopCellType, none, Free, Gift, Coin, Diamond, Prop, Beginner)

}
