#include "game/Modules/UI/AdActivity/View/QelHomeEnt_AdActivity.h"

#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_AdActivity> sRegistered("QelHomeEnt_AdActivity");

void QelHomeEnt_AdActivity::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(LadderChanged, &QelHomeEnt_AdActivity::ShowBtn);
    Listen(LadderSkipped, &QelHomeEnt_AdActivity::ShowBtn);
    Listen(MidnightPassed, &QelHomeEnt_AdActivity::ShowBtn);
}

void QelHomeEnt_AdActivity::ShowBtn()
{
    QelAdActivityService::Instance().CheckActivityData();
    QelCommonEntBase::ShowBtn();
}

bool QelHomeEnt_AdActivity::IsUnlock()
{
    return QelAdActivityService::Instance().IsRunning();
}

std::int64_t QelHomeEnt_AdActivity::EndTime()
{
    return QelAdActivityService::Instance().AdActivityStorageData().ActivityEndTimer;
}

void QelHomeEnt_AdActivity::OnTimeOver()
{
    QelAdActivityService::Instance().CheckActivityEnd();
    ShowBtn();
}

}
