/*
 * Checks who is handed a purchase when the store answers: the buyer who waits for it, or the shop
 * if nobody does. Scripts such as "buy 7, answer 7:A" go through Play, which passes each step to
 * Do; Do drives QelPurchases, and the callbacks write what they get into mGiven through Note. Play
 * returns that text to be compared. A "restart" makes a new QelPurchases, so whatever is known
 * afterwards comes from the settings. Begin empties those for each script, while mBroken and the
 * clock carry over from one script to the next.
 */
#include "framework/Platform/QelPurchases.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "tests/framework/FreshGame.h"

using namespace Qel;

namespace {

constexpr const char* Token = "t0ken";

// "7:A" is a paid purchase of 7 with order A, "7" one that the player has cancelled, "7!" one that failed. Without an
// order, "7:#x" has a token, "7:@5" a time, and "7:" nothing else. "7:A:30" was paid half an hour ago.
QelPayData Purchase(const std::string& text)
{
    const std::vector<std::string> parts = Engine::Split(text, ':');
    QelPayData data;
    // The conversion stops at the first character that is no digit, so "7!" gives 7 too. The
    // exclamation mark counts only in entries without a colon.
    data.mPayId = std::stoi(parts[0]);
    if (parts.size() < 2)
        return data.mStatus = text.ends_with('!') ? CallBackStatus::CALL_FALIED : CallBackStatus::CALL_CANCEL, data;
    data.mStatus = CallBackStatus::CALL_SUCCESS;
    // "7:A:30" is dated 30 * 60,000 = 1,800,000 ms before the current time, which earlier "wait"
    // steps have moved.
    if (parts.size() > 2)
        data.mPurchaseTime = QelTimeUtils::CurrentTimeMillis() - std::stoi(parts[2]) * 60'000;
    // These two forms leave the order id empty, so that a repeated answer can be recognised only
    // by its token or by its time.
    if (parts[1].starts_with('#'))
        data.mToken = parts[1];
    else if (parts[1].starts_with('@'))
        data.mPurchaseTime = std::stoi(parts[1].substr(1));
    else if (!parts[1].empty())
        data.mOrderId = parts[1], data.mToken = Token;
    return data;
}

class QelPurchasesTest : public FreshGame
{
protected:
    void SetUp() override
    {
        FreshGame::SetUp();
        Begin();
    }

    // The settings are emptied before QelPurchases is made, or it could start with the orders of
    // the script before. mBroken isn't reset here, so a script that says "break 7" has to say
    // "break 0" before it ends.
    void Begin()
    {
        QelGameEntryBase::Setting->RemoveAllSettings();
        mPurchases = std::make_unique<QelPurchases>();
        mBuyer = std::make_unique<Engine::Scope>();
    }

    // Plays the steps and tells who was handed what.
    std::string Play(const std::string& steps)
    {
        for (const std::string& step : Engine::Split(steps, ',')) {
            const std::string text(Engine::Trim(step));
            const std::size_t blank = text.find(' ');
            Do(text.substr(0, blank), blank == std::string::npos ? "" : text.substr(blank + 1));
        }
        // Handing the text over also empties mGiven, so the next script starts with nothing noted.
        return std::exchange(mGiven, {});
    }

