#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Shop/Data/QelDiscountData.h"

namespace Lumara {

class QelDiscountInfo;
class QelShopData;

// The rows of DiscountInfo that code knows by name.
enum class DiscountIdType : int
{
    Discount_None = 0,
    App_ShopDiscount = 1,
    App_ThemeDiscountB = 2,
    App_ThemeDiscountA = 3,
};
ENUM_NAMES(DiscountIdType, Discount_None, App_ShopDiscount, App_ThemeDiscountB, App_ThemeDiscountA)

// Nothing of some kind is sold as a cheaper item any more.
inline constexpr Qel::News<> DiscountGone{Shop_EventId, "AppShop_RemoveDiscount"};

// Sells one item of each kind as a cheaper one for a while: the same goods at the price of another row, which the
// column BelongTo names. Once it was bought, or its time is over, another one follows after a pause.
class QelDiscountService : public Qel::QelInstance<QelDiscountService>
{
public:
    // Once the shop knows its items.
    void Start();

    // None when the item has none; past and future ones count too.
    const QelDiscountData* GetShopToDiscountData(int shopId) const;
    const QelDiscountData* GetDiscountData(int discountInfoId) const { return mDiscountData->Find(discountInfoId); }
    static bool isActionTime(const QelDiscountData* discount); // it runs; false for none
    // Something was bought: its discount is used up.
    void AppBuyCheckDiscountData(const QelShopData* data);

    // The mark that something is cheaper now. It goes when the player has seen the shelves.
    void ShowRedPoint(DiscountIdType type, bool isShow);
    bool InitRedPoint(DiscountIdType type) const;
    void ShelvesSeen();

    Qel::Stored<Engine::OrderedMap<int, QelDiscountData>> mDiscountData{"DiscountStorageKey"}; // by row of DiscountInfo

private:
    void CheckIsUnlockAndInit();
    void CreatDiscountData(int discountInfoId);
    void UpdataTimes();
    static std::vector<QelShopData*> Candidates(const QelDiscountInfo& row);
    static std::vector<int> TargetsOf(const QelShopData& item);
    static void SetTimes(QelDiscountData& discount, bool isFirst);
    void Remove(int discountInfoId);
    void RefreshRedPoint() const;

    std::int64_t mLastLook = 0; // when the times were looked at
};

}
