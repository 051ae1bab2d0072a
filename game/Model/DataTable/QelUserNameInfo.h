#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A name for opponents in rankings.
class QelUserNameInfo : public Qel::QelModelBase
{
public:
    std::string Name;
    MEMBERS(QelUserNameInfo, Name)
};

}
