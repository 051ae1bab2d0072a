#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// How many videos the player has saved.
struct QelVideoDownloadData
{
    int VideoDownloadCount = 0;

    MEMBERS(QelVideoDownloadData, VideoDownloadCount)
};

}
