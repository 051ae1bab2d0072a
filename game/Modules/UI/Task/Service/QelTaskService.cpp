/*
 * Turns reports of progress and of broken runs into TaskAdvanced news, and keeps no count itself.
 */
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelTaskInfo.h"
#include "kit/Tables.h"

namespace Lumara {

void QelTaskService::AddTaskProgress(CommonTaskType type, int addCount)
{
    if (addCount > 0)
        TaskAdvanced.Push(this, {type, addCount, false});
}

void QelTaskService::TaskProgressInit(CommonTaskType type)
{
    // The amount is 0, so only the flag tells listeners anything.
    TaskAdvanced.Push(this, {type, 0, true});
}

const std::vector<QelTaskInfo>& QelTaskService::TaskInfos()
{
    return Qel::QelGameEntryBase::DataTable->All<QelTaskInfo>();
}

}
