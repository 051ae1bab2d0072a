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
constexpr std::int64_t ClocksDiffer = 10 * 60'000; // at most, the phone's and the store's, where they are right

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
    return mWaiting && mWaiting->callBack &&
           (mIsAway || QelTimeUtils::CurrentTimeMillis() - mWaiting->since < LongestWait);
}

// Only the first way back is one from the store: a purchase that is never answered lets go of the others in the end.
void QelPurchases::OnPause(bool isPaused)
{
    const bool wasAway = std::exchange(mIsAway, isPaused && IsWaiting());
    if (wasAway && !isPaused && mWaiting)
        mWaiting->since = QelTimeUtils::CurrentTimeMillis();
}

bool QelPurchases::Begin(int payId, PayCallBack callBack, const std::string& note)
{
    if (IsWaiting())
        return false;
    mWaiting = {payId, std::move(callBack), QelTimeUtils::CurrentTimeMillis()};
    Open().mPlaced.push_back({payId, note, mWaiting->since});
    Store();
    return true;
}

void QelPurchases::SetShop(ShopCallBack shop)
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
        if (data.IsPaid())
            QelTimeUtils::HearDate(data.mPurchaseTime);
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
    if (data.IsPaid() && !IsKnown(data)) {
        Write(data, INT64_MAX);
        return HandOver(data, [&](const QelPayData& paid, const std::string&) { return waiting.callBack(paid); });
    }
    if (data.IsPaid())
        data.mStatus = CallBackStatus::CALL_BILLING_ALREADY_OWNED; // its own answer may still come
    else
        Refuse(data);
    waiting.callBack(data);
}

void QelPurchases::AnswerRestore(const QelPayList& list)
{
    if (const RestoreCallBack callBack = std::exchange(mRestore, nullptr))
        callBack(list);
}

void QelPurchases::Keep(const QelPayData& data)
{
    if (!data.IsPaid())
        return Refuse(data);
    if (IsKnown(data))
        return;
    Write(data, data.mPurchaseTime > 0 ? QelTimeUtils::FromCalendar(data.mPurchaseTime) + ClocksDiffer : INT64_MAX);
    DeliverKept();
}

void QelPurchases::DeliverKept()
{
    while (mShop && !Open().mKept.empty())
        HandOver(QelPayData(mBook.mKept.front()), mShop);
}

// First it goes to the disk as kept. That it was handed over goes there together with what the callback grants: if the
// game dies in between, the purchase is still there at the next start.
void QelPurchases::Write(const QelPayData& data, std::int64_t placedUntil)
{
    Open().mKept.emplace_back(data, TakeNote(data.mPayId, placedUntil));
    Store();
}

void QelPurchases::HandOver(const QelPayData& data, const Give& give)
{
    std::optional<QelSettingHelper::Step> step;
    if (QelGameEntryBase::Setting)
        step.emplace(*QelGameEntryBase::Setting);
    // Noted first: whoever is called may buy something himself, or the store repeat itself.
    const auto isSame = [&](const Paid& kept) { return kept.mOrderId == data.mOrderId && kept.mPayId == data.mPayId; };
    const auto place = std::ranges::find_if(mBook.mKept, isSame);
    Paid kept = std::move(*place);
    mBook.mKept.erase(place);
    if (!data.mOrderId.empty())
        mBook.mOrders.push_back(data.mOrderId);

    bool isDelivered = false;
    Engine::Guarded("purchase", [&] { isDelivered = give(data, kept.mNote); });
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
        return !Newest(data.mPayId, Word::None);
    return std::ranges::count(book.mOrders, data.mOrderId) > 0 ||
           std::ranges::count(book.mKept, data.mOrderId, &QelPayData::mOrderId) > 0 ||
           std::ranges::count(book.mFailed, data.mOrderId, &QelPayData::mOrderId) > 0;
}

// --- Orders

QelPurchases::Order* QelPurchases::Newest(int payId, Word word, std::int64_t placedUntil)
{
    std::vector<Order>& placed = Open().mPlaced;
    const auto order = std::find_if(placed.rbegin(), placed.rend(), [&](const Order& other) {
        return other.mPayId == payId && other.mWord == word && other.mTime <= placedUntil;
    });
    return order == placed.rend() ? nullptr : &*order;
}

// Of the order that was paid for, which is over with that.
std::string QelPurchases::TakeNote(int payId, std::int64_t placedUntil)
{
    Order* order = Newest(payId, Word::None, placedUntil);
    // The phone's clock may be wrong by any amount. Whoever has said no himself is the last to have paid after all.
    for (const Word word : {Word::None, Word::Failed, Word::Cancelled}) {
        if (!order)
            order = Newest(payId, word);
    }
    if (!order)
        return {};
    std::string note = std::move(order->mNote);
    mBook.mPlaced.erase(mBook.mPlaced.begin() + (order - mBook.mPlaced.data()));
    return note;
}

// The last order about which the store has said so stands for all before it. If it has said so about the newest one
// already, it only repeats itself, and those before it are still open.
void QelPurchases::Refuse(const QelPayData& data)
{
    std::vector<Order>& placed = Open().mPlaced;
    const auto newest =
        std::find_if(placed.rbegin(), placed.rend(), [&](const Order& order) { return order.mPayId == data.mPayId; });
    if (newest == placed.rend() || newest->mWord != Word::None)
        return;
    Order refused = std::move(*newest);
    refused.mWord = data.mStatus == CallBackStatus::CALL_CANCEL ? Word::Cancelled : Word::Failed;
    placed.erase(std::next(newest).base());
    std::erase_if(placed,
                  [&](const Order& other) { return other.mPayId == refused.mPayId && other.mWord == refused.mWord; });
    placed.push_back(std::move(refused));
    Store();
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
    std::ranges::move(mBook.mPlaced, std::back_inserter(stored.mPlaced));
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
