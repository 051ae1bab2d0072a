#pragma once

#include "framework/Model/QelModelBase.h"
#include "game/Model/DataTable/NumberedColumns.h"

namespace Lumara {

// A level of a family of goods, with the stars that it shows in each quality.
class QelQualityStarInfoData : public Qel::QelModelBase
{
public:
    static constexpr int FirstCell = 3; // after a note

    int Level = 0, Quality1 = 0, Quality2 = 0, Quality3 = 0, Quality4 = 0, Quality5 = 0, Quality6 = 0;
    MEMBERS(QelQualityStarInfoData, Level, Quality1, Quality2, Quality3, Quality4, Quality5, Quality6)

    // By the number in the column's name, and by place from 0. Throw where there is none.
    int GetQuality(int id) const { return Qualitys().Get(id); }
    int GetQualityAt(int index) const { return Qualitys().GetAt(index); }
    int QualityCount() const { return Qualitys().Count(); }

private:
    NumberedColumns<int, 6> Qualitys() const
    {
        return {"Quality", 1, {&Quality1, &Quality2, &Quality3, &Quality4, &Quality5, &Quality6}};
    }
};

}
