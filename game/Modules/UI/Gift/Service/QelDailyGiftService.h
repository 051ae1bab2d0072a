#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/DailyMark.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/Gift/Data/QelDailyGiftData.h"

namespace Lumara {

inline constexpr Qel::News<> DailyGiftChanged{DailyGift_EventId, "DailyGift_RefresData"};

// A gift for the morning, one for noon and one for the evening, each to be bought once a day, or all that are left
// together. The day begins anew when the game starts.
class QelDailyGiftService : public Qel::QelInstance<QelDailyGiftService>, public Seller
{
public:
    void Init() {} // being asked for is enough

    std::vector<QelDailyGiftData>& ListData() { return mListData; } // that of all comes last
    bool IsClaimAll() const;                                        // there is nothing left today
    // What those that are left cost less together than one by one, in per cent.
    int SavingTogether() const;
    void ShowRedPoint() const { mMark.Seen(); }

    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData& item) const override;
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    std::vector<const QelDailyGiftData*> PacksIn(const QelShopData& item) const;

    std::vector<QelDailyGiftData> mListData;
    QelRewardDataList mBought; // is his, and still to be shown
    DailyMark mMark{"DailyGift_Time", RedPointType::DailyGift_RedPoint};
};

}
