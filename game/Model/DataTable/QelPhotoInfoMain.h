#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A photograph of the album's chapters.
class QelPhotoInfoMain : public Qel::QelModelBase
{
public:
    static constexpr int FirstCell = 3; // after a note

    std::string ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath;
    bool IsLocal = false;
    std::string FilePathA;
    std::string TransitionType; // some of VideoTransitionType, one is drawn
    int CompleteVideoTime = 0;  // seconds after which the level goes on; 0: at the video's end
    int SkipVideo = 0, Sound = 0, TransitionToShow = 0;
    MEMBERS(QelPhotoInfoMain, ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath, IsLocal, FilePathA,
            TransitionType, CompleteVideoTime, SkipVideo, Sound, TransitionToShow)
};

}
