/*
 * Keeps the home page's way to the chain of gifts up to date: it is shown anew when the chain
 * moves and at midnight, takes its end time from the service and counts as locked once no steps
 * are left.
 */
#include "game/Modules/UI/Infinite/View/QelHomeEnt_InfiniteGift.h"

#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_InfiniteGift> sRegistered("QelHomeEnt_InfiniteGift");

void QelHomeEnt_InfiniteGift::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(ChainMoved, &QelHomeEnt_InfiniteGift::ShowBtn);
    Listen(MidnightPassed, &QelHomeEnt_InfiniteGift::ShowBtn); // when chains begin
}

bool QelHomeEnt_InfiniteGift::IsUnlock()
{
    return QelCommonEntBase::IsUnlock() && !QelInfiniteGiftService::Instance().InfiniteGiftDataList().empty();
}

std::int64_t QelHomeEnt_InfiniteGift::EndTime()
{
    return QelInfiniteGiftService::Instance().InfiniteGiftStorage().mGiftTimesEnd;
}

void QelHomeEnt_InfiniteGift::ShowBtn()
{
    // This may begin a new chain, so it comes first; IsUnlock and EndTime then answer for that
    // chain.
    QelInfiniteGiftService::Instance().CheckGiftEndTime();
    QelCommonEntBase::ShowBtn();
}

}
