#pragma once

#include "engine/base/Type.h"

namespace Lumara {

struct QelWinningData
{
    int winningNum = 0;           // full wins in a row, at most 5
    bool isOutGuide = true;       // the choice of boosts is still to be explained
    bool isWinningTipG = true;    // and so is the streak
    bool isRocketSelected = true; // taken along into the next level
    bool isClockSelected = true;

    MEMBERS(QelWinningData, winningNum, isOutGuide, isWinningTipG, isRocketSelected, isClockSelected)
};

}
