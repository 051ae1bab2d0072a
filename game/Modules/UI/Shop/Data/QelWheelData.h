#pragma once

#include "engine/base/Type.h"
#include "framework/Model/QelSerializableList.h"

namespace Lumara {

// What the player has done at one of the wheels.
struct QelWheelData
{
    int Infoid = 0;                    // the wheel
    int Count = 0;                     // draws since it last gave a family of goods
    Qel::QelSerializableList<int> Ids; // the families that it gave
    int TotalCount = 0;                // all draws

    MEMBERS(QelWheelData, Infoid, Count, Ids, TotalCount)
};

}
