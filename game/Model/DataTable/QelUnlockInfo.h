#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A condition of player level and login day.
class QelUnlockInfo : public Qel::QelModelBase
{
public:
    int Level = 0; // at least
    int Day = 0;   // exactly; -1 for any
    MEMBERS(QelUnlockInfo, Level, Day)
};

}
