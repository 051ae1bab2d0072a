#include "game/Modules/UI/IndDay/View/QelHomeEnt_IndDayGift.h"

#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_IndDayGift> sRegistered("QelHomeEnt_IndDayGift");

void QelHomeEnt_IndDayGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(CarouselChanged, &QelHomeEnt_IndDayGift::ShowBtn);
}

bool QelHomeEnt_IndDayGift::IsUnlock()
{
    QelIndDayGiftService& offer = QelIndDayGiftService::Instance();
    return QelCommonEntBase::IsUnlock() && !offer.IsAllBuy() && !offer.EndTimesStr().empty();
}

std::int64_t QelHomeEnt_IndDayGift::EndTime()
{
    return QelIndDayGiftService::Instance().IndDayGiftData().EndTimes;
}

}
