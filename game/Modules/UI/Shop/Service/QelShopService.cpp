#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

void QelShopService::AddPayData(int, const Qel::QelPayData&) {}

int QelShopService::GetPaySuccessCount() const
{
    return 0;
}

float QelShopService::GetPaySuccessAmount() const
{
    return 0;
}

float QelShopService::GetDayPaySuccessAmount() const
{
    return 0;
}

int QelShopService::GetLastBuy() const
{
    return 0;
}

}
