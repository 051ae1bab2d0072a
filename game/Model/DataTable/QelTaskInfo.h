#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A kind of task and its description.
class QelTaskInfo : public Qel::QelModelBase
{
public:
    std::string TaskTitle;
    std::string TaskDes; // with the target as {0}
    std::string TaskIcon;
    MEMBERS(QelTaskInfo, TaskTitle, TaskDes, TaskIcon)
};

}
