#include "framework/Platform/QelPurchases.h"

#include "engine/base/Value.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Settings.h"

#include <algorithm>

namespace Qel {

namespace {

constexpr const char* StorageKey = "QelPurchasesKey";
// Some ways to pay take days: no reason to close the shop until then.
constexpr std::int64_t LongestWait = 10 * 60 * 1000;

}

bool QelPurchases::IsWaiting() const
{
    return mWaiting && mWaiting->callBack && QelTimeUtils::CurrentTimeMillis() - mWaiting->since < LongestWait;
}

bool QelPurchases::Begin(int payId, PayCallBack callBack)
{
    if (IsWaiting())
        return false;
    mWaiting = {payId, std::move(callBack), QelTimeUtils::CurrentTimeMillis()};
    return true;
}

void QelPurchases::SetShop(PayCallBack shop)
{
    mShop = std::move(shop);
    DeliverKept();
}

void QelPurchases::TakeAnswer(std::string_view text)
{
    QelPayList answer;
    bool isList = false;
    try {
        isList = Engine::ParseJson(text)["mValue"].Is<Engine::ValueList>();
        if (isList)
            answer = QelModelBase::Create<QelPayList>(text);
        else
            answer.mValue.push_back(QelModelBase::Create<QelPayData>(text));
    } catch (const Engine::JsonError&) {
        return QelDebug::Error("the store's answer can't be read"); // what the error quotes may be the token
    }
    for (const QelPayData& data : answer.mValue)
        QelDebug::LogD("PaymentReturnData={0}", Describe(data));
    isList ? TakeList(answer) : TakeRecord(answer);
}

void QelPurchases::TakeRecord(const QelPayList& answer)
{
    const QelPayData& data = answer.mValue.front();
    if (IsForWaiting(data))
        return AnswerWaiting(data);
    const bool isForRestore = !IsWaiting();
    Keep(data);
    if (isForRestore)
        AnswerRestore(answer);
}

void QelPurchases::TakeList(const QelPayList& list)
{
    const auto isNew = [this](const QelPayData& data) {
        return IsForWaiting(data) && data.IsPaid() && !IsKnown(data.mOrderId);
    };
    auto bought = std::ranges::find_if(list.mValue, isNew);
    // What is restored may hold an earlier purchase of the same thing, which doesn't answer the new one.
    if (bought == list.mValue.end() && !IsRestoring())
        bought = std::ranges::find_if(list.mValue, [this](const QelPayData& data) { return IsForWaiting(data); });
    const std::ptrdiff_t place = bought - list.mValue.begin();
    if (bought != list.mValue.end())
        AnswerWaiting(*bought);

    for (std::ptrdiff_t i = 0; i < std::ssize(list.mValue); ++i) {
        // Without an order id nobody could tell whether it was handed over long ago.
        if (i != place && !list.mValue[std::size_t(i)].mOrderId.empty())
            Keep(list.mValue[std::size_t(i)]);
    }
    AnswerRestore(list);
}

// An answer that names no purchase can only mean the one that waits.
bool QelPurchases::IsForWaiting(const QelPayData& data) const
{
    return mWaiting && mWaiting->callBack && (data.mPayId == mWaiting->payId || data.mPayId == 0);
}

void QelPurchases::AnswerWaiting(QelPayData data)
{
    // Taken out first: whoever is called may begin the next purchase.
    const Waiting waiting = *std::exchange(mWaiting, std::nullopt);
    data.mPayId = waiting.payId;
    if (data.IsPaid() && IsKnown(data.mOrderId))
        data.mStatus = CallBackStatus::CALL_BILLING_ALREADY_OWNED;
    if (!data.IsPaid())
        return waiting.callBack(data);
    Write(data);
    HandOver(data, waiting.callBack);
}

void QelPurchases::AnswerRestore(const QelPayList& list)
{
    if (const RestoreCallBack callBack = std::exchange(mRestore, nullptr))
        callBack(list);
}

void QelPurchases::Keep(const QelPayData& data)
{
    if (!data.IsPaid() || IsKnown(data.mOrderId))
        return;
    Write(data);
    DeliverKept();
}

void QelPurchases::DeliverKept()
{
    while (mShop && !Open().mKept.empty())
        HandOver(QelPayData(mBook.mKept.front()), mShop);
}

// First it goes to the disk as kept. The order id then goes there together with what the callback grants: if the game
// dies in between, the purchase is still there at the next start.
void QelPurchases::Write(const QelPayData& data)
{
    Open().mKept.push_back(data);
    mBook.mKept.back().mToken.clear();
    Store();
    if (QelGameEntryBase::Setting)
        QelGameEntryBase::Setting->Save();
}

void QelPurchases::HandOver(const QelPayData& data, const PayCallBack& callBack)
{
    const auto place = std::ranges::find_if(mBook.mKept, [&](const QelPayData& kept) {
        return kept.mOrderId == data.mOrderId && kept.mPayId == data.mPayId;
    });
    mBook.mKept.erase(place);
    if (!data.mOrderId.empty())
        mBook.mOrders.push_back(data.mOrderId);
    Store();
    Engine::Guarded("purchase", [&] { callBack(data); });
    if (QelGameEntryBase::Setting)
        QelGameEntryBase::Setting->Save();
}

bool QelPurchases::IsKnown(const std::string& orderId)
{
    if (orderId.empty())
        return false;
    const Book& book = Open();
    return std::ranges::count(book.mOrders, orderId) > 0 ||
           std::ranges::count(book.mKept, orderId, &QelPayData::mOrderId) > 0;
}

std::string QelPurchases::Describe(const QelPayData& data)
{
    return Engine::Format("pay id {0}, status {1}, order {2}", data.mPayId, int(data.mStatus), data.mOrderId);
}

QelPurchases::Book& QelPurchases::Open()
{
    if (mIsRead || !QelGameEntryBase::Setting)
        return mBook;
    mIsRead = true;
    auto stored = QelGameEntryBase::Setting->GetObject<Book>(StorageKey);
    // Answers may have come before there were settings.
    std::ranges::move(mBook.mKept, std::back_inserter(stored.mKept));
    std::ranges::move(mBook.mOrders, std::back_inserter(stored.mOrders));
    return mBook = std::move(stored);
}

void QelPurchases::Store()
{
    if (QelGameEntryBase::Setting)
        QelGameEntryBase::Setting->SetObject(StorageKey, Open());
}

}
