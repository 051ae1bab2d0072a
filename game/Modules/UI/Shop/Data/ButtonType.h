#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// Which of its two prices a button offers, for items that cost gold or a video.
enum class ButtonType : int
{
    ButtonType_Normal = 0, // gold
    ButtonType_ADS = 1,    // a video
};
ENUM_NAMES(ButtonType, ButtonType_Normal, ButtonType_ADS)

}
