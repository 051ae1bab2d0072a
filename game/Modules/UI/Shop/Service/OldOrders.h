#pragma once

#include "game/Extension/UIFormId.h"

#include <string>
#include <vector>

namespace Lumara {

class QelShopData;
class ShopItems;

// Older versions of the game had no order book: in several places they noted what a price stood for last. Some of those
// payments may still be on their way, so the notes are taken from there once, and go into the book.
class OldOrders
{
public:
    struct Note
    {
        int payId = 0;
        QelShopData* item = nullptr;
        UIFormId source{};
        std::string promise; // of whoever sells in that form; empty where he promised nothing
    };

    static std::vector<Note> Take(const ShopItems& items);
};

}
