#include "game/Modules/UI/Shop/Service/QelDiscountService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"

namespace Lumara {

const QelDiscountData* QelDiscountService::GetShopToDiscountData(int shopId) const
{
    for (const auto& [id, discount] : mDiscountData) {
        if (discount.mShopId == shopId)
            return &discount;
    }
    return nullptr;
}

bool QelDiscountService::isActionTime(const QelDiscountData* discount)
{
    const std::int64_t now = Qel::QelTimeUtils::CurrentTimeMillis();
    return discount && discount->mPreviewEndTime < now && now <= discount->mEndTime;
}

void QelDiscountService::AppBuyCheckDiscountData(QelShopData* data, bool)
{
    for (auto& [id, discount] : mDiscountData) {
        if (discount.mShopId == data->InfoId()) {
            discount.mIsBuy = true;
            return;
        }
    }
}

}
