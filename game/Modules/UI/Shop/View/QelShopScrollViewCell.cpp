/*
 * Fills the shop's scroll view with boxes of goods and makes a cell only when its place comes near
 * the visible part. The first RefreshScrollData furnishes empty places with the size of their
 * patterns; each call then orders the boxes and refreshes them. Refresh switches places and boxes
 * by what is on offer, renews the cells in use and ends in ShowWhatIsInView, which also runs on
 * scrolling and wakes cells or puts them to sleep. All of this works on mBoxes.
 */
#include "game/Modules/UI/Shop/View/QelShopScrollViewCell.h"

#include "engine/input/ScrollView.h"
#include "framework/Definition/QelConstant.h"
#include "game/Base/GameEntry.h"
#include "game/Base/UGuiForm.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Data/ShopCellType.h"
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBaseCell.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelShopScrollViewCell> sRegistered("QelShopScrollViewCell");

void QelShopScrollViewCell::OnCreated()
{
    mScrollRect = GetNode()->Get<Engine::ScrollView>();
    mScrollRect->onChange.Add(this, [this](Engine::Vec2) { ShowWhatIsInView(); });
    mTemp = Child("Viewport/Temp");
    mRestore = Child("Viewport/Content/Restore");
    OnClick("Viewport/Content/Restore/mBtn_Restore", &QelShopScrollViewCell::OnClick_RestaurarCompra);
    // The order has to match the numbers of ShopCellType, because Furnish and PlaceFreeBox use
    // them as an index. Slot 0 has no node, and Furnish puts nothing into it.
    for (const char* box : {"", "FreeBox", "GiftBox", "CoinBox", "DiamondBox", "PropBox"})
        mBoxes.push_back({*box ? Child(std::string("Viewport/Content/") + box) : nullptr, {}});
    Listen(ShelvesChanged, &QelShopScrollViewCell::Refresh);
    Listen(ItemChanged, &QelShopScrollViewCell::Refresh);
}

void QelShopScrollViewCell::RefreshScrollData(UGuiForm* form)
{
    // The exchange gives back the former form, so the places are built when there was none yet,
    // and a later visit to the tab doesn't build them twice.
    if (!std::exchange(mForm, form))
        Furnish();
    PlaceFreeBox();
    ShowRestaurarCompra();
    mScrollRect->SetVerticalPosition(1);
    Refresh();
    QelDiscountService::Instance().ShelvesSeen();
}

// A place for each item, of the size that its cell will have.
void QelShopScrollViewCell::Furnish()
{
    constexpr int ShopPage = 1; // the column Platform
    std::vector<QelShopData*> items;
    for (const auto& item : QelShopService::Instance().mQelShopDataList) {
        if (item->Info().Platform == ShopPage)
            items.push_back(item.get());
    }
    // Items with the same Sort stay in the order of the service's list.
    std::ranges::stable_sort(items, {}, [](const QelShopData* item) { return item->Info().Sort; });
    for (QelShopData* item : items) {
        const QelShopInfo& row = item->Info();
        const bool isPack = ShopCellType(row.CellType) == ShopCellType::Beginner;
        // Packs for beginners go into the box for gifts. A negative CellType turns into a huge
        // number here and fails the range check below.
        const auto box = std::size_t(isPack ? int(ShopCellType::Gift) : row.CellType);
        const Engine::Node* pattern = row.CellStyle.empty() ? nullptr : mTemp->Find(row.CellStyle);
        // Rows without a usable pattern or box are left out. Show relies on this when it looks up
        // the pattern again without a check.
        if (!pattern || box == 0 || box >= mBoxes.size())
            continue;
        Engine::Node* node = Engine::Node::Create("Place" + std::to_string(row.Id()), mBoxes[box].node);
        // The size is needed before there is a cell, as ShowWhatIsInView decides by the place's
        // rectangle whether to make one.
        node->SetSizeDelta(pattern->SizeDelta());
        mBoxes[box].places.push_back({item, node});
    }
}

// The day's presents come first, and once all are taken, last.
void QelShopScrollViewCell::PlaceFreeBox()
{
    const Box& box = mBoxes[std::size_t(ShopCellType::Free)];
    if (std::ranges::any_of(box.places, [](const Place& place) { return place.item->TodayIsBuy(); }))
        box.node->SetAsFirstSibling();
    else
        box.node->SetAsLastSibling();
}

// --- What was bought before, on the last phone, say

void QelShopScrollViewCell::ShowRestaurarCompra()
{
    mRestore->SetActive(GameEntry::Platform->CustomMethodByString(Qel::QelConstant::ActionName::RestorePurchases, "") ==
                        "1");
    // This has to follow PlaceFreeBox, which may just have moved the free box to the end.
    mRestore->SetAsLastSibling();
}

void QelShopScrollViewCell::OnClick_RestaurarCompra()
{
    SoundExtension::PlayClick();
    // While a payment is under way the player gets a tip, and no restore is started.
    if (GameEntry::Platform->IsPaying())
        return UIExtension::ShowTip("PopView.StorePending.Tips");
    GameEntry::Platform->RestorePurchases(
        {this, [](const Qel::QelPayList&) { UIExtension::ShowTip("Shop.RestorePhurchase.Success"); }});
}

// --- As it is now

void QelShopScrollViewCell::Refresh()
{
    // All places are switched first, so that the cells are renewed and the view is checked against
    // the new state of the shelves.
    for (Box& box : mBoxes)
        Refresh(box);
    for (Box& box : mBoxes) {
        for (Place& place : box.places) {
            if (place.cell && place.cell->GetNode()->IsActive())
                Show(place);
        }
    }
    ShowWhatIsInView();
}

// A box without goods has no heading either.
void QelShopScrollViewCell::Refresh(Box& box)
{
    bool isAny = false;
    for (Place& place : box.places) {
        const bool isOffered = QelShopService::OnShelf(*place.item).IsOpen();
        place.node->SetActive(isOffered);
        isAny = isAny || isOffered;
    }
    // The box in slot 0 has no node to switch.
    if (box.node)
        box.node->SetActive(isAny);
}

void QelShopScrollViewCell::ShowWhatIsInView()
{
    constexpr float Margin = 150; // so that nobody sees them come
    Engine::Rect view = mScrollRect->Viewport()->WorldRect();
    // The view grows at both ends: one at y 200 with height 1000 becomes y 50 with height 1300.
    view.y -= Margin;
    view.height += 2 * Margin;
    for (Box& box : mBoxes) {
        for (Place& place : box.places) {
            // A place that is switched off, or lies in a box that is, doesn't count as seen, so
            // its cell is put to sleep as if it had been scrolled away.
            const bool isSeen = place.node->IsActiveInTree() && Intersection(view, place.node->WorldRect()).height > 0;
            const bool isShown = place.cell && place.cell->GetNode()->IsActive();
            if (isSeen && !isShown)
                Show(place);
            else if (!isSeen && isShown)
                place.cell->GetNode()->SetActive(false);
        }
    }
}

void QelShopScrollViewCell::Show(Place& place)
{
    // The cell is cloned and given its item once; after that it is kept, and showing it again
    // costs no new clone.
    if (!place.cell) {
        Engine::Node* cell = mTemp->Find(place.item->Info().CellStyle)->Clone(place.node);
        cell->Stretch();
        place.cell = cell->Get<QelShopBaseCell>();
        place.cell->InitData(place.item, mForm);
    } else {
        place.cell->ShopCellIsShow();
    }
}

}
