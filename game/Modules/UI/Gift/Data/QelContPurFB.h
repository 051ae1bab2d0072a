#pragma once

#include "engine/base/Type.h"

#include <string>

namespace Lumara {

// Other items for the days, for players of whom the condition holds.
struct QelContPurFB
{
    std::string ShopIds; // one for each day, with commas between
    std::string Condition;

    MEMBERS(QelContPurFB, ShopIds, Condition)
};

}
