#pragma once

#include "game/Model/DataTable/QelAdActivityInfo.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

// A step of the ladder, or the prize at its top, and what it brings: things, and points towards the prize.
class QelAdActivityData
{
public:
    explicit QelAdActivityData(const QelAdActivityInfo& info) : mInfo(&info) {}

    const QelAdActivityInfo& Info() const { return *mInfo; }
    bool IsPrize() const { return mInfo->AdNum <= 0; }

    QelRewardDataList Rewards() const; // with the points
    QelRewardDataList Things() const;  // without
    int Score() const;

private:
    const QelAdActivityInfo* mInfo;
};

}
