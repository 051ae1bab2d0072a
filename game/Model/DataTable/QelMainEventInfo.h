#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// How statistics call an entry of the home page or a tab.
class QelMainEventInfo : public Qel::QelModelBase
{
public:
    int UIformId = 0;
    std::string Source, Name;
    MEMBERS(QelMainEventInfo, UIformId, Source, Name)
};

}
