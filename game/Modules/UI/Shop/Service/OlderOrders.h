#pragma once

#include "game/Modules/UI/Shop/Data/ShopOrder.h"

namespace Lumara {

// Orders that wait to be paid, also those that an older game has written down in other words.
class OlderOrders
{
public:
    static ShopOrder Read(const std::string& note);
};

}
