#pragma once

namespace Lumara {

// What an item is paid with: the column CostType of its row.
enum class ShopCostType : int
{
    Money = 1,
    Free = 2,
    Gold = 3,
    Video = 4,
    GoldOrVideo = 5, // as the button says
    Diamonds = 6,
};

}
