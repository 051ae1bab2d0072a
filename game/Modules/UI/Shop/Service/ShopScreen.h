#pragma once

namespace Lumara {

// What the shop's rules ask of the form that shows the shop.
class ShopScreen
{
public:
    virtual ~ShopScreen() = default;

    virtual bool IsShelfShown() const = 0; // the player sees what is sold for gold and diamonds, not the wheel
};

}
