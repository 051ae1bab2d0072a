#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Model/DataTable/QelTaskInfo.h"
#include "kit/Tables.h"

namespace Lumara {

void QelTaskService::AddTaskProgress(CommonTaskType type, int addCount)
{
    if (addCount > 0)
        Qel::QelNotification::Push(this, Task_EventId, "Task_AddTaskProgData", TaskProgData{type, addCount, false});
}

void QelTaskService::TaskProgressInit(CommonTaskType type)
{
    Qel::QelNotification::Push(this, Task_EventId, "Task_AddTaskProgData", TaskProgData{type, 0, true});
}

const std::vector<QelTaskInfo>& QelTaskService::TaskInfos()
{
    return Qel::QelGameEntryBase::DataTable->All<QelTaskInfo>();
}

}
