#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A chapter of the album: some photographs of one series, played as levels in a row.
class QelPhotoMainChapterInfo : public Qel::QelModelBase
{
public:
    int Series = 0;
    std::vector<int> APhotoList; // PhotoInfoMain, in the order of play
    std::vector<int> BPhotoList;
    int UnlockId = 0; // -1: opens with its first photograph
    int Power = 0;    // that a player should have to find it fair
    bool IsGuide = false;
    MEMBERS(QelPhotoMainChapterInfo, Series, APhotoList, BPhotoList, UnlockId, Power, IsGuide)
};

}
