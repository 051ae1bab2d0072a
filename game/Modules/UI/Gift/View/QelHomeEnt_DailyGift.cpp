#include "game/Modules/UI/Gift/View/QelHomeEnt_DailyGift.h"

#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_DailyGift> sRegistered("QelHomeEnt_DailyGift");

void QelHomeEnt_DailyGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(DailyGiftChanged, &QelHomeEnt_DailyGift::ShowBtn);
}

bool QelHomeEnt_DailyGift::IsUnlock()
{
    return QelCommonEntBase::IsUnlock() && !QelDailyGiftService::Instance().IsClaimAll();
}

}
