/*
 * Numbers the kinds of deeds that tasks count, from 1 to 22 without a gap, and lists their names
 * for ENUM_NAMES.
 */
#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// What tasks count. The number is the kind's row in TaskInfo.
enum class CommonTaskType : int
{
    // QelTaskStorageData holds a kind as its plain number, so changing a number here changes what
    // a stored one means. A default TaskProgData holds 0, which is none of these.
    Task_Pay = 1,
    Task_ContinuousSuccess = 2,
    Task_Obtain_Gift = 3,
    Task_Collect_PhotoVideo = 4,
    Task_Play_VideoAd = 5,
    Task_Use_Prop = 6,
    Task_Wheel_Amout = 7,
    Task_Pass_Level = 8,
    Task_Pass_DayLevel = 9,
    Task_Gift_UpLevel = 10,
    Task_PhotoVideo_Down_Amout = 11,
    Task_Match_Amout = 12,
    Task_Obtain_Coin_Amout = 13,
    Task_Obtain_Diamond_Amout = 14,
    Task_Obtain_DayChein = 15,
    Task_SevenDaysTaskScore_Amout = 16,
    Task_Use_ClearItem = 17,
    Task_Use_MagicItem = 18,
    Task_Use_FreezeItem = 19,
    Task_Use_ShuffleItem = 20,
    Task_Use_RocketItem = 21,
    Task_Use_ClockItem = 22,
};
// The list repeats the kinds above in their order, and a new one has to be entered in both places.
ENUM_NAMES(CommonTaskType, Task_Pay, Task_ContinuousSuccess, Task_Obtain_Gift, Task_Collect_PhotoVideo,
           Task_Play_VideoAd, Task_Use_Prop, Task_Wheel_Amout, Task_Pass_Level, Task_Pass_DayLevel, Task_Gift_UpLevel,
           Task_PhotoVideo_Down_Amout, Task_Match_Amout, Task_Obtain_Coin_Amout, Task_Obtain_Diamond_Amout,
           Task_Obtain_DayChein, Task_SevenDaysTaskScore_Amout, Task_Use_ClearItem, Task_Use_MagicItem,
           Task_Use_FreezeItem, Task_Use_ShuffleItem, Task_Use_RocketItem, Task_Use_ClockItem)

}
