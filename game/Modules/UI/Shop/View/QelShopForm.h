#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Shop/Data/ShopMenubar.h"

namespace Lumara {

// The shop's screen, with the shelves on one tab and the wheel on the other.
class QelShopForm : public UGuiForm
{
public:
    ShopMenubar mShopMenubar = ShopMenubar::Shop;
};

}
