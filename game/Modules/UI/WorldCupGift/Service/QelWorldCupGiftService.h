#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/WorldCupGift/Data/QelWorldCupGiftStorageData.h"

namespace Lumara {

inline constexpr Qel::News<> SingleSeriesChanged{WorldCup_EventId, "WorldCup_RefreshData"};

// Offers a single series of photographs, for some hours at a time, until the player has it.
class QelWorldCupGiftService : public Qel::QelInstance<QelWorldCupGiftService>, public Seller
{
public:
    const QelWorldCupGiftStorageData& WorldCupGiftData() const { return *mWorldCupGiftData; }
    bool IsBuy() const { return mWorldCupGiftData->IsBuy; }
    // There is something for the player to buy; and he can buy it now.
    bool IsForSale() const;
    bool IsOffered() const { return mWorldCupGiftData->EndTimes > 0 && IsForSale(); }

    static int SeriesId();
    static QelShopData* Item(); // none where the table names an unknown one

    // Begins the next offer when it is time, and withdraws a series that has become one of the past.
    void CheckUnlock();

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData&) const override { return Engine::ToJson(SeriesId()); }
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    void SetEnd(std::int64_t end);

    Qel::Stored<QelWorldCupGiftStorageData> mWorldCupGiftData{"QelWorldCupGiftKey"};
};

}
