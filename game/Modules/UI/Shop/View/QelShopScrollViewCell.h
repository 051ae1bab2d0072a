#pragma once

#include "game/Modules/UI/Shop/View/ShopTab.h"

#include <vector>

namespace Engine {
class ScrollView;
}

namespace Lumara {

class QelShopBaseCell;
class QelShopData;

// The shelves of the shop: packs, what is free, gold, diamonds and helpers, each in a box of its own. An item gets its
// cell when its place comes into view for the first time, after one of the patterns in the layout; the column CellStyle
// names it. Out of view cells sleep.
class QelShopScrollViewCell : public ShopTab
{
public:
    void RefreshScrollData(UGuiForm* form) override;

    void OnCreated() override;

private:
    struct Place
    {
        QelShopData* item = nullptr;
        Engine::Node* node = nullptr;
        QelShopBaseCell* cell = nullptr; // none before it was seen
    };
    struct Box
    {
        Engine::Node* node = nullptr;
        std::vector<Place> places;
    };

    void Furnish();
    void Refresh();
    static void Refresh(Box& box);
    void PlaceFreeBox();
    void ShowRestaurarCompra();
    void OnClick_RestaurarCompra();
    void ShowWhatIsInView();
    void Show(Place& place);

    Engine::ScrollView* mScrollRect = nullptr;
    std::vector<Box> mBoxes; // by ShopCellType; packs for beginners lie with the others
    Engine::Node* mTemp = nullptr;
    Engine::Node* mRestore = nullptr; // below all boxes
    UGuiForm* mForm = nullptr;
};

}
