#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A family of goods that the player develops. Power and price at level L are (Index * L)^2 + X * L + Plus.
class QelElementDevelopSeriesInfo : public Qel::QelModelBase
{
public:
    int Quality = 0; // 1 to 6
    float PowerIndex = 0, PowerX = 0, PowerPlus = 0, CostIndex = 0, CostX = 0, CostPlus = 0;
    int UnlockId = 0;       // below 0 it has to be won
    std::string LanguageId; // where it can be won
    int Jump = 0;           // the form that opens for a locked family
    std::string JumpParam;
    MEMBERS(QelElementDevelopSeriesInfo, Quality, PowerIndex, PowerX, PowerPlus, CostIndex, CostX, CostPlus, UnlockId,
            LanguageId, Jump, JumpParam)
};

}
