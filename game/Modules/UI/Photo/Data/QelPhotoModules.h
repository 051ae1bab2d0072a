#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// From where a photograph comes: each kind has a table of its own.
enum class QelPhotoModules : int
{
    None = 0,
    Main = 1,         // the album's chapters
    Daily = 2,        // the daily challenge
    LongTerm = 3,     // the chain offer
    ActivityGift = 4, // activities
};
ENUM_NAMES(QelPhotoModules, None, Main, Daily, LongTerm, ActivityGift)

}
