#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Type.h"
#include "framework/Model/QelSerializableList.h"

namespace Lumara {

// What a day that was won has paid.
enum class DailyDareRewardType : int
{
    None = 0,
    Free = 1,
    All = 2 // also what comes with the weekly pass
};
ENUM_NAMES(DailyDareRewardType, None, Free, All)

// A day of the challenge as the player has it.
struct QelDailyDareStorageItem
{
    int PhotoId = 0;
    DailyDareRewardType Claim = DailyDareRewardType::None;
    int Index = 0;           // Monday is 0
    int FreeBattleCount = 3; // left for the day itself
    bool IsBattle = false;   // it was won
    MEMBERS(QelDailyDareStorageItem, PhotoId, Claim, Index, FreeBattleCount, IsBattle)
};

// A week of it, in milliseconds of the game's clock.
struct QelGameDailyStorageData
{
    Qel::QelSerializableList<QelDailyDareStorageItem> List;
    bool IsBuy = false; // the player has this week's pass
    std::int64_t WeekStartTime = 0, WeekEndTime = 0;
    int BattleCount = 0; // battles begun on the day of StartTime
    std::int64_t StartTime = 0;
    MEMBERS(QelGameDailyStorageData, List, IsBuy, WeekStartTime, WeekEndTime, BattleCount, StartTime)
};

}
