#pragma once

#include "engine/base/Type.h"

namespace Qel {

// A condition that the server sets, by its number.
struct QelCondition
{
    int mId = 0;
    int mValue = 0;
    MEMBERS(QelCondition, mId, mValue)
};

}
