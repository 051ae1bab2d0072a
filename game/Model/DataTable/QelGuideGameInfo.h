#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// The chapter with which new players of a region begin.
class QelGuideGameInfo : public Qel::QelModelBase
{
public:
    int PhotoMainChapterInfoId = 0;
    int SystemLanguagePic = 0; // 0 Asia, 1 Europe and America
    MEMBERS(QelGuideGameInfo, PhotoMainChapterInfoId, SystemLanguagePic)
};

}
