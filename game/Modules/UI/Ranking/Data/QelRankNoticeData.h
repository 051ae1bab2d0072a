#pragma once

#include <string>

namespace Lumara {

class QelPhotoSeriesInfo;
class QelRankingGiftInfo;

// News for the banner: somebody has sent a gift. The gift knows its picture (BigUrl), how grand it is (Gear) and its
// figure (SpineID).
struct QelRankNoticeData
{
    std::string Name; // who sent it
    const QelRankingGiftInfo* Gift = nullptr;
    const QelPhotoSeriesInfo* Series = nullptr;
    bool IsSelected = false; // to the series that the player was looking at
    bool IsMe = false;

    int Sort() const; // more important ones are shown first
    std::string Message() const;
};

}
