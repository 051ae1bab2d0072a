#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A photograph of the series that activities sell.
class QelPhotoInfoActivityGift : public Qel::QelModelBase
{
public:
    static constexpr int FirstCell = 3; // after a note

    std::string ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath;
    int SeriesId = 0;
    int CompleteVideoTime = 0; // seconds after which the level goes on; 0: at the video's end
    int ExtraCollect = 0;      // 1 for a bonus of the series
    int AllCollect = 0;        // 1 for what a complete series gives
    MEMBERS(QelPhotoInfoActivityGift, ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath, SeriesId,
            CompleteVideoTime, ExtraCollect, AllCollect)
};

}
