#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

class QelPhotoData;

enum class OutPropOpenWay : int
{
    Start = 0,
    ReStart = 1, // the level that runs
};
ENUM_NAMES(OutPropOpenWay, Start, ReStart)

// The player wants to play for a photograph.
struct OutPropData
{
    OutPropOpenWay openWay = OutPropOpenWay::Start;
    QelPhotoData* photoData = nullptr;
};

}
