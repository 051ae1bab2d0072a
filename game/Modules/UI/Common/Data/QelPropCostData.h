#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// What the player has spent, in all and since the day last changed, and on how many days the game was started.
struct QelPropCostData
{
    float Cumulative_Gold_Cost = 0;
    float Day_Gold_Cost = 0;
    int Cumulative_Diamond_Cost = 0;
    int Day_Diamond_Cost = 0;
    int User_AddLoginDay = 1;
    std::int64_t CurrTime = 0; // when the day last changed; it does 24 hours later at the earliest

    MEMBERS(QelPropCostData, Cumulative_Gold_Cost, Day_Gold_Cost, Cumulative_Diamond_Cost, Day_Diamond_Cost,
            User_AddLoginDay, CurrTime)
};

}
