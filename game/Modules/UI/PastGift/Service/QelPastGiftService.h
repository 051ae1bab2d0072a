#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/PastGift/Data/QelPastGiftData.h"

namespace Lumara {

class QelPastGiftInfo;

inline constexpr Qel::News<> PastSeriesChanged{PastGift_EventId, "WorldCup_RefreshData"};

// Sells series of photographs whose own offer is over. Members pay less. Each day puts another one in front; the player
// may look at all. A pack has the id of its series.
class QelPastGiftService : public Qel::QelInstance<QelPastGiftService>, public Seller
{
public:
    using Packs = std::vector<const QelPastGiftInfo*>;

    const QelPastGiftData& PastGiftData() const { return *mPastGiftData; }
    // Those that are left to buy, as in the table. A new player isn't offered what he may have, or not.
    Packs TempPastGiftInfos() const;
    static const QelPastGiftInfo* GetInfo(int id);
    static bool IsPastGift(int seriesId) { return GetInfo(seriesId); }
    static QelShopData* Item(const QelPastGiftInfo& pack); // at this player's price

    // He has it, from here or from elsewhere.
    bool IsBuy(int id) const;
    bool IsBuyBySeriesID(int seriesId) const { return IsBuy(seriesId); }
    bool IsBuyAll() const { return TempPastGiftInfos().empty(); }
    // The game was started often enough today for this offer.
    bool IsAppStartCountAndOpen() const;
    // Nothing newer is left to buy.
    static bool CurrentSeriesGiftIsBuy();

    // The pack that is looked at; none when all are bought.
    const QelPastGiftInfo* Selected() const;
    void SetCurrSelectId(int id);

    void SendBuy(int id);
    bool Sells(int shopId) const override { return !PacksAt(shopId).empty(); }
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    static std::vector<int> PacksAt(int shopId, int meant = 0); // at this price, the one that he means in front
    int AnyBut(int id) const;

    Qel::Stored<QelPastGiftData> mPastGiftData{"PastGiftKeys"};
    std::vector<int> mUnseen; // packs that were bought just now
    int CurrSelectId = 0;
    bool mIsFirstRun = false;
};

}
