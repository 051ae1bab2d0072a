#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A photo series that an activity offers. Its id is that of the series.
class QelPhotoGiftSeriesInfo : public Qel::QelModelBase
{
public:
    int ActivityBelongTo = 0;
    int JKActivitySort = 0; // order in Asia, highest first
    int EAActivitySort = 0; // order in Europe and America
    int ShopId = 0;
    std::string Title, Hint;
    MEMBERS(QelPhotoGiftSeriesInfo, ActivityBelongTo, JKActivitySort, EAActivitySort, ShopId, Title, Hint)
};

}
