#pragma once

#include "engine/base/Type.h"

namespace Qel {

// A letter from the server, perhaps with a gift in it.
struct QelMail
{
    std::string mId;
    int mType = 0;
    std::string mContent, mTitle, mReward, mDate;
    int mReceive = 0; // 1 once the gift was taken
    MEMBERS(QelMail, mId, mType, mContent, mTitle, mReward, mDate, mReceive)
};

}
