#pragma once

#include "kit/conditions/Conditions.h"

namespace Lumara {

// The figures about a player that conditions may ask for: "QelCond.Day_gold_use >= 500 && QelCond.User_Pay == 0". Each
// is read anew whenever a condition is worked out. Yes and no are 1 and 0.
class QelCond
{
public:
    static Kit::Conditions Vocabulary();
};

}
