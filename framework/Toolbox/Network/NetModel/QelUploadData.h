#pragma once

#include "engine/base/Type.h"

namespace Qel {

// A score on its way to the server.
struct UploadScoreData
{
    int mScore = 0;
    int mCrossId = 0; // the level
    int mType = 0;
    MEMBERS(UploadScoreData, mScore, mCrossId, mType)
};

// Anything else on that way.
template <class T>
struct QelUploadData
{
    int mType = 0;
    T mData{};
    MEMBERS(QelUploadData, mType, mData)
};

}
