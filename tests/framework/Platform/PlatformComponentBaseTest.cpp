/*
 * Checks the platform component from both ends: what an operation asks of a recording phone, and
 * what the answers do in the game. Tests call Platform(), compare the calls that phone.Take()
 * returns and empties, then play the phone's part with Tell(), which hands text to a named entry
 * point. Advertisement callbacks add name and status to mHeard, so order, repeats and silence can
 * be read from one string. Much depends on state kept between calls, such as a running video, an
 * open purchase or a waiting login, so the order of the steps matters.
 */
#include "framework/Definition/QelConstant.h"
#include "framework/Network/NetModel/QelNetLoginData.h"
#include "framework/Platform/QelFeedbackMail.h"
#include "framework/Platform/QelJniComponent.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Base.h"
#include "kit/Debugger.h"
#include "kit/Sounds.h"
#include "tests/framework/Platform/PlatformGame.h"
#include "tests/framework/Platform/RecordingPhone.h"

using namespace Qel;

namespace {

class PlatformComponentBaseTest : public PlatformGame
{
protected:
    // A result of an advertisement, as the phone tells it.
    void TellAd(AdsType type, const std::string& placeId, CallBackStatus status)
    {
        QelAdData data;
        data.mType = type;
        data.mPlaceId = placeId;
        data.mStatus = status;
        Tell("OnVideoAdReward", QelModelBase::Serialization2(data));
    }
    // Writes "a1 " for name a and status 1. In the results below 1 is success, 2 failed or
    // refused, 4 cancelled and 15 closed.
    PlatformComponentBase::AdCallBack Note(std::string name)
    {
        return {&Platform(), [this, name = std::move(name)](const QelAdData& data) {
                    mHeard += name + std::to_string(int(data.mStatus)) + " ";
                }};
    }
    std::string Heard() { return std::exchange(mHeard, {}); }

    // Made with the fixture and so before SetUp(), which means the phone is there before the
    // platform component is.
    RecordingPhone phone;
    std::string mHeard;
};

const std::string& Id(const QelSceneText& action)
{
    return action;
}

}

TEST_F(PlatformComponentBaseTest, EachOperationIsACallByName)
{
    using Action = QelConstant::ActionName;
    PlatformComponentBase& p = Platform();
    // The cases share one platform component and run in this order. Each pairs an operation with
    // the full record of calls it may cause: Vibrate(50) sends 150, CheckVersion() sends nothing,
    // and a repeated InitSdk(0) is passed on once while InitSdk(1) goes through. Spelling counts
    // too, as one switch is sent as "true" and another as "True".
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { p.Vibrate(50); }, "Game.vibrate(150)"},
        {[&] { p.CheckVersion(); }, ""},
        {[&] { p.InitSdk(0), p.InitSdk(0), p.InitSdk(1); }, "Game.initSdk(0) Game.initSdk(1)"},
        {[&] { p.ShowAd(AdsType::AT_Banner_Bottom, "home", {}, 3, 4); }, "Base.showAd(2, home, 3, 4)"},
        {[&] { p.CloseAd(2); }, "Base.closeAd(2)"},
        {[&] {
             p.ToPay(7, QelPayType::Sku, {&p, [](const QelPayData&) { return true; }});
         },
         "Base.toPay(7, 2)"},
        {[&] { p.CopyToClipboard("x"); }, "Base.customMethod(" + Id(Action::CopyTextToClipboard) + ", x)"},
        {[&] { p.SetAdBlockingStatus(true); }, "Base.customMethod(" + Id(Action::AdBlocking) + ", true)"},
        {[&] { p.ShowSplashStatus(true); }, "Base.customMethod(" + Id(Action::ShowSplashStatus) + ", True)"},
        {[&] { p.LocalNotification("a", "b", 5); },
         "Base.customMethod(" + Id(Action::LocalNotification) +
             R"(, {"type":"PushContent","title":"a","content":"b","time_long":"5"}))"},
        {[&] { p.RecordCustomException("Bad", "day", ""); },
         "Base.customMethod(" + Id(Action::LogNormal) + ", ) Base.logException(Bad:day, [])"},
        {[&] { p.CheckSubscribeState(); }, "Base.customMethod(" + Id(Action::CheckSubscribeState) + ", )"},
        {[&] { p.RestorePurchases({}); }, "Base.customMethod(" + Id(Action::RestorePurchases) + ", )"},
        {[&] { p.PrivacyPolicy(); }, "Base.customMethod(" + Id(Action::PrivacyPolicy) + ", privacy)"},
        {[&] { p.GotoReview(5); }, "Base.customMethod(" + Id(Action::GotoReview) + ", 5)"},
        {[&] { p.DownloadApp("u"), p.Rate(5), p.ToShare("a", "b", "c"); },
         "Game.downloadApp(u) Game.rate(5) Game.toShare(a, b, c)"},
        {[&] { p.OnProcessAction("start", "a", "b", "c", 0.5f); }, "Base.OnProcessAction(start, a, b, c, 0.5)"},
        {[&] { p.PushRemoteConfigData("{}"); }, "Base.onPushRemoteConfigData({})"},
    };
    for (const auto& [operation, call] : cases) {
        operation();
        EXPECT_EQ(phone.Take(), call);
    }
}