    void Do(const std::string& verb, const std::string& what)
    {
        if (verb == "buy") {
            // In "7 x" the number ends at the blank and the rest, "x", is the note that belongs to
            // the order. The shop gets it back with the purchase, the buyer's callback doesn't.
            const std::size_t blank = what.find(' ');
            if (!mPurchases->Begin(std::stoi(what),
                                   {mBuyer.get(), [this](const QelPayData& data) { return Note("buyer", data); }},
                                   blank == std::string::npos ? "" : what.substr(blank + 1)))
                mGiven += "busy ";
        } else if (verb == "answer") {
            // The answer is turned into text first, because TakeAnswer reads text; a list goes
            // through the same entrance.
            mPurchases->TakeAnswer(QelModelBase::Serialization2(Purchase(what)));
        } else if (verb == "list") {
            QelPayList list;
            for (const std::string& entry : Engine::Split(what, ' '))
                list.mValue.push_back(Purchase(entry));
            mPurchases->TakeAnswer(QelModelBase::Serialization2(list));
        } else if (verb == "restore") {
            mPurchases->BeginRestore({mBuyer.get(), [this](const QelPayList& list) {
                                          mGiven += "restored " + std::to_string(list.mValue.size()) + " ";
                                      }});
        } else if (verb == "shop") {
            mPurchases->SetShop({&mShop, [this](const QelPayData& data, const std::string& note) {
                                     return Note("shop", data, note.empty() ? "" : note + " ");
                                 }});
        } else if (verb == "break") {
            mBroken = std::stoi(what);
        } else if (verb == "leave") {
            mBuyer->End();
        } else if (verb == "wait") {
            // Minutes are added to the current time, so waits add up: "wait 20" twice makes 40
            // minutes.
            QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + std::stoi(what) * 60'000);
        } else if (verb == "away" || verb == "back") {
            mPurchases->OnPause(verb == "away");
        } else if (verb == "restart") {
            // The old object is gone before Restart and the new one comes after it, so no callback
            // survives. That is why scripts say "shop" again after "restart".
            mPurchases.reset();
            Restart();
            mPurchases = std::make_unique<QelPurchases>();
        }
    }

    // The result tells QelPurchases whether the purchase was delivered. A paid purchase of the
    // number in mBroken throws before anything is noted, so a failed delivery leaves no trace in
    // mGiven.
    bool Note(const char* who, const QelPayData& data, const std::string& note = {})
    {
        if (data.IsPaid() && data.mPayId == mBroken)
            throw std::runtime_error("the shop is on fire");
        mGiven += std::string(who) + (data.IsPaid() ? " " : " no ") + std::to_string(data.mPayId) + " " + note;
        return data.IsPaid();
    }

    // Both scopes are declared before mPurchases and therefore destroyed after it, so its
    // callbacks never refer to a scope that is already gone.
    std::unique_ptr<Engine::Scope> mBuyer;
    Engine::Scope mShop;
    std::unique_ptr<QelPurchases> mPurchases;
    std::string mGiven;
    int mBroken = 0;
};

}

