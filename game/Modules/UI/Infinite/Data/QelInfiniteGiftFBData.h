#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// Another item for a step of the chain, for players of whom the condition holds.
struct QelInfiniteGiftFBData
{
    int Id = 0; // the step
    int ShopId = 0;
    std::string Condition;

    MEMBERS(QelInfiniteGiftFBData, Id, ShopId, Condition)
};

}
