#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Gift/Data/QelContPurStorageData.h"

namespace Lumara {

class QelPhotoData;

inline constexpr Qel::News<> DayBought{ContPur_EventId, "ContPur_RefresData"};
// The player has looked at what it brought.
inline constexpr Qel::News<> DaySeen{ContPur_EventId, "ContPur_Seen"};

// The photograph of three days: each day of a round opens one more pack, and whoever has them all gets the photograph.
// After a pause the next round brings another one, as long as there are any.
class QelContPurService : public Qel::QelInstance<QelContPurService>, public Seller
{
public:
    static constexpr const char* ContPurKey = "ContPurKey";
    using Packs = std::vector<QelShopData*>;

    const QelContPurStorageData& ContPurStorageData() const { return *mRecord; }
    QelPhotoData* PhotoData() const { return mPhotoData; }
    // Also begins the next round when it is time.
    bool IsActivityOpen();
    bool IsPaidFor() const;       // in part, and there is time for the rest
    std::int64_t EndTime() const; // of this round
    int GetCurrDay();             // from 1 to the number of packs

    // --- The packs, in the order of the days
    const Packs& ShopDatas() const { return mShopDatas; }
    const Packs& FBShopDatas() const { return mFBShopDatas; } // what is sold in their place, if anything
    QelShopData* Pack(int day) const;                         // what is sold on that day; none for a day without
    bool IsBought(int day) const;
    bool isBuyAll() const { return IsWhole(*mRecord); }
    int BoughtCount() const { return mRecord->Ids.Count(); }
    // Takes over other packs from a remote value once there is one for this player.
    void GetFBData();

    // The photograph that the last pack has brought, for the first who asks; none afterwards.
    QelPhotoData* TakeWon() { return std::exchange(mWon, nullptr); }

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData&) const override { return Engine::ToJson(mRecord->ActivityStartTime); }
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    bool IsRunning() const { return OfferWindow{mRecord->ActivityStartTime, EndTime()}.IsOpen(); }
    bool IsBuy(int shopId) const { return mRecord->Ids.Contains(shopId); }
    bool IsWhole(const QelContPurStorageData& round) const; // all its packs were bought
    bool CanResume(const QelContPurStorageData& earlier) const;
    bool CanResumeRound() const;
    void ResumeRound();
    void FitRound();
    void BeginRound();
    void KeepRound();
    void PutOffEarlier();
    QelPhotoData* RandomPhotoItem() const;
    void ChangePhoto();
    void WinPhoto(const QelContPurStorageData& round);
    void ShowWon();

    Qel::Stored<QelContPurStorageData> mRecord{ContPurKey};
    // The last packs of a round may still be on their way when the next one begins.
    Qel::Stored<std::vector<QelContPurStorageData>> mEarlier{"ContPurEarlierRounds"};
    Packs mShopDatas, mFBShopDatas;
    QelPhotoData *mPhotoData = nullptr, *mWon = nullptr;
};

}