TEST_F(QelPurchasesTest, WhoeverPaysGetsItOnce)
{
    // In the second script the buyer hears "no 7", so payment B finds nobody waiting and is kept
    // until the shop is set. A purchase blocks the next one for less than a minute: after "wait 1"
    // the 8 may begin, and the late payment of 7 goes to the shop. A minute spent away doesn't
    // count, but another one after coming back does.
    const std::pair<const char*, const char*> cases[] = {
        {"buy 7, answer 7:A", "buyer 7 "},
        {"buy 7, answer 7, answer 7:B, shop", "buyer no 7 shop 7 "},
        {"buy 7, answer 0", "buyer no 7 "}, // the store failed before it knew what for
        // One at a time, and each answer for its own purchase.
        {"buy 7, buy 8, answer 7:C", "busy buyer 7 "},
        {"buy 7, away, wait 1, back, buy 8, answer 7:C", "busy buyer 7 "}, // a password can be long
        {"buy 7, away, wait 1, back, wait 1, away, back, buy 8, answer 8:C", "buyer 8 "},
        {"shop, buy 7, answer 5:D, answer 7:E", "shop 5 buyer 7 "},
        {"buy 7, answer 5, answer 7:F", "buyer 7 "},
        {"buy 7, wait 1, buy 8, answer 7:G, answer 8:H, shop", "buyer 8 shop 7 "},
        // Lists.
        {"buy 7, list 5:I 7:J, shop", "buyer 7 shop 5 "},
        {"shop, restore, list 5:I 7:J", "shop 5 shop 7 restored 2 "}, // on a new phone
        {"buy 7, answer 7:J, buy 7, restore, list 7:J, answer 7:K", "buyer 7 restored 1 buyer 7 "},
        {"restore, answer 7, restore, list 0", "restored 1 restored 1 "},
        // Stores repeat themselves.
        {"buy 7, answer 7:L, answer 7:L, list 7:L, shop", "buyer 7 "},
        {"buy 7, answer 7:L, buy 7, answer 7:L, answer 7:M, shop",
         "buyer 7 buyer no 7 shop 7 "}, // owned already, as far as anybody can tell
        // Also where they give no order id.
        {"buy 7, answer 7:#x, answer 7:#x, shop, list 7:#x, restart, shop, answer 7:#x, answer 7:#y",
         "buyer 7 shop 7 "},
        {"shop, answer 7:@5, answer 7:@5, answer 7:@6", "shop 7 shop 7 "},
        {"shop, buy 7, answer 7:, answer 7:, buy 7, answer 7, answer 7:", "buyer 7 buyer no 7 "},
        {"buy 7, wait 1, buy 7, answer 7:, restart, shop, answer 7:, answer 7:", "buyer 7 shop 7 "},
        // What can't be delivered waits for the next start, and keeps nobody else waiting.
        {"break 7, answer 7:P, answer 8:Q, shop, answer 7:P, buy 7, answer 7:R, break 0, shop, restart, shop",
         "shop 8 shop 7 shop 7 "},
        // Nobody is there any more.
        {"buy 7, restart, answer 7:N, answer 7:N, restart, shop, answer 7:N, restart, shop", "shop 7 "},
        {"buy 7, leave, answer 7:O, shop", "shop 7 "},
    };
    for (const auto& [steps, given] : cases) {
        Begin();
        EXPECT_EQ(Play(steps), given) << steps;
    }
}

TEST_F(QelPurchasesTest, EachPaymentMeansTheNewestOrderAtItsPriceThatIsLeft)
{
    // In the first script payment A takes the newest order of 7, which is y; its repetition takes
    // nothing, B gets x, and C finds no order left and comes without a note. Times narrow the
    // choice: with x ordered at minute 0, y at 20 and the answers at 40, "7:A:35" was paid at 5
    // and means x, while "7:B:10" was paid at 30 and means y.
    const std::pair<const char*, const char*> cases[] = {
        {"buy 7 x, restart, buy 7 y, restart, buy 8 z, answer 7:A, answer 7:A, shop, answer 7:B, answer 7:C",
         "shop 7 y shop 7 x shop 7 "},
        {"buy 7 x, wait 1, buy 7 y, answer 7:A, answer 7:B, shop", "buyer 7 shop 7 x "},
        // It is kept with what couldn't be delivered, whatever is ordered next.
        {"buy 7 x, restart, break 7, shop, answer 7:A, buy 7 y, break 0, restart, shop, answer 7:B",
         "shop 7 x shop 7 y "},
        // An order that nobody has answered, and the one before it is paid at last.
        {"buy 7 x, wait 20, buy 7 y, restart, wait 20, shop, answer 7:A:35, answer 7:B:10", "shop 7 x shop 7 y "},
        {"buy 7 x, restart, shop, answer 7:A:30", "shop 7 x "}, // clocks may be wrong
        // A store may find a payment after all: for what it had failed to sell rather than for what was cancelled.
        {"buy 7 x, answer 7, restart, shop, answer 7:A, answer 7:B", "buyer no 7 shop 7 x shop 7 "},
        {"buy 7 x, answer 7!, shop, buy 7 y, answer 7, answer 7:A, answer 7:B",
         "buyer no 7 buyer no 7 shop 7 x shop 7 y "},
        {"buy 7 x, wait 20, buy 7 y, answer 7, answer 7, shop, answer 7:A, answer 7:B", // it said no to y alone
         "buyer no 7 shop 7 x shop 7 y "},
    };
    for (const auto& [steps, given] : cases) {
        Begin();
        EXPECT_EQ(Play(steps), given) << steps;
    }
}

