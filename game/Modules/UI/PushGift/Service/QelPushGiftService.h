#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/PushGift/Data/QelPushGiftDataItem.h"

namespace Lumara {

struct ActivityData;

// One has come; or one was bought, and the player has seen what it brought.
inline constexpr Qel::News<> PushGiftChanged{PushGift_EventId, "PushGift_RefreshData"};

// Offers that are sent to players one by one, by remote values. There is one of each kind at a time; the next may come
// when it was bought, or some hours after its end.
class QelPushGiftService : public Qel::QelInstance<QelPushGiftService>, public Seller
{
public:
    static constexpr const char* mPushGiftStorageKey = "PushGiftStorageKey";

    // Makes offers of the remote values.
    void PushGiftInfoHandle();
    void OnInit() {} // being asked for is enough
    // Those that can be bought now, the first to end in front.
    std::vector<QelPushGiftDataItem> GetList() const;

    // There is one that the player hasn't seen.
    bool IsHomeJumpOpen() const;
    void SetIsOpenHomeFalse(); // he has seen them all

    void SendPay(const QelPushGiftDataItem& offer);
    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;

    void InitData() override;

private:
    void CreatGiftData(const std::string& key);
    bool CheckCondtionIsSucc(const ActivityData& entry) const;
    bool ActivityIsReplace(int kind) const; // no other one is in its way
    int NewestMark() const;

    Qel::Stored<QelPushGiftStorageData> mPushGiftStorageData{mPushGiftStorageKey};
};

}
