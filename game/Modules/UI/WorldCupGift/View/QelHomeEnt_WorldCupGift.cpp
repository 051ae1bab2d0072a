#include "game/Modules/UI/WorldCupGift/View/QelHomeEnt_WorldCupGift.h"

#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_WorldCupGift> sRegistered("QelHomeEnt_WorldCupGift");

void QelHomeEnt_WorldCupGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(SingleSeriesChanged, &QelHomeEnt_WorldCupGift::ShowBtn);
}

bool QelHomeEnt_WorldCupGift::IsUnlock()
{
    return QelCommonEntBase::IsUnlock() && QelWorldCupGiftService::Instance().IsOffered();
}

std::int64_t QelHomeEnt_WorldCupGift::EndTime()
{
    return QelWorldCupGiftService::Instance().WorldCupGiftData().EndTimes;
}

// One offer follows the other.
void QelHomeEnt_WorldCupGift::OnTimeOver()
{
    QelWorldCupGiftService::Instance().CheckUnlock();
    ShowBtn();
}

}
