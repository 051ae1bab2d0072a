#include "game/Modules/UI/PushGift/View/QelHomeEnt_PushGift.h"

#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_PushGift> sRegistered("QelHomeEnt_PushGift");

void QelHomeEnt_PushGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(PushGiftChanged, &QelHomeEnt_PushGift::ShowBtn);
}

bool QelHomeEnt_PushGift::IsUnlock()
{
    return QelCommonEntBase::IsUnlock() && EndTime() > 0;
}

std::int64_t QelHomeEnt_PushGift::EndTime()
{
    const auto offers = QelPushGiftService::Instance().GetList();
    return offers.empty() ? 0 : offers.front().ActivityEndTime;
}

}
