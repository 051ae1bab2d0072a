#pragma once

#include "engine/base/Type.h"
#include "framework/Model/QelSerializableList.h"
#include "game/Modules/UI/Common/Data/PaidTime.h"

namespace Lumara {

// One round of the photograph of three days.
struct QelContPurStorageData
{
    Qel::QelSerializableList<int> Ids; // what was bought in this round
    int Period = 0;                    // the photograph that it is about
    std::int64_t ActivityStartTime = 0;
    std::int64_t ActivityEndTimer = 0;
    std::int64_t ActivityNextStarTimer = 0;
    int BuyCount = 0; // earlier rounds in which something was bought
    int Packs = 0;    // that bring the photograph together; 0 in the record of an older game
    PaidTime Paid;    // until its end, once a pack was bought

    MEMBERS(QelContPurStorageData, Ids, Period, ActivityStartTime, ActivityEndTimer, ActivityNextStarTimer, BuyCount,
            Packs, Paid)
};

}
