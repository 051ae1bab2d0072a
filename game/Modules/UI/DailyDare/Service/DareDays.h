#pragma once

#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/DailyDare/Data/QelDailyDareData.h"
#include "game/Modules/UI/DailyDare/Service/DareWeeks.h"

namespace Lumara {

class QelPhotoData;

inline constexpr Qel::News<> DarePhotoChanged{DailyDare_EventId, "DailyDare_RefresPhotoData"};

// The seven days of the challenge's week, counted from Monday, which is 0. Each has a photograph to win, and the player
// may ask for another one.
class DareDays
{
public:
    using Slot = QelDailyDareStorageItem;
    using Week = QelGameDailyStorageData;

    static int GetCurrentDayOfWeek() { return DareWeeks::GetCurrentDayOfWeek(); }
    const std::vector<QelDailyDareData>& DailyDareData() const { return mDailyDareDatas; }
    const Week& GameDailyStorageData() const { return *mWeeks; }
    const Slot* GetData(int index) const; // none for an unknown one, as below
    const Slot* GetData(const QelPhotoData* photo) const;
    bool IsBuyPass() const { return mWeeks->IsBuy; }

    QelPhotoData* PhotoOf(int index) const;
    void LevelUpStarPreLoad() const;
    // Another one, which also gives the battles of today back.
    void SendRefreshPhoto(int index);
    int RefreshPrice() const;  // in diamonds, half of it with the pass
    bool IsRefreshNew() const; // or one that the player has already

protected:
    void ReadDays();
    // Gives each day a photograph that has none: in a new week all of them, later those that a new version lacks.
    void FillWeek(Week& week) const;

    DareWeeks mWeeks;
    std::vector<QelDailyDareData> mDailyDareDatas;

private:
    static QelPhotoData* PhotoOf(const Slot& slot);
};

}
