#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A photograph of the series that the chain offer gives.
class QelPhotoInfoLongTerm : public Qel::QelModelBase
{
public:
    static constexpr int FirstCell = 3; // after a note

    std::string ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath;
    int SeriesId = 0;
    MEMBERS(QelPhotoInfoLongTerm, ImageName, LoopVideoName, CompleteVideoName, EventName, FilePath, SeriesId)
};

}
