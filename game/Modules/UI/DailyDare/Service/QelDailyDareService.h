#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Modules/UI/Common/Service/Seller.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/DailyDare/Data/QelDailyDareData.h"
#include "game/Modules/UI/DailyDare/Service/DareWeeks.h"

namespace Lumara {

class QelPhotoData;

inline constexpr int DailyDare_EventId = 130001;
// Something was played, won, paid or bought, or a day is over; a day has another photograph.
inline constexpr Qel::News<> DailyDareChanged{DailyDare_EventId, "DailyDare_RefresData"};
inline constexpr Qel::News<> DarePhotoChanged{DailyDare_EventId, "DailyDare_RefresPhotoData"};

// The daily challenge: for each day of the week a photograph, won by clearing several boards on one clock. Some battles
// of the day itself are free, all others cost a video. The weekly pass makes all of them free and brings more for each
// day, also for those that were won before.
class QelDailyDareService : public Qel::QelInstance<QelDailyDareService>, public Seller
{
public:
    using Slot = QelDailyDareStorageItem;
    using Week = QelGameDailyStorageData;

    void Init() {} // being asked for is enough

    // --- The week. Days are counted from Monday, which is 0.
    static int Today() { return DareWeeks::Today(); }
    const std::vector<QelDailyDareData>& DailyDareData() const { return mDailyDareDatas; }
    const Week& GameDailyStorageData() const { return *mWeeks; }
    const Slot* GetData(int index) const; // none for an unknown one, as below
    const Slot* GetData(const QelPhotoData* photo) const;
    QelPhotoData* PhotoOf(int index) const;

    // --- Battles
    int BattleLimit() const;
    int BattlesLeft() const; // today, of whichever day
    bool IsFree(int index) const;
    // Books one battle for the photograph of a day.
    DailyDareBattleData* GetDailyDareBattleData(const QelPhotoData* photo);

    // --- What a day brings
    // What the player gets for having won it, if he wins it now, or has won it and didn't have the pass.
    std::vector<QelRewardData> GetDailyRewardData(int index) const;
    bool IsRewardDue(int index) const;
    void SendReward(int index);
    // Shows what the last week has paid when it ended.
    void ShowLastWeek();

    // --- Another photograph, which also gives the battles of today back
    int RefreshPrice() const; // in diamonds
    void SendRefreshPhoto(int index);

    // --- The weekly pass
    bool IsBuyPass() const { return mWeeks->IsBuy; }
    QelShopData* ShopData() const;
    bool Sells(int shopId) const override;
    void OnSold(QelShopData&) override;

    void PreLoadPhotos() const;
    void InitData() override;

private:
    void BeginDay();
    void BeginWeek(Week& week) const;

    void BattleSuccessBack(int index, bool isSuccess);
    std::vector<QelRewardData> RewardOf(const Week& week, const Slot& slot) const;
    void PayRest(Week& week);
    void ShowRedPoint() const;

    DareWeeks mWeeks;
    std::vector<QelDailyDareData> mDailyDareDatas;
    DailyDareBattleData mBattle; // the last one
    std::vector<QelRewardData> mOfLastWeek;
};

}
