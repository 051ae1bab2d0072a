#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

class QelDailyGiftInfo;
class QelShopData;

struct QelDailyGiftStorageData
{
    int StartClaimIndex = 0; // how many times it was bought
    bool IsClaim = false;    // today
    std::int64_t BuyTime = 0;
    MEMBERS(QelDailyGiftStorageData, StartClaimIndex, IsClaim, BuyTime)
};

// A pack of the day: what it brings grows with each time that it was bought.
class QelDailyGiftData
{
public:
    static constexpr const char* DailyGiftStorageKey = "QelDailyGiftData";

    explicit QelDailyGiftData(const QelDailyGiftInfo& info); // a new day frees it

    int Id() const;
    bool IsForAll() const; // it has nothing of its own, and brings what is left of the others
    bool IsClaim() const { return mStorage->IsClaim; }
    QelShopData* ShopData() const;
    const QelRewardDataList& Reward() const;

    void SendClaimSave(std::int64_t time); // it was bought then

private:
    const QelDailyGiftInfo* mInfo;
    int mRewardId = 0; // in CommonRewardInfo
    Qel::Stored<QelDailyGiftStorageData> mStorage;
};

}
