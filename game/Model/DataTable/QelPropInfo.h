#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A prop or currency as rewards and prices show it. Several may be of one kind: the first stands for the kind.
class QelPropInfo : public Qel::QelModelBase
{
public:
    int PropEnum = 0; // its kind
    int UnLockLevel = 0;
    std::string Icon;
    std::string BigIcon; // empty where the icon does
    std::string Module;  // the atlas of both
    std::string Name, DescId;
    MEMBERS(QelPropInfo, PropEnum, UnLockLevel, Icon, BigIcon, Module, Name, DescId)
};

}
