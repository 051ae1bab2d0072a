#include "game/Modules/UI/Infinite/View/QelHomeEnt_Infinite.h"

#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_Infinite> sRegistered("QelHomeEnt_Infinite");

void QelHomeEnt_Infinite::OnCreated()
{
    QelCommonEntBase::OnCreated();
    mTimeStyle = TimeStyle::Hours;
    Listen(ChainMoved, &QelHomeEnt_Infinite::ShowBtn);
    Listen(MidnightPassed, &QelHomeEnt_Infinite::ShowBtn); // when chains begin
}

bool QelHomeEnt_Infinite::IsUnlock()
{
    return QelCommonEntBase::IsUnlock() && !QelInfiniteGiftService::Instance().InfiniteGiftDataList().empty();
}

std::int64_t QelHomeEnt_Infinite::EndTime()
{
    return QelInfiniteGiftService::Instance().InfiniteGiftStorage().mGiftTimesEnd;
}

void QelHomeEnt_Infinite::ShowBtn()
{
    QelInfiniteGiftService::Instance().CheckGiftEndTime();
    QelCommonEntBase::ShowBtn();
}

}
