#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// The player's week of daily rewards.
struct QelCheckInData
{
    int SignDay = 1;              // today, from 1 to 7
    std::int64_t ReceiveTime = 0; // of the last reward; 0 in a new week
    std::int64_t EndTime = 0;     // of that day
    int ReceiveDay = 0;           // the day whose reward was taken last
    int Week = 0;                 // weeks completed

    MEMBERS(QelCheckInData, SignDay, ReceiveTime, EndTime, ReceiveDay, Week)
};

}
