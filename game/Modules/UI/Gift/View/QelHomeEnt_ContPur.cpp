#include "game/Modules/UI/Gift/View/QelHomeEnt_ContPur.h"

#include "game/Modules/UI/Gift/Service/QelContPurService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_ContPur> sRegistered("QelHomeEnt_ContPur");

void QelHomeEnt_ContPur::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(DayBought, &QelHomeEnt_ContPur::ShowBtn);
}

void QelHomeEnt_ContPur::OnAddNotification()
{
    QelContPurService::Instance().GetFBData();
    QelCommonEntBase::OnAddNotification();
}

bool QelHomeEnt_ContPur::IsUnlock()
{
    return QelContPurService::Instance().IsActivityOpen() && !QelContPurService::Instance().isBuyAll();
}

std::int64_t QelHomeEnt_ContPur::EndTime()
{
    return QelContPurService::Instance().ContPurStorageData().ActivityEndTimer;
}

}
