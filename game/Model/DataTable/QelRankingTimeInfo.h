#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// How much faster or slower opponents score at some time. The first hour and the first chase row are never used.
class QelRankingTimeInfo : public Qel::QelModelBase
{
public:
    int Type = 0; // 0 absence, 1 hour of the day, 2 hours in the lead
    int StartTime = 0, EndTime = 0;
    float Factor = 0;
    MEMBERS(QelRankingTimeInfo, Type, StartTime, EndTime, Factor)
};

}
