#include "game/Modules/UI/Shop/Service/PurchaseRecord.h"

#include "engine/base/Format.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"

#include <algorithm>
#include <numeric>

using Qel::QelPayData;
using Qel::QelTimeUtils;

namespace Lumara {

void PurchaseRecord::InitRecord()
{
    mPayDataList = GameEntry::Setting->GetObject<QelPayDataList>(mPayStorageKey);
    if (mPayDataList.CurrTime > 0)
        BeginPayDay();
    SavePayDB();
}

void PurchaseRecord::AddPayDB(const QelPayData& data)
{
    if (data.mPayId <= 0)
        return;
    const QelPayDBData purchase{data.mPayId,
                                data.mPayType,
                                data.mType,
                                data.mProductId,
                                data.mPurchaseTime,
                                data.mPriceAmountMicros,
                                data.mPriceCurrencyCode,
                                data.mOrderId};
    BeginPayDay();
    mPayDataList.PayDataList.push_back(purchase);
    mPayDataList.DayPayDataList.push_back(purchase);
    mPayDataList.LastBuyTime = QelTimeUtils::CurrentTimeMillis();
    SavePayDB();

    Qel::QelAnalyticsBase& analytics = *GameEntry::Analytics;
    analytics.UserSetData("user_pay", GetPaySuccessCount(), false);
    analytics.UserSetData("total_purchase_amount", Engine::Format("{0}", GetPaySuccessAmount()), false);
    analytics.UserSetData("24h_purchase_amount", Engine::Format("{0}", GetDayPaySuccessAmount()), true);
}

// A day lasts 24 hours from the first look after the one before.
void PurchaseRecord::BeginPayDay()
{
    if (!OfferWindow::IsDayOver(mPayDataList.CurrTime))
        return;
    mPayDataList.DayPayDataList.clear();
    mPayDataList.CurrTime = QelTimeUtils::CurrentTimeMillis();
}

void PurchaseRecord::SavePayDB() const
{
    GameEntry::Setting->SetObject(mPayStorageKey, mPayDataList);
}

float PurchaseRecord::AmountOf(const std::vector<QelPayDBData>& purchases) const
{
    return std::accumulate(purchases.begin(), purchases.end(), 0.0f, [this](float sum, const QelPayDBData& purchase) {
        const QelShopData* item = GetShopData(purchase.mPayId);
        return sum + (item ? item->Info().Cost : 0);
    });
}

int PurchaseRecord::GetLastBuy() const
{
    if (mPayDataList.LastBuyTime <= 0)
        return 0;
    return int((QelTimeUtils::CurrentTimeMillis() - mPayDataList.LastBuyTime) / OfferWindow::Hour);
}

bool PurchaseRecord::IsReissue(int shopId) const
{
    return std::ranges::count(ReissuePayDataId, shopId) > 0;
}

}
