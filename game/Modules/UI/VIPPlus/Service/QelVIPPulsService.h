#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/VIPPlus/Data/QelVIPPulsStorageData.h"

namespace Qel {
class QelPayData;
}

namespace Lumara {

class QelPhotoSeriesInfo;

// The offer was taken.
inline constexpr Qel::News<> LifetimeOfferChanged{VIPPlus_EventId, "VipPuls_RefreshData"};

// Offers membership for good together with a series of photographs, for some hours at a time. Who is a member for good
// already sees a pack of helpers in its place.
class QelVIPPulsService : public Qel::QelInstance<QelVIPPulsService>, public Seller
{
public:
    bool IsBuyVipPlus() const { return mVipPlusData->IsBuyVipPlus; }
    bool IsOffered() const;
    std::int64_t EndTimes() const { return mVipPlusData->EndTimes; }

    QelShopData* Item() const;                // what it is for this player
    const QelPhotoSeriesInfo* Series() const; // none where the table names an unknown one

    // Begins the next offer when it is time. Also after it was taken: the forms count on.
    void CheckUnlock();
    void ReCheckPay(); // takes over what the store told before the game was ready
    void SetIsBuyVipPlus(bool isBought);

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    void OnStoreRecord(const Qel::QelPayData& record);
    void Take(bool isMembership);

    Qel::Stored<QelVIPPulsStorageData> mVipPlusData{"QelVIPPulsKey"};
    int mVipShopId = 0, mPropShopId = 0;
};

}
