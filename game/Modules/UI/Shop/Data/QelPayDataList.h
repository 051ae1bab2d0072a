#pragma once

#include "framework/Platform/QelPayData.h"

namespace Lumara {

// One purchase for money, as the player's history keeps it.
struct QelPayDBData
{
    int mPayId = 0; // the shop's row that was sold
    Qel::QelPayType mPayType{};
    Qel::QelPayType mType{};
    std::string mProductId;
    std::int64_t mPurchaseTime = 0;
    std::int64_t mPriceAmountMicros = 0;
    std::string mPriceCurrencyCode;
    std::string mOrderId;

    MEMBERS(QelPayDBData, mPayId, mPayType, mType, mProductId, mPurchaseTime, mPriceAmountMicros, mPriceCurrencyCode,
            mOrderId)
};

// Everything that the player has bought for money.
struct QelPayDataList
{
    std::vector<QelPayDBData> PayDataList;
    std::vector<QelPayDBData> DayPayDataList; // those of the current day, which is 24 hours long
    std::int64_t CurrTime = 0;                // when that day began
    std::int64_t LastBuyTime = 0;

    MEMBERS(QelPayDataList, PayDataList, DayPayDataList, CurrTime, LastBuyTime)
};

}
