#pragma once

#include <string>

namespace Lumara {

// Somebody in the ranking of all series.
struct QelRankRewardData
{
    std::string mId, mName;
    int Level = 0;
    int Head = 0;
    int TotalScore = 0;
    bool IsMe = false;
};

}
