#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/DataBase/Stored.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Data/ShopCellType.h"

namespace Lumara {

// What the player gets for an item of the shop that only names a price: the offer or the step that he chose. It is
// noted before he pays, and found again when the store answers, be it in another run of the game. Several services may
// sell things at the price of the same item: it is what it was noted as last.
//
//     SoldAs<QelPushGiftDataItem> mSoldAs{"PushGiftSoldAs"};
//
//     mSoldAs.Note(*item, offer);                                          // then ToPay
//     bool Sells(int shopId) const override { return mSoldAs.Find(shopId); }
//     void OnSold(QelShopData& item) override { Give(mSoldAs.Take(item)); }
template <class T>
class SoldAs
{
public:
    explicit SoldAs(const std::string& key) : mKey(key), mByItem(key) {}

    // While the store is at work it takes no other order, and its answer belongs to what was noted before.
    void Note(const QelShopData& item, const T& what)
    {
        if (item.CostType() == ShopCostType::Money && GameEntry::Platform->IsPaying())
            return;
        const Qel::QelSettingHelper::Step step(*GameEntry::Setting);
        GameEntry::Setting->SetString(OwnerKey(item.InfoId()), mKey);
        mByItem.Change([&](auto& byItem) { byItem[item.InfoId()] = what; });
    }
    const T* Find(int shopId) const
    {
        return GameEntry::Setting->GetString(OwnerKey(shopId), mKey) == mKey ? mByItem->Find(shopId) : nullptr;
    }

    // An item that also lies in the shop is only itself afterwards. Any other stays what it was, as a store that was
    // asked twice may answer twice.
    T Take(const QelShopData& item)
    {
        const T what = mByItem->At(item.InfoId());
        if (ShopCellType(item.Info().CellType) != ShopCellType::none)
            mByItem.Change([&](auto& byItem) { byItem.Remove(item.InfoId()); });
        return what;
    }

private:
    static std::string OwnerKey(int shopId) { return "SoldAsOwner" + std::to_string(shopId); }

    std::string mKey;
    Qel::Stored<Engine::OrderedMap<int, T>> mByItem;
};

}
