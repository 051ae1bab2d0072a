#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// The player's seven days of daily rewards. Days that he leaves out don't count: the next reward waits for him.
struct QelCheckInData
{
    int SignDay = 1;              // the day whose reward is or was there today, from 1 to 7
    std::int64_t ReceiveTime = 0; // of the last reward; 0 while none was taken of the seven
    std::int64_t EndTime = 0;     // the last second of that day; 0 once it is over
    int ReceiveDay = 0;           // the day whose reward was taken last
    int Week = 0;                 // how often all seven were taken

    MEMBERS(QelCheckInData, SignDay, ReceiveTime, EndTime, ReceiveDay, Week)
};

}
