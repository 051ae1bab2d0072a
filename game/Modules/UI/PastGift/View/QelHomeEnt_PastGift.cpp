#include "game/Modules/UI/PastGift/View/QelHomeEnt_PastGift.h"

#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_PastGift> sRegistered("QelHomeEnt_PastGift");

void QelHomeEnt_PastGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(PastSeriesChanged, &QelHomeEnt_PastGift::ShowBtn);
}

bool QelHomeEnt_PastGift::IsUnlock()
{
    return QelCommonEntBase::IsUnlock() && !QelPastGiftService::Instance().IsBuyAll();
}

}
