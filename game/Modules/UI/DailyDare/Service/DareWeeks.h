#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/DailyDare/Data/QelGameDailyStorageData.h"

#include <functional>

namespace Lumara {

// The weeks of the daily challenge, from Monday to Sunday of the game's calendar. A few that are over are kept, too: a
// battle or a purchase may still be on its way.
class DareWeeks
{
public:
    using Week = QelGameDailyStorageData;

    static int GetCurrentDayOfWeek(); // Monday is 0
    static std::int64_t Monday();

    const Week& operator*() const { return *mWeek; }
    const Week* operator->() const { return &*mWeek; }
    void Change(const std::function<void(Week& week)>& change) { mWeek.Change(change); }
    // Also one that isn't the current one any more. Nothing happens where it is forgotten.
    void Change(std::int64_t monday, const std::function<void(Week& week)>& change);

    bool IsOver() const { return mWeek->WeekStartTime != Monday(); }
    // Puts the week of today in the place of the one that is over; `begin` fills it.
    void Turn(const std::function<void(Week& week)>& begin);

private:
    Qel::Stored<Week> mWeek{"QelGameDailyStorageKey"};
    Qel::Stored<Qel::QelSerializableList<Week>> mOthers{"QelGameDailyOtherWeeksKey"};
};

}
