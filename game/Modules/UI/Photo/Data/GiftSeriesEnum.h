#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// Activities that sell series of photographs.
enum class GiftSeriesEnum : int
{
    IndDayGift = 1,
};
ENUM_NAMES(GiftSeriesEnum, IndDayGift)

}
