#pragma once

#include <string>

namespace Lumara {

class QelElementDevelopSeriesInfo;
class QelQualityStarInfoData;

// A family at one of its levels. On the board it is one kind of goods; copies are further kinds of the same family.
struct QelElementDevelopItemData
{
    const QelQualityStarInfoData* QualityStarInfo = nullptr; // none for copies and levels beyond the table
    const QelElementDevelopSeriesInfo* ElementDevelopSeriesInfo = nullptr;
    int Id = 0; // in the table of stars
    int Lv = 0;
    int StarLv = 0;
    float Power = 0;
    float Cost = 0; // of reaching this level, in gold, for players without a membership
    int Copy = 0;   // 1 to 4; 0 for the family's own kind

    // The kind of goods: series 12 with 3 stars is 12300, its second copy 12302. The picture is called the same.
    int ID() const;
    static std::string IconName(int seriesId, int starLv, int copy);
};

}
