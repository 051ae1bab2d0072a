#include "game/Modules/UI/SevenDaysTask/View/QelHomeEnt_SevenDaysTask.h"

#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_SevenDaysTask> sRegistered("QelHomeEnt_SevenDaysTask");

void QelHomeEnt_SevenDaysTask::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(WeeklyTasksChanged, &QelHomeEnt_SevenDaysTask::ShowBtn);
}

bool QelHomeEnt_SevenDaysTask::IsUnlock()
{
    return QelSevenDaysTaskService::Instance().IsRunning();
}

std::int64_t QelHomeEnt_SevenDaysTask::EndTime()
{
    return QelSevenDaysTaskService::Instance().EndTime();
}

void QelHomeEnt_SevenDaysTask::OnTimeOver()
{
    QelSevenDaysTaskService::Instance().UpdataTimes();
    ShowBtn();
}

}
