#pragma once

#include "framework/Definition/Enums.h"
#include "framework/Model/QelModelBase.h"

namespace Qel {

// What somebody wants to buy for money.
class QelPayParam : public QelModelBase
{
public:
    int mPayId = 0; // the shop's row
    QelPayType mPayType{};
    std::string mServiceOrder;

    MEMBERS_AND_BASE(QelPayParam, QelModelBase, mPayId, mPayType, mServiceOrder)
};

// One purchase, as the store tells of it.
class QelPayData : public QelModelBase
{
public:
    int mPayPlatform = 0;
    int mPayId = 0;
    QelPayType mPayType{}; // as asked for
    QelPayType mType{};    // as the store has it
    CallBackStatus mStatus{};
    std::string mProductId;
    std::string mPrice;
    std::int64_t mPurchaseTime = 0;
    std::int64_t mPriceAmountMicros = 0;
    std::string mPriceCurrencyCode;
    std::string mOfferPrice;
    std::int64_t mOfferPriceAmountMicros = 0;
    std::string mOfferPriceCurrencyCode;
    int mQuantity = 0;
    std::string mOrderId;
    std::string mToken; // proves the purchase to the store: never logged, never stored

    bool IsPaid() const { return mStatus == CallBackStatus::CALL_SUCCESS; }

    MEMBERS_AND_BASE(QelPayData, QelModelBase, mPayPlatform, mPayId, mPayType, mType, mStatus, mProductId, mPrice,
                     mPurchaseTime, mPriceAmountMicros, mPriceCurrencyCode, mOfferPrice, mOfferPriceAmountMicros,
                     mOfferPriceCurrencyCode, mQuantity, mOrderId, mToken)
};

// Several of them: what was bought earlier, or what is for sale.
class QelPayList : public QelModelBase
{
public:
    std::vector<QelPayData> mValue;
    int mType = 0;

    MEMBERS_AND_BASE(QelPayList, QelModelBase, mValue, mType)
};

}
