#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Task/Data/TaskProgData.h"

#include <vector>

namespace Lumara {

class QelTaskInfo;

inline constexpr Qel::News<TaskProgData> TaskAdvanced{Task_EventId, "Task_AddTaskProgData"};

// Where everybody reports what players do, for the tasks that count it. They hear of it by TaskAdvanced,
// in the next frame.
class QelTaskService : public Qel::QelInstance<QelTaskService>
{
public:
    void AddTaskProgress(CommonTaskType type, int addCount); // nothing for an amount below 1
    void TaskProgressInit(CommonTaskType type);              // a run is broken

    static const std::vector<QelTaskInfo>& TaskInfos(); // by CommonTaskType
};

}