TEST_F(QelPurchasesTest, TheNextPurchaseMayBeginInsideTheAnswer)
{
    int bought = 0;
    const QelPurchases::PayCallBack second{mBuyer.get(), [&](const QelPayData&) { return ++bought > 0; }};
    // The inner Begin succeeds only if purchase 7 no longer counts as running when its callback is
    // called. If it were refused, answer B would find no buyer and bought would stay 0.
    mPurchases->Begin(7, {mBuyer.get(), [&](const QelPayData&) { return mPurchases->Begin(7, second); }});
    Play("answer 7:A, answer 7:B");
    EXPECT_EQ(bought, 1);
}

// Whoever delivers may save at any time; what lies on the disk is all of the purchase or nothing.
TEST_F(QelPurchasesTest, APurchaseOutlivesACrashWhileItIsHandedOver)
{
    // A new helper loads the file each time, so this shows what a game started now would find, not
    // what the running one has in memory.
    const auto onDisk = [] {
        QelSettingHelper settings;
        settings.Load();
        return std::to_string(settings.GetInt("Gold")) + " " + settings.GetString("QelPurchasesKey");
    };
    const QelPurchases::PayCallBack deliver{mBuyer.get(), [&](const QelPayData&) {
                                                QelGameEntryBase::Setting->Save();
                                                QelGameEntryBase::Setting->SetInt("Gold", 500);
                                                QelGameEntryBase::Setting->Save();
                                                // Gold is 500 in memory and Save has been called,
                                                // yet the disk must still say 0 with the purchase
                                                // kept. After a crash here the purchase would be
                                                // handed over again without the gold having been
                                                // given already.
                                                EXPECT_TRUE(onDisk().starts_with(R"(0 {"mKept":[{)"));
                                                return true;
                                            }};
    mPurchases->Begin(7, deliver);
    Play("answer 7:A");
    // Once the callback has returned true, the gold, the emptied mKept and the remembered order A
    // stand on the disk together.
    const std::string done = R"(500 {"mKept":[],"mFailed":[],"mOrders":["A"],"mPlaced":[]})";
    EXPECT_EQ(onDisk(), done);

    // The same for a purchase that waits for the shop. Order A is remembered from the first half,
    // so without emptying the settings it would pass for a repetition and never be delivered.
    QelGameEntryBase::Setting->RemoveAllSettings();
    mPurchases = std::make_unique<QelPurchases>();
    Play("answer 7:A");
    mPurchases->SetShop({mBuyer.get(), [&](const QelPayData& data, const std::string&) { return deliver(data); }});
    EXPECT_EQ(onDisk(), done);
}

TEST_F(QelPurchasesTest, TheTokenIsNeitherLoggedNorStored)
{
    std::string written;
    const int listener = Engine::AddLogListener(
        [&](Engine::LogKind, std::string_view message, std::string_view) { written += message; });
    QelDebug::SetSwitch(Engine::Delegate<bool()>::Unowned([] { return true; }));
    Play("buy 7, answer 7:A, answer 8:B, list 9:C, answer 7:#t0ken");
    // Two answers that can't be read, one cut off in the middle and one with a list where a number
    // belongs. An error message that quotes its input would give the token away.
    mPurchases->TakeAnswer(std::string("{\"mPayId\":7,\"mToken\":\"") + Token);
    mPurchases->TakeAnswer(std::string("{\"mPayId\":[\"") + Token + "\"]}");
    // The listener refers to the local text, so it has to be removed before the test ends.
    QelDebug::SetSwitch({});
    Engine::RemoveLogListener(listener);

    // Shows that purchases are logged at all; otherwise the search for the token would succeed on
    // an empty log.
    EXPECT_NE(written.find("pay id 7, status 1, order A"), std::string::npos);
    written += QelGameEntryBase::Setting->GetString("QelPurchasesKey");
    EXPECT_EQ(written.find(Token), std::string::npos) << written;
}
