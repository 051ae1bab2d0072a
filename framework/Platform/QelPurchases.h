#pragma once

#include "engine/base/Delegate.h"
#include "framework/Platform/QelPayData.h"

#include <optional>

namespace Qel {

// Sees to it that whoever pays gets what he paid for, and gets it once, however late and in whatever form the store
// answers.
//
// An answer goes to the purchase that waits for it. A paid one that nobody waits for (the game was started anew, the
// purchase was given up) goes to the shop; until the shop stands it is kept with the player's data. So is one that
// couldn't be delivered, until the next start. What was handed over is remembered for good, as stores like to repeat
// themselves.
class QelPurchases : public Engine::Object
{
public:
    // Answers whether it delivered what was paid for. What it grants is stored together with the word that it did.
    using PayCallBack = Engine::Delegate<bool(const QelPayData&)>;
    using RestoreCallBack = Engine::Delegate<void(const QelPayList&)>;

    // Milliseconds for which a purchase keeps the next one waiting. Whoever can tap on something else has left the
    // store, which answers within a moment then; if not, its answer is the shop's once the next purchase has begun.
    static constexpr std::int64_t LongestWait = 15'000;

    // False while another purchase waits for its answer.
    bool Begin(int payId, PayCallBack callBack);
    bool IsWaiting() const;

    void BeginRestore(RestoreCallBack callBack) { mRestore = std::move(callBack); }
    bool IsRestoring() const { return bool(mRestore); }

    // From now on the shop takes what nobody waits for, at once what was kept for it.
    void SetShop(PayCallBack shop);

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
    struct Book // what outlives a restart
    {
        std::vector<QelPayData> mKept;
        std::vector<QelPayData> mFailed;  // to be delivered: not in this run
        std::vector<std::string> mOrders; // handed over
        std::vector<int> mAsked;          // pay ids of purchases without an answer
        MEMBERS(Book, mKept, mFailed, mOrders, mAsked)
    };

    bool IsForWaiting(const QelPayData& data) const;
    void TakeRecord(const QelPayList& answer);
    void TakeList(const QelPayList& list);
    void AnswerWaiting(QelPayData data);
    void AnswerRestore(const QelPayList& list);
    void Keep(const QelPayData& data);
    void DeliverKept();
    void Write(const QelPayData& data);
    void HandOver(const QelPayData& data, const PayCallBack& callBack);
    bool IsKnown(const QelPayData& data);
    void CountAnswer(int payId);

    Book& Open();
    void Store();

    std::optional<Waiting> mWaiting;
    RestoreCallBack mRestore;
    PayCallBack mShop;
    Book mBook;
    bool mIsRead = false;
};

}
