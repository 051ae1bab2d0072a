#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/CheckIn/Data/QelCheckInData.h"

namespace Lumara {

// A reward for every day on which the player looks in.
class QelCheckInService : public Qel::QelInstance<QelCheckInService>
{
public:
    void Init();
    const QelCheckInData& CheckInData() const;
    // Nothing was taken this week.
    bool IsNewWeek() const;
};

}
