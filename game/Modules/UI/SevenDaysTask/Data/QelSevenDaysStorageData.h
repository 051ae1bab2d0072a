#pragma once

#include "framework/Model/QelSerializableDictionary.h"
#include "framework/Model/QelSerializableList.h"
#include "game/Modules/UI/Task/Data/QelTaskStorageData.h"

namespace Lumara {

// The player's week of tasks.
struct QelSevenDaysStorageData
{
    std::int64_t DayReceiveTime = 0;    // the midnight at which the latest day came
    std::int64_t ActivityLastTime = 0;  // when it was set up
    std::int64_t ActivityStartTime = 0; // the midnight with which it began
    std::int64_t ActivityEndTimer = 0;  // its last second
    int CurrDay = 1;                    // the latest day that has come, from 1 to 7
    int Week = 0;                       // whose tasks it has, from 1; 0 before the first
    int AddWeek = 0;                    // counts on, for statistics
    int Score = 0;                      // always 0: the milestones below count the points
    int GrandPrizeId = 0;               // a row of CommonRewardInfo

    Qel::QelSerializableList<int> ReissueReward;               // earned in a week that is over, and still to be paid
    Qel::QelSerializableList<int> ClaimListById;               // tasks and milestones that were paid
    Qel::QelSerializableList<int> ClaimListBySpecialRewardsId; // grand prizes that were won, in any week
    // All tasks of the table, those of other weeks, too, by their ids.
    Qel::QelSerializableDictionary<int, QelTaskStorageData> TaskProgList;

    MEMBERS(QelSevenDaysStorageData, DayReceiveTime, ActivityLastTime, ActivityStartTime, ActivityEndTimer, CurrDay,
            Week, AddWeek, Score, GrandPrizeId, ReissueReward, ClaimListById, ClaimListBySpecialRewardsId, TaskProgList)
};

}
