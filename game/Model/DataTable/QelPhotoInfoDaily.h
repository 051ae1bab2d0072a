#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A photograph of the daily challenge.
class QelPhotoInfoDaily : public Qel::QelModelBase
{
public:
    static constexpr int FirstCell = 3; // after a note

    std::string ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath;
    int SeriesId = 0;
    int CompleteVideoTime = 0; // seconds after which the level goes on; 0: at the video's end
    int SkipVideo = 0, Sound = 0;
    MEMBERS(QelPhotoInfoDaily, ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath, SeriesId,
            CompleteVideoTime, SkipVideo, Sound)
};

}