TEST_F(PlatformComponentBaseTest, ThePhoneTakesNumbersAndTextsOnly)
{
    // The truth value becomes 1 and the vector is left out; the order of the rest is kept.
    const Engine::ValueMap values{
        {"flag", true}, {"text", "a"}, {"date", Engine::Vec2{1, 2}}, {"number", 5}, {"price", 0.1}};
    EXPECT_EQ(Engine::ToJson(Engine::Value(QelJniComponent::ToJavaHashMap(values))),
              R"({"flag":1,"text":"a","number":5,"price":0.1})");
}

TEST_F(PlatformComponentBaseTest, WhatThePhoneKnowsIsAskedUntilItAnswers)
{
    // A 0 counts as no answer and is asked again. The 12 is kept, so the later 13 is never seen.
    phone.answers["getVersionCode"] = 0;
    EXPECT_EQ(Platform().GetVersionCode(), 0);
    phone.answers["getVersionCode"] = 12;
    EXPECT_EQ(Platform().GetVersionCode(), 12);
    phone.answers["getVersionCode"] = 13;
    EXPECT_EQ(Platform().GetVersionCode(), 12);

    for (const auto& [answer, isJoined] : {std::pair("", false), {"0", false}, {"false", false}, {"true", true}}) {
        phone.answers["customMethodByString"] = answer;
        EXPECT_EQ(Platform().JoinQQGroup("key"), isJoined) << answer;
    }
}

TEST_F(PlatformComponentBaseTest, OneFullScreenAdvertisementAtATime)
{
    const auto wait = [](int seconds) {
        QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + seconds * 1000);
    };
    Platform().ShowAd(AdsType::AT_RewardVideo, "revive", Note("a"));
    wait(5);
    Platform().ShowAd(AdsType::AT_RewardVideo, "revive", Note("b"));
    Platform().ShowAd(AdsType::AT_Banner_Bottom, "home", Note("banner"));
    // Five seconds after a began it still runs, so b gets status 2 at once without reaching the
    // phone. The banner isn't full screen and passes.
    EXPECT_EQ(Heard(), "b2 ");
    EXPECT_EQ(phone.Take(), "Base.showAd(4, revive, 0, 0) Base.showAd(2, home, 0, 0)");

    // Being shown is no result, so a keeps waiting; the first success ends it and the second finds
    // nobody.
    TellAd(AdsType::AT_RewardVideo, "revive", CallBackStatus::CALL_AD_SHOW);
    TellAd(AdsType::AT_RewardVideo, "revive", CallBackStatus::CALL_SUCCESS);
    TellAd(AdsType::AT_RewardVideo, "revive", CallBackStatus::CALL_SUCCESS);
    EXPECT_EQ(Heard(), "a1 ");

    // One that never ends doesn't block the others for good.
    Platform().ShowConfigAd(AdsType::AT_Reward_IntVideo, "wheel", Note("c"), 0, 0, 0, 0);
    wait(31);
    Platform().ShowConfigAd(AdsType::AT_Interstitial, "level", Note("d"), 0, 0, 0, 0);
    // After 31 seconds d may begin although c got no answer, and c isn't told. The block thus ends
    // somewhere between 5 and 31 seconds.
    EXPECT_EQ(Heard(), "");
    TellAd(AdsType::AT_Interstitial, "level", CallBackStatus::CALL_CLOSE);
    EXPECT_EQ(Heard(), "d15 ");
}

TEST_F(PlatformComponentBaseTest, EachVideoIsAnsweredAlsoWhenTheNextWasWatchedAtTheSamePlace)
{
    for (const char* video : {"silent", "late", "prompt"}) {
        Platform().ShowAd(AdsType::AT_RewardVideo, "shop", Note(video));
        // The player's return frees the way for the next video though no result has come.
        Tell("SimulateBackgroundAction", "0"); // the player is back
    }
    // The newest waiting video gets the first result: prompt takes the 4. The repeated cancel is
    // dropped rather than given to late, which takes the success as the next older one; silent
    // stays unanswered.
    TellAd(AdsType::AT_RewardVideo, "shop", CallBackStatus::CALL_CANCEL);
    TellAd(AdsType::AT_RewardVideo, "shop", CallBackStatus::CALL_CANCEL); // some phones say everything twice
    TellAd(AdsType::AT_RewardVideo, "shop", CallBackStatus::CALL_SUCCESS);
    EXPECT_EQ(Heard(), "prompt4 late1 ");
}

