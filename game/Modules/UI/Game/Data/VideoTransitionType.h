#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// How one photograph gives way to the next.
enum class VideoTransitionType : int
{
    VideoTransitionType_Normal = 0, // at once
    VideoTransitionType_Line = 1,   // a line of light wipes it away
    VideoTransitionType_Blinds = 2,
    VideoTransitionType_CircleWipe = 3,
    VideoTransitionType_DiamondWipe = 4,
    VideoTransitionType_ZoomBlur = 5,
    VideoTransitionType_Dissolve = 6,
    VideoTransitionType_Clock = 7
};
ENUM_NAMES(VideoTransitionType, VideoTransitionType_Normal, VideoTransitionType_Line, VideoTransitionType_Blinds,
           VideoTransitionType_CircleWipe, VideoTransitionType_DiamondWipe, VideoTransitionType_ZoomBlur,
           VideoTransitionType_Dissolve, VideoTransitionType_Clock)

}
