#pragma once

#include "engine/base/Type.h"

namespace Qel {

// One place of a ranking on the server.
struct QelRankingData
{
    std::string mId;
    int mOrder = 0;
    std::string mIcon, mName;
    int mScore = 0;
    int mCrossId = 0; // the level
    MEMBERS(QelRankingData, mId, mOrder, mIcon, mName, mScore, mCrossId)
};

}