TEST_F(PlatformComponentBaseTest, TheNextVideoMayBeginInsideTheReward)
{
    Platform().ShowAd(AdsType::AT_RewardVideo, "shop", {&Platform(), [this](const QelAdData&) {
                                                            // The finished video must no longer count as running
                                                            // when its callback is called, or this one would be
                                                            // refused with 2. The second success is no repeat
                                                            // here, as a new video began in between.
                                                            Platform().ShowAd(AdsType::AT_RewardVideo, "shop",
                                                                              Note("second"));
                                                        }});
    TellAd(AdsType::AT_RewardVideo, "shop", CallBackStatus::CALL_SUCCESS);
    TellAd(AdsType::AT_RewardVideo, "shop", CallBackStatus::CALL_SUCCESS);
    EXPECT_EQ(Heard(), "second1 ");
}

TEST_F(PlatformComponentBaseTest, ASecondPurchaseIsRefusedWithoutAskingTheStore)
{
    int paid = 0, refused = 0;
    // The counter is above 0 once raised, so this returns true whichever way the purchase went.
    const PlatformComponentBase::PayCallBack count{
        &Platform(), [&](const QelPayData& data) { return ++(data.IsPaid() ? paid : refused) > 0; }};
    Platform().ToPay(7, count);
    Platform().ToPay(8, count);
    // The refusal of 8 comes from the component itself; the store hears of 7 alone, sent with type
    // 0 as none was given.
    EXPECT_EQ(phone.Take(), "Base.toPay(7, 0)");
    EXPECT_EQ(refused, 1);
    EXPECT_TRUE(Platform().IsPaying());
    Tell("PaymentReturnData", R"({"mPayId":7,"mStatus":1,"mOrderId":"A"})");
    EXPECT_EQ(paid, 1);
    EXPECT_FALSE(Platform().IsPaying());
}

TEST_F(PlatformComponentBaseTest, WhatThePhoneCantBeginHasFailed)
{
    phone.broken = {"showAd", "ShowConfigAd", "toPay"};
    Platform().ShowAd(AdsType::AT_RewardVideo, "shop", Note("a"));
    Platform().ShowConfigAd(AdsType::AT_RewardVideo, "wheel", Note("b"), 0, 0, 0, 0);
    EXPECT_EQ(Heard(), "a2 b2 ");
    // A refusal would also be heard as b2, so only the record shows that the phone was asked.
    EXPECT_NE(phone.Take().find("Base.ShowConfigAd"), std::string::npos) << "the first holds up nobody";

    int refused = 0;
    Platform().ToPay(7, {&Platform(), [&](const QelPayData& data) { return refused += !data.IsPaid(), true; }});
    EXPECT_EQ(refused, 1);
    EXPECT_FALSE(Platform().IsPaying());
}

TEST_F(PlatformComponentBaseTest, LoginsAndNamedAnswersReachTheirCallbackOnce)
{
    std::string heard;
    const auto login = [&](const std::string& name) {
        return PlatformComponentBase::LoginCallBack{&Platform(), [&heard, name](const QelNetLoginData* data) {
                                                        heard += name + (data ? data->openid : "nobody");
                                                    }};
    };
    // While a waits, b isn't put in line: the empty text answers a with null, and the later answer
    // finds no callback.
    Platform().Login(login("a:"), 1);
    Platform().Login(login("b:"), 1);
    Tell("LoginData", "");
    Tell("LoginData", R"({"openid":"x"})");
    EXPECT_EQ(heard, "a:nobody");
    EXPECT_TRUE(Platform().IsGPLogin);

    // Two requests in the same moment have names of their own.
    heard.clear();
    // Clears the calls of the logins, so that each Take() below holds one request.
    phone.Take();
    std::vector<std::string> names;
    for (const char* which : {"first", "second"}) {
        Platform().GetLeaderboardPlayIcon("p", {&Platform(), [&heard, which](const std::string&) { heard += which; }});
        const std::string call = phone.Take();
        // 15 is the length of the searched text and leads to the first letter of the name, which
        // runs to the next quote.
        const std::size_t place = call.find("callBackName\":\"") + 15;
        names.push_back(call.substr(place, call.find('"', place) - place));
    }
    // Answered in reverse order and the last one twice: each name finds its own callback, and only
    // once.
    for (const std::string& name : {names[1], names[0], names[0]})
        Tell("PlatformCallBack", "{\"callBackName\":\"" + name + "\"}");
    EXPECT_EQ(heard, "secondfirst");
}

