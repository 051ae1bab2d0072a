#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/IndDay/Data/QelIndDayGiftData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

namespace Lumara {

inline constexpr Qel::News<> CarouselChanged{IndDay_EventId, "WorldCup_RefreshData"};

// Offers series of photographs side by side, for some days and again after a rest, as long as one is left to buy.
class QelIndDayGiftService : public Qel::QelInstance<QelIndDayGiftService>, public Seller
{
public:
    using Series = QelPhotoService::GiftSeries;

    const QelIndDayGiftData& IndDayGiftData() const { return *mIndDayGiftData; }
    // Those that the player can buy, in the order for his part of the world.
    Series ListPhotoGiftSeriesInfo() const;
    bool IsBuySeriesId(int id) const { return mIndDayGiftData->IsBuySeriesId.Contains(id); }
    bool IsAllBuy() const { return ListPhotoGiftSeriesInfo().empty(); }

    // How long the offer still lasts; empty while there is none. When it is time it begins the next one, which shows
    // from the next question on.
    std::string EndTimesStr();
    void CheckUnlock();

    void SetInTheMiddle(int id) { mInTheMiddle = id; } // the one that the player looks at
    bool Sells(int shopId) const override { return SeriesAt(shopId) > 0; }
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    static const Series& Rows();    // also those that nobody can buy any more
    int SeriesAt(int shopId) const; // 0 for none
    void SetIsBuy(int id);

    Qel::Stored<QelIndDayGiftData> mIndDayGiftData{"IndDayGiftKeys"};
    int mInTheMiddle = 0;
};

}
