#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Infinite/Data/QelInfiniteGiftData.h"
#include "game/Modules/UI/Infinite/Data/QelInfiniteGiftFBData.h"
#include "game/Modules/UI/Infinite/Data/QelInfiniteGiftStorage.h"

namespace Lumara {

// A step was taken; or, with false, one of the videos for it was watched.
inline constexpr Qel::News<bool> ChainMoved{InfiniteGift_EventId, "CheckIn_RefreshData"};

// A chain of gifts, some free and some for sale, which begins anew every few days. The steps are taken one after
// another.
class QelInfiniteGiftService : public Qel::QelInstance<QelInfiniteGiftService>, public Seller
{
public:
    static constexpr const char* InfiniteGiftStorageKey = "InfiniteGiftStorageKey";
    using Steps = std::vector<QelInfiniteGiftData>;

    const QelInfiniteGiftStorage& InfiniteGiftStorage() const { return *mStorage; }
    const Steps& InfiniteGiftDataList() const { return mSteps; } // those that are left, the current one in front
    bool IsCurrent(const QelInfiniteGiftData& step) const { return step.Id() == mStorage->mCurrGiftInfoId; }
    QelShopData* ShopData(const QelInfiniteGiftData& step) const; // what it costs; none for one that isn't for sale

    // Begins the next chain when it is time.
    void CheckGiftEndTime();
    bool IsShowPop() const;
    bool IsPaidFor() const;  // in part, and there is more to come
    bool IsNewIssue = false; // a chain has begun that the home page hasn't shown yet
    void ShowRedPoint();     // the player has looked at it

    void SendUnlock(); // the lock of the current step was seen to open
    void SendReceive(const QelInfiniteGiftData& step);
    // Photographs that the last step brought, for the first who asks.
    QelInfiniteGiftData::Photos TakePhotos() { return std::exchange(mRewardPhotoList, {}); }

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;

    void InitData() override;

private:
    void BeginChain();
    void CreatInfiniteGiftData();
    static QelInfiniteGiftData::Photos GetPhotoList(const QelInfiniteGiftStorage& record);
    void GetFDData(); // other prices, from a remote value

    void BuyCallback(const QelInfiniteGiftData& step, bool isLast, bool isOfThisChain = true);
    void Advance(bool isTaken);
    void ShowReward(const QelInfiniteGiftData& step);

    Qel::Stored<QelInfiniteGiftStorage> mStorage{InfiniteGiftStorageKey};
    Steps mSteps;
    QelInfiniteGiftData::Photos mRewardPhotoList;
    std::vector<QelInfiniteGiftFBData> mRemoteItems;
};

}
