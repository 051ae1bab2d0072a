#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Modules/UI/Common/Data/PaidTime.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/DailyDare/Service/DareDays.h"

namespace Lumara {

// Something was played, won, paid or bought, or a day is over.
inline constexpr Qel::News<> DailyDareChanged{DailyDare_EventId, "DailyDare_RefresData"};

// The daily challenge: for each day of the week a photograph, won by clearing several boards on one clock. Some battles
// of the day itself are free, all others cost a video. The weekly pass makes all of them free and brings more for each
// day, also for those that were won before.
class QelDailyDareService : public Qel::QelInstance<QelDailyDareService>, public DareDays, public Seller
{
public:
    void Init() {} // being asked for is enough

    // --- Battles
    int BattleLimit() const;
    int BattlesLeft() const; // today, of whichever day
    bool IsFree(int index) const;
    // Books one battle for the photograph of a day.
    DailyDareBattleData* GetDailyDareBattleData(const QelPhotoData* photo);

    // --- What a day brings
    // What the player gets for having won it, if he wins it now, or has won it and didn't have the pass.
    QelRewardDataList GetDailyRewardData(int index) const;
    bool IsRewardDue(int index) const;
    void SendReward(int index);
    // Shows what the last week has paid when it ended.
    void ShowLastWeek();
    const QelRewardDataList& Unseen() const { return mOfLastWeek; } // that is still to be shown

    // --- The weekly pass
    QelShopData* ShopData() const;
    bool Sells(int shopId) const override;
    std::string Promise(const QelShopData&) const override { return Engine::ToJson(mWeeks->WeekStartTime); }
    void OnSold(const ShopOrder& order) override;
    void OnSeen(const ShopOrder& order) override;

    void InitData() override;

private:
    void BeginDay();
    void ResumePass();

    void BattleSuccessBack(int index, bool isSuccess);
    QelRewardDataList RewardOf(const Week& week, const Slot& slot) const;
    void PayRest(Week& week);
    void ShowRedPoint() const;

    DailyDareBattleData mBattle; // the last one
    QelRewardDataList mOfLastWeek;
    Qel::Stored<RenewedTime> mPass{"QelGameDailyPassKey"};
};

}
