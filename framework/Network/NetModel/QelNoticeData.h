#pragma once

#include "engine/base/Type.h"

namespace Qel {

// An announcement of the server, perhaps with a gift in it.
struct QelNoticeData
{
    std::string mId, mContent, mReward;
    std::int64_t mDate = 0;
    int mIsReceive = 0; // 1 once the gift was taken
    std::string mSignature;
    MEMBERS(QelNoticeData, mId, mContent, mReward, mDate, mIsReceive, mSignature)
};

}
