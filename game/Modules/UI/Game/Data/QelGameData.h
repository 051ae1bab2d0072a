#pragma once

#include "engine/base/Type.h"

#include <vector>

namespace Lumara {

// How far the player has come, as it is stored.
struct QelGameData
{
    int mLevelId = 0;                 // the row of the next level
    bool mIsGuide = false;            // until the first full win: the guide level, without a clock
    std::vector<int> mLoopLevelsList; // past the last row: older levels still to come in this round
    int mLastLoopLevel = 0;           // the one that was started last and not yet passed, 0 for none
    std::vector<int> mElementGuides;

    static void Describe(auto& d)
    {
        d.Field("LevelId", &QelGameData::mLevelId);
        d.Field("IsGuide", &QelGameData::mIsGuide);
        d.Field("LoopLevelsList", &QelGameData::mLoopLevelsList);
        d.Field("LastLoopLevel", &QelGameData::mLastLoopLevel);
        d.Field("ElementGuides", &QelGameData::mElementGuides);
    }
};

}
