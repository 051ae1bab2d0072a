#include "game/Modules/UI/Gift/View/QelHomeEnt_GoldGift.h"

#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_GoldGift> sRegistered("QelHomeEnt_GoldGift");

void QelHomeEnt_GoldGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    mTimeStyle = TimeStyle::Hours;
    Listen(GoldGiftChanged, &QelHomeEnt_GoldGift::ShowBtn);
}

bool QelHomeEnt_GoldGift::IsUnlock()
{
    return QelGoldGiftService::Instance().IsRunning();
}

std::int64_t QelHomeEnt_GoldGift::EndTime()
{
    return QelGoldGiftService::Instance().GoldGiftData().EndTime;
}

void QelHomeEnt_GoldGift::OnTimeOver()
{
    QelGoldGiftService::Instance().UpdataTimes();
    ShowBtn();
}

}
