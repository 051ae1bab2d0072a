#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A level: which board it loads and how long the player has.
class QelMapLevelInfo : public Qel::QelModelBase
{
public:
    int ConfigId = 0; // the number in the name of the level file
    int Time = 0;     // seconds
    int GuideId = 0;
    MEMBERS(QelMapLevelInfo, ConfigId, Time, GuideId)
};

}
