#pragma once

namespace Lumara {

class QelShopData;

// What a pack saves.
class ShopWorth
{
public:
    // How much more it brings than the same money would in the smallest packs, in per cent; 0 for what costs no money
    // or saves nothing.
    static int BonusOf(const QelShopData& item);
};

}
