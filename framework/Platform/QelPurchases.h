#pragma once

#include "engine/base/Delegate.h"
#include "framework/Platform/QelPayData.h"

#include <functional>
#include <optional>

namespace Qel {

// Sees to it that whoever pays gets what he paid for, and gets it once, however late and in whatever form the store
// answers.
//
// An answer goes to the purchase that waits for it. A paid one that nobody waits for (the game was started anew, the
// purchase was given up) goes to the shop; until the shop stands it is kept with the player's data. So is one that
// couldn't be delivered, until the next start. What was handed over is remembered for good, as stores like to repeat
// themselves.
//
// The store only knows prices. What an order is for, its note says, which is kept with it. A payment means the newest
// order at its price that was placed before it and not given yet.
class QelPurchases : public Engine::Object
{
public:
    // Answers whether it delivered what was paid for. What it grants is stored together with the word that it did.
    using PayCallBack = Engine::Delegate<bool(const QelPayData&)>;
    // Hears the order's note too; an empty one when nothing was ordered here.
    using ShopCallBack = Engine::Delegate<bool(const QelPayData&, const std::string& note)>;
    using RestoreCallBack = Engine::Delegate<void(const QelPayList&)>;

    // Milliseconds for which a purchase keeps the next one waiting, not counting the time in the store. Whoever can tap
    // on something else has left that, and it answers within a moment then; if not, its answer is the shop's once the
    // next purchase has begun.
    static constexpr std::int64_t LongestWait = 15'000;

    // False while another purchase waits for its answer.
    bool Begin(int payId, PayCallBack callBack, const std::string& note = {});
    bool IsWaiting() const;
    void OnPause(bool isPaused); // the player turned to another program, as the store is one, or is back

    void BeginRestore(RestoreCallBack callBack) { mRestore = std::move(callBack); }
    bool IsRestoring() const { return bool(mRestore); }

    // From now on the shop takes what nobody waits for, at once what was kept for it.
    void SetShop(ShopCallBack shop);

    // A record or a list of them, as a JSON text.
    void TakeAnswer(std::string_view text);

    // For logs: everything but the token.
    static std::string Describe(const QelPayData& data);

private:
    struct Waiting
    {
        int payId;
        PayCallBack callBack;
        std::int64_t since;
    };
    // What the store has said about an order. It may find a payment all the same.
    enum class Word
    {
        None,
        Failed,
        Cancelled
    };
    struct Order
    {
        int mPayId = 0;
        std::string mNote;
        std::int64_t mTime = 0;
        Word mWord = Word::None;
        MEMBERS(Order, mPayId, mNote, mTime, mWord)
    };
    struct Paid : QelPayData
    {
        Paid() = default;
        Paid(const QelPayData& data, std::string note) : QelPayData(data), mNote(std::move(note)) { mToken.clear(); }
        std::string mNote;
        MEMBERS_AND_BASE(Paid, QelPayData, mNote)
    };
    struct Book // what outlives a restart
    {
        std::vector<Paid> mKept;
        std::vector<Paid> mFailed;        // to be delivered: not in this run
        std::vector<std::string> mOrders; // handed over, as the store numbers them
        std::vector<Order> mPlaced;       // for which nobody has paid yet
        MEMBERS(Book, mKept, mFailed, mOrders, mPlaced)
    };
    using Give = std::function<bool(const QelPayData& data, const std::string& note)>;

    bool IsForWaiting(const QelPayData& data) const;
    void TakeRecord(const QelPayList& answer);
    void TakeList(const QelPayList& list);
    void AnswerWaiting(QelPayData data);
    void AnswerRestore(const QelPayList& list);
    void Keep(const QelPayData& data);
    void DeliverKept();
    void Write(const QelPayData& data, std::int64_t placedUntil);
    void HandOver(const QelPayData& data, const Give& give);
    bool IsKnown(const QelPayData& data);
    Order* Newest(int payId, Word word, std::int64_t placedUntil = INT64_MAX);
    std::string TakeNote(int payId, std::int64_t placedUntil);
    void Refuse(const QelPayData& data);

    Book& Open();
    void Store();

    std::optional<Waiting> mWaiting;
    RestoreCallBack mRestore;
    ShopCallBack mShop;
    Book mBook;
    bool mIsRead = false;
    bool mIsAway = false;
};

}
