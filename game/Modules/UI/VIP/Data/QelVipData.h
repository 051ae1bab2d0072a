#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Model/DataTable/QelVipInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Data/PaidTime.h"

#include <string>

namespace Lumara {

class QelShopData;

// One of the memberships: what it opens, and since when the player has it.
class QelVipData
{
public:
    explicit QelVipData(const QelVipInfo& info);

    const QelVipInfo& VipInfo() const { return *mVipInfo; }
    int InfoId() const;
    int Permission() const { return mPermission; } // bits of VipPrivilegeType
    QelShopData* AppShopData() const;              // what sells it

    // --- Since when, and until when
    std::int64_t LastBuyTime() const { return mLastBuyTime; } // 0 for never
    int ReceiveCount() const { return mReceiveCount; }
    bool IsForLife() const;
    bool IsValidity() const; // until its last moment, and in it
    std::int64_t EndTime() const;

    // A week, a month or for ever: what orders and records mean that say nothing else, whatever newer tables sell.
    int UsualDays() const;
    // It was bought and runs for so many days from now on, after what is left of the one before.
    void AddReceiveCount(int days);
    // Takes over what the store says about it, if it says anything.
    void Update();
    // When the period began that runs now, for a purchase that renews itself every so many days.
    static std::int64_t GetStartTime(std::int64_t startTime, int days);

    // --- What it costs
    std::string GetGoodsPriceStr() const;
    std::string GetRealDiscountPrice() const; // the store's own offer
    std::string GetRealDiscount() const;      // what that saves, "51%OFF"; empty without one

private:
    // For ever is a hundred years, should newer tables sell it for less.
    static std::int64_t LengthOf(int days) { return (days < 0 ? 36'500 : days) * Days::Day; }
    std::int64_t Length() const { return LengthOf(mVipInfo->VipTime); } // of what is sold now
    void LoadData();
    void SaveData() const;

    const QelVipInfo* mVipInfo;
    int mPermission = 0;
    std::int64_t mLastBuyTime = 0;
    int mBuyCount = 0, mReceiveCount = 0;
    Qel::Stored<RenewedTime> mPaid;
};

}
