#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Gift/Data/QelGoldGiftData.h"

namespace Lumara {

class QelGoldGiftInfo;

inline constexpr Qel::News<> GoldGiftChanged{GoldGift_EventId, "GoldGift_RefresData"};

// Gold at a good price, for a while after a level. A day brings one such offer at most, and each comes once.
class QelGoldGiftService : public Qel::QelInstance<QelGoldGiftService>, public Seller
{
public:
    static constexpr const char* mGoldGiftStorageKey = "GoldGiftStorageKey";

    const QelGoldGiftData& GoldGiftData() const { return *mGoldGiftData; }
    bool IsRunning() const;

    // After each result: begins an offer when one is due, and shows the one that runs.
    void CheckPopUpForm(bool isGuide, bool isEnd);
    void CreatGiftData(); // begins one, if today may bring one
    void UpdataTimes();   // ends it when its time is over

    bool Sells(int shopId) const override { return shopId > 0 && shopId == mGoldGiftData->ShopId; }
    std::string Promise(const QelShopData&) const override { return Engine::ToJson(mGoldGiftData->StartTime); }
    void OnSold(const ShopOrder& order) override;

    void InitData() override;

private:
    bool IsCreat() const;
    bool IsUsed(int infoId) const;
    bool Suits(const QelGoldGiftInfo& info, bool hasPaid) const;
    void ShopBuyClearData(std::int64_t when, bool comesAgain);

    Qel::Stored<QelGoldGiftData> mGoldGiftData{mGoldGiftStorageKey};
};

}
