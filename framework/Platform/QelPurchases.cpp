#include "framework/Platform/QelPurchases.h"

#include "engine/base/Crypto.h"
#include "engine/base/Value.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"

#include <algorithm>

namespace Qel {

namespace {

constexpr const char* StorageKey = "QelPurchasesKey";

// Not every purchase has an order id. Whatever else tells it from others stands in; of the token, which is a secret,
// only its check sum.
std::string OrderOf(const QelPayData& data)
{
    if (!data.mOrderId.empty())
        return data.mOrderId;
    if (!data.mToken.empty())
        return "token " + Engine::Sha256(data.mToken);
    return data.mPurchaseTime > 0 ? Engine::Format("{0} at {1}", data.mPayId, data.mPurchaseTime) : "";
}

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
    Open().mAsked.push_back(payId);
    Store();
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
    for (QelPayData& data : answer.mValue) {
        data.mOrderId = OrderOf(data);
        QelDebug::LogD("PaymentReturnData={0}", Describe(data));
    }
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
    const auto isNew = [this](const QelPayData& data) { return IsForWaiting(data) && data.IsPaid() && !IsKnown(data); };
    auto bought = std::ranges::find_if(list.mValue, isNew);
    // What is restored may hold an earlier purchase of the same thing, which doesn't answer the new one.
    if (bought == list.mValue.end() && !IsRestoring())
        bought = std::ranges::find_if(list.mValue, [this](const QelPayData& data) { return IsForWaiting(data); });
    const std::ptrdiff_t place = bought - list.mValue.begin();
    if (bought != list.mValue.end())
        AnswerWaiting(*bought);

    for (std::ptrdiff_t i = 0; i < std::ssize(list.mValue); ++i) {
        if (i != place)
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
    if (data.IsPaid() && IsKnown(data))
        data.mStatus = CallBackStatus::CALL_BILLING_ALREADY_OWNED;
    else
        CountAnswer(data.mPayId);
    if (data.IsPaid()) {
        Write(data);
        HandOver(data, waiting.callBack);
    } else {
        Store();
        waiting.callBack(data);
    }
}

void QelPurchases::AnswerRestore(const QelPayList& list)
{
    if (const RestoreCallBack callBack = std::exchange(mRestore, nullptr))
        callBack(list);
}

void QelPurchases::Keep(const QelPayData& data)
{
    if (data.IsPaid() && IsKnown(data))
        return;
    CountAnswer(data.mPayId);
    if (!data.IsPaid())
        return Store();
    Write(data);
    DeliverKept();
}

void QelPurchases::DeliverKept()
{
    while (mShop && !Open().mKept.empty())
        HandOver(QelPayData(mBook.mKept.front()), mShop);
}

// First it goes to the disk as kept. That it was handed over goes there together with what the callback grants: if the
// game dies in between, the purchase is still there at the next start.
void QelPurchases::Write(const QelPayData& data)
{
    Open().mKept.push_back(data);
    mBook.mKept.back().mToken.clear();
    Store();
}

void QelPurchases::HandOver(const QelPayData& data, const PayCallBack& callBack)
{
    std::optional<QelSettingHelper::Step> step;
    if (QelGameEntryBase::Setting)
        step.emplace(*QelGameEntryBase::Setting);
    // Noted first: whoever is called may buy something himself, or the store repeat itself.
    const auto isSame = [&](const QelPayData& kept) {
        return kept.mOrderId == data.mOrderId && kept.mPayId == data.mPayId;
    };
    const auto place = std::ranges::find_if(mBook.mKept, isSame);
    QelPayData kept = std::move(*place);
    mBook.mKept.erase(place);
    if (!data.mOrderId.empty())
        mBook.mOrders.push_back(data.mOrderId);

    bool isDelivered = false;
    Engine::Guarded("purchase", [&] { isDelivered = callBack(data); });
    if (!isDelivered) {
        QelDebug::Error("not delivered, so it is kept for the next start: " + Describe(data));
        std::erase(mBook.mOrders, data.mOrderId);
        mBook.mFailed.push_back(std::move(kept));
    }
    Store();
}

// What nothing tells from others of its kind is new as long as the store owes an answer for one.
bool QelPurchases::IsKnown(const QelPayData& data)
{
    const Book& book = Open();
    if (data.mOrderId.empty())
        return std::ranges::count(book.mAsked, data.mPayId) == 0;
    return std::ranges::count(book.mOrders, data.mOrderId) > 0 ||
           std::ranges::count(book.mKept, data.mOrderId, &QelPayData::mOrderId) > 0 ||
           std::ranges::count(book.mFailed, data.mOrderId, &QelPayData::mOrderId) > 0;
}

// The store owes one less; stored together with what it answered.
void QelPurchases::CountAnswer(int payId)
{
    std::vector<int>& asked = Open().mAsked;
    const auto place = std::ranges::find(asked, payId);
    if (place != asked.end())
        asked.erase(place);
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
    std::ranges::move(std::exchange(stored.mFailed, {}), std::back_inserter(stored.mKept));
    // Answers may have come before there were settings.
    std::ranges::move(mBook.mKept, std::back_inserter(stored.mKept));
    std::ranges::move(mBook.mOrders, std::back_inserter(stored.mOrders));
    std::ranges::move(mBook.mAsked, std::back_inserter(stored.mAsked));
    return mBook = std::move(stored);
}

void QelPurchases::Store()
{
    if (!QelGameEntryBase::Setting)
        return;
    QelGameEntryBase::Setting->SetObject(StorageKey, Open());
    QelGameEntryBase::Setting->Save();
}

}
