/*
 * Keeps the purchases made for money in the settings, in one list for all time and one for the
 * current day, and reports the sums to analytics. InitRecord loads both lists and has to come
 * first, as saving before it would overwrite the stored ones. AddPayDB adds to both, and
 * BeginPayDay empties the day's list once the day is over. Sums are not stored but added up from
 * the shop table when asked for.
 */
#include "game/Modules/UI/Shop/Service/PurchaseRecord.h"

#include "engine/base/Format.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "kit/Tables.h"

#include <algorithm>
#include <numeric>

using Qel::QelGameEntryBase;
using Qel::QelPayData;
using Qel::QelTimeUtils;

namespace Lumara {

void PurchaseRecord::InitRecord()
{
    mPayDataList = QelGameEntryBase::Setting->GetObject<QelPayDataList>(mPayStorageKey);
    // 0 until the first purchase, which begins the first day.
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
    // Before the purchase is added, or it would be cleared away together with the old day.
    BeginPayDay();
    mPayDataList.PayDataList.push_back(purchase);
    mPayDataList.DayPayDataList.push_back(purchase);
    mPayDataList.LastBuyTime = QelTimeUtils::CurrentTimeMillis();
    SavePayDB();

    // After the lists have grown, so that the figures include this purchase.
    Qel::QelAnalyticsBase& analytics = *GameEntry::Analytics;
    analytics.UserSetData("user_pay", GetPaySuccessCount(), true);
    analytics.UserSetData("total_purchase_amount", Engine::Format("{0}", GetPaySuccessAmount()), true);
    analytics.UserSetData("24h_purchase_amount", Engine::Format("{0}", GetDayPaySuccessAmount()), true);
}

// A day lasts 24 hours from the first look after the one before.
void PurchaseRecord::BeginPayDay()
{
    // Looked at only at the start and with a purchase; asking for the day's amount doesn't begin a
    // new day.
    if (!Days::IsOver(mPayDataList.CurrTime))
        return;
    mPayDataList.DayPayDataList.clear();
    mPayDataList.CurrTime = QelTimeUtils::CurrentTimeMillis();
}

void PurchaseRecord::SavePayDB() const
{
    QelGameEntryBase::Setting->SetObject(mPayStorageKey, mPayDataList);
}

float PurchaseRecord::AmountOf(const std::vector<QelPayDBData>& purchases)
{
    return std::accumulate(purchases.begin(), purchases.end(), 0.0f, [](float sum, const QelPayDBData& purchase) {
        // Counts what the row costs now, not what the store took. A purchase whose row is gone
        // adds 0, so the sum can change with the table.
        const auto* item = QelGameEntryBase::DataTable->Find<QelShopInfo>(purchase.mPayId);
        return sum + (item ? item->Cost : 0);
    });
}

int PurchaseRecord::GetLastBuy() const
{
    if (mPayDataList.LastBuyTime <= 0)
        return 0;
    // Whole hours: 90 minutes give 1, and 59 minutes give 0, just like no purchase at all.
    return int((QelTimeUtils::CurrentTimeMillis() - mPayDataList.LastBuyTime) / Days::Hour);
}

bool PurchaseRecord::IsReissue(int shopId) const
{
    return std::ranges::count(ReissuePayDataId, shopId) > 0;
}

}
