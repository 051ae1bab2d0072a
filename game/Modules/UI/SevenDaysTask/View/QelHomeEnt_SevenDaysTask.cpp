#include "game/Modules/UI/SevenDaysTask/View/QelHomeEnt_SevenDaysTask.h"

#include "engine/text/Text.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_SevenDaysTask> sRegistered("QelHomeEnt_SevenDaysTask");

void QelHomeEnt_SevenDaysTask::OnCreated()
{
    QelCommonEntBase::OnCreated();
    mTxt_Count = Child<Engine::Text>("RedPoint/Txt_Num");
    Listen(WeeklyTasksChanged, &QelHomeEnt_SevenDaysTask::ShowBtn);
}

void QelHomeEnt_SevenDaysTask::ShowBtn()
{
    QelCommonEntBase::ShowBtn();
    mTxt_Count->SetText(std::to_string(QelSevenDaysTaskService::Instance().ShowRedPointCount()));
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
