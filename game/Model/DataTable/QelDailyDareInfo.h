#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A day of the week in the daily challenge. The row of Monday comes first: days are found by their place.
class QelDailyDareInfo : public Qel::QelModelBase
{
public:
    std::vector<int> LoopLevelIds; // first and last level that may be drawn
    int FreeReward = 0;
    int HighReward = 0;   // on top, with the weekly pass
    int LevelCount = 0;   // levels in one challenge; 0 for a fixed choice
    std::string Language; // its name
    MEMBERS(QelDailyDareInfo, LoopLevelIds, FreeReward, HighReward, LevelCount, Language)
};

}
