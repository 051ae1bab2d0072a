#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A feature of the game: when it opens, and how often it introduces itself on the home page.
class QelFunctionUnlockInfo : public Qel::QelModelBase
{
public:
    int Order = 0;      // in which features introduce themselves
    int UnlockType = 0; // 0 never introduces itself, 3 not right after the start
    int UIFormId = 0;
    int FormParam = 0;          // given to the form when above 0
    std::vector<int> UnlockId;  // any of these opens it, for players of side B
    std::vector<int> AUnlockId; // the same for side A
    int PopRuleType = 0;        // 1 once a day, 2 once ever, 3 once a run, 4 by a rule of its own
    MEMBERS(QelFunctionUnlockInfo, Order, UnlockType, UIFormId, FormParam, UnlockId, AUnlockId, PopRuleType)
};

}
