#include "game/Modules/UI/CheckIn/View/QelHomeEnt_CheckIn.h"

#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_CheckIn> sRegistered("QelHomeEnt_CheckIn");

void QelHomeEnt_CheckIn::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(CheckInChanged, &QelHomeEnt_CheckIn::ShowBtn);
}

bool QelHomeEnt_CheckIn::IsUnlock()
{
    return QelCommonEntBase::IsUnlock() && !QelCheckInService::Instance().IsNewWeek();
}

}
