#pragma once

#include "game/Modules/UI/SevenDaysTask/Data/SevenDaysData.h"

namespace Lumara {

// What the bubble tells: a task that was just finished, and how much that took at last.
struct QelBubbleData
{
    SevenDaysData mData;
    int CurrAddProg = 0;
};

}