TEST_F(PlatformComponentBaseTest, TheGameIsSilentWhileItIsInTheBackground)
{
    Kit::SoundGroup* music = QelGameEntryBase::Sound->AddGroup("Music");
    music->SetVolume(0.6f);
    // The first 0 comes without the game having been away. The second 1 must not store the muted 0
    // as the volume to go back to, or 0.6 would be lost.
    for (const char* told : {"0", "1", "1"})
        Tell("SimulateBackgroundAction", told);
    EXPECT_EQ(music->Volume(), 0);
    EXPECT_TRUE(QelGameEntryBase::Base->IsPaused());
    for (const char* told : {"0", "0"})
        Tell("SimulateBackgroundAction", told);
    EXPECT_EQ(music->Volume(), 0.6f);
    EXPECT_FALSE(QelGameEntryBase::Base->IsPaused());

    // Whoever watches a video hears no music, and some phones tell the result before the player is back.
    music->SetVolume(0);
    Tell("SimulateBackgroundAction", "1");
    // The music is raised again while the game is still away. The volume on leaving was 0, and
    // writing that back would silence it.
    music->SetVolume(0.6f);
    Tell("SimulateBackgroundAction", "0");
    EXPECT_EQ(music->Volume(), 0.6f);
}

TEST_F(PlatformComponentBaseTest, ALetterTellsWhatTheMakersNeedToKnow)
{
    QelGameEntryBase::Base = Kit::Modules::Add<Kit::Base>("Lumara", "1.2.3");
    phone.answers = {{"packageName", "com.lumara"}, {"uniqueIdentifier", "g1"}, {"dataTowerId", "d1"}};
    // The first field, "Hi", isn't part of the text; the message comes last, after 100 dashes,
    // with its line break kept.
    const QelFeedbackMail mail{"Hi", "The hat\nis stuck.", "LEVEL:5", "ada@example.org"};
    EXPECT_EQ(mail.Text(Platform()),
              "MAILTYPE:Feedback\nVERSION:1.2.3\nPACKAGE:com.lumara\nEMAIL:ada@example.org\nTIME:" +
                  QelTimeUtils::CurrentTime(true) + "\nGAID:g1\nDataTowerId:d1\nLEVEL:5\n" + std::string(100, '-') +
                  "\nThe hat\nis stuck.");
    // An Outlook account is recognised despite its capital letter, and a domain of a studio's own
    // gets Gmail's server.
    const std::pair<const char*, const char*> servers[] = {{"game@Outlook.com", "smtp-mail.outlook.com"},
                                                           {"game@studio.example", "smtp.gmail.com"}};
    for (const auto& [account, server] : servers)
        EXPECT_EQ(QelFeedbackMail::ServerOf(account), server);
}

TEST_F(PlatformComponentBaseTest, APhoneThatIsDebuggedOpensTheDebugger)
{
    for (const bool isDebug : {false, true}) {
        // Set before the restart, and the debugger is in place before IsDebug() is called, as that
        // call opens its window.
        phone.isDebug = isDebug;
        Restart(); // it asks once in a run
        const auto* debugger = Kit::Modules::Add<Kit::Debugger>();
        QelGameEntryBase::Debugger = Kit::Modules::Find<Kit::Debugger>();
        EXPECT_EQ(Platform().IsDebug(), isDebug);
        EXPECT_EQ(debugger->IsActiveWindow(), isDebug);
        EXPECT_EQ(QelPlatformInterface().IsDebug(), isDebug) << "where there is no phone";
    }
}

TEST_F(PlatformComponentBaseTest, WhereThePlayerCameFrom)
{
    struct Case
    {
        const char* network;
        bool isDeferred, isReview;
        UsereAttributes expected;
    };
    // With the flag off, Organic gives UNone, and with it on UDefault, like a listed network. An
    // unlisted network gives USpecial1 either way, and a deferred link does so even for Organic.
    const Case cases[] = {
        {"Organic", false, false, UsereAttributes::UNone},   {"Organic", false, true, UsereAttributes::UDefault},
        {"Listed", false, false, UsereAttributes::UDefault}, {"Other", false, false, UsereAttributes::USpecial1},
        {"Other", false, true, UsereAttributes::USpecial1},  {"Organic", true, false, UsereAttributes::USpecial1},
    };
    for (const Case& c : cases) {
        Restart();
        // The settings are emptied as well, so that no case finds an answer stored by the one
        // before.
        QelGameEntryBase::Setting->RemoveAllSettings();
        Config().AddRemoteConfigDic("review", {QelGroup::DataType::Bool, "review", c.isReview, ""});
        Config().AddRemoteConfigDic("filter_attributes",
                                    {QelGroup::DataType::String, "filter_attributes", R"(["None","Listed"])", ""});
        Tell("OnAttributionData", std::string(R"({"mNetwork":")") + c.network + "\"}");
        Tell("OnDeepLinkData", c.isDeferred ? R"({"mIsDeferred":true})" : "null");
        EXPECT_EQ(Platform().CheckUsereAttributes(), c.expected) << c.network << c.isDeferred << c.isReview;
    }
}
