/*
 * Plays phone sessions against a simulated Phone: purchases, videos, banners, remote values and
 * logging. Callbacks append words to one string, which Heard() returns and empties, so an
 * expectation covers only what came since the last one. NextPurchase() and NextVideo() line up
 * answers in advance, and later calls use them up in that order. Delayed answers need frames to
 * arrive, and Restart() replaces both phone and game, so only what was stored lives on.
 */
#include "framework/Phone/Phone.h"

#include "engine/input/Button.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Platform/QelJniComponent.h"
#include "kit/Base.h"
#include "kit/Frame.h"
#include "tests/framework/FullDisk.h"
#include "tests/framework/Platform/PlatformGame.h"

using namespace Qel;

// The game with the phone that the desktop game has.
class PhoneTest : public PlatformGame
{
protected:
    void SetUp() override
    {
        PlatformGame::SetUp();
        TurnOn();
    }
    void Restart()
    {
        // The old phone goes before its game, and the new one is made after the configuration
        // exists, since TurnOn() writes into it.
        phone.reset();
        PlatformGame::Restart();
        TurnOn();
    }
    void TurnOn()
    {
        phone = std::make_unique<Phone>();
        // A restart brings a new configuration component, so this has to be set again. With it
        // off, videos end without a click on their close button.
        SetShowsVideos(false);
    }
    void SetShowsVideos(bool shows)
    {
        Config().AdConfigDic()["CanShowVideoView"] = QelGroup(QelGroup::DataType::Bool, "CanShowVideoView", shows, "");
    }

    void Buy(int id)
    {
        Platform().ToPay(id, QelPayType::Sku, {&mShop, [this](const QelPayData& data) { return Note("buyer", data); }});
    }
    void OpenShop()
    {
        Platform().SetShop({&mShop, [this](const QelPayData& data, const std::string&) { return Note("shop", data); }});
    }
    // The number after the place is the status: "wheel1" is a success, "wheel14" a skipped video.
    void Watch(const std::string& placeId)
    {
        Platform().ShowConfigAd(
            AdsType::AT_RewardVideo, placeId,
            {&mShop,
             [this, placeId](const QelAdData& data) { mHeard += placeId + std::to_string(int(data.mStatus)) + " "; }},
            0, 0, 0, 0);
    }
    bool Note(const char* who, const QelPayData& data)
    {
        mHeard += std::string(who) + (data.IsPaid() ? " " : " no ") + std::to_string(data.mPayId) + " ";
        return true;
    }
    std::string Heard() { return std::exchange(mHeard, {}); }

    std::unique_ptr<Phone> phone;
    // Owns the callbacks and outlives a Restart(), as it belongs to the fixture and not to the
    // scene.
    Engine::Scope mShop;
    std::string mHeard;
};

TEST_F(PhoneTest, AnswersEveryCall)
{
    QelJniComponent bridge(QelSceneText("Config.CustomDic.CustomJniClassName"),
                           QelSceneText("Config.CustomDic.CustomJniBaseClassName"));
    AdParam ad;
    ad.mType = int(AdsType::AT_NativeBanner);
    // A lambda, because the commas would otherwise split the argument of EXPECT_NO_THROW.
    const auto callAll = [&] {
        bridge.IsDebug(), bridge.InitSdk(0), bridge.HideLogo(), bridge.Vibrate(1), bridge.IsIphoneX();
        bridge.GetChannel(), bridge.GetVersionName(), bridge.PackageName(), bridge.GetVersionCode();
        bridge.UniqueIdentifier(), bridge.DataTowerId(), bridge.GetAlbumPath();
        bridge.ChangeOrientation(Orientation::PORTRAIT), bridge.Login(0), bridge.IsVisitor(), bridge.OnLoginOut();
        bridge.CheckAd(AdsType::AT_Native, ""), bridge.ShowAd(AdsType::AT_Native, "", 0, 0), bridge.CloseAd(5);
        bridge.CheckConfigAd(ad), bridge.LoadConfigAd(ad), bridge.ShowConfigAd(ad), bridge.CloseConfigAd(ad);
        bridge.ToPay(1, QelPayType::Sku), bridge.ToPay(QelPayParam()), bridge.CheckSubscribse("");
        bridge.ToShare("", "", ""), bridge.Rate(5), bridge.DownloadApp(""), bridge.OnCheckHotfix();
        bridge.OnEventCount("", ""), bridge.OnTrack("", ""), bridge.OnTrackTimer("", "");
        bridge.OnEventUserProperty("", ""), bridge.OnUserProperty("", ""), bridge.StatOpenAppTime("", "");
        bridge.OnProcessAction("", "", "", "", 0), bridge.OnResourceAction(1, "", 0, "", "");
        bridge.ZururCatchException(""), bridge.RecordCustomException("", "", ""), bridge.PushRemoteConfigData("");
        bridge.CustomMethod("", ""), bridge.CustomMethodByString("", "");
        bridge.CustomMethod(QelConstant::ActionName::LogNormal, "{no JSON");
    };
    EXPECT_NO_THROW(callAll());
    // The bridge passes on three times the given number, so 1 arrives as 3.
    EXPECT_EQ(phone->Asked("vibrate").back()[0].ToInt(), 3);
    EXPECT_THROW(bridge.CustomProjectMethod("noSuchMethod", ""), std::runtime_error);
}

TEST_F(PhoneTest, PurchasesAreAnsweredAsTheTestWants)
{
    OpenShop();
    Buy(1);
    EXPECT_EQ(Heard(), "buyer 1 "); // inside the call

    // Purchases 2, 3 and 4 take these in turn: 2 is refused, 3 is told twice but heard once, 4
    // waits two seconds. Nothing is lined up for 5, which is refused because 4 is still open.
    phone->NextPurchase().Refused();
    phone->NextPurchase().AsList().Twice();
    phone->NextPurchase().After(2);
    for (const int id : {2, 3, 4, 5})
        Buy(id);
    EXPECT_EQ(Heard(), "buyer no 2 buyer 3 buyer no 5 ");
    Kit::Frame::RunFor(2.1f);
    EXPECT_EQ(Heard(), "buyer 4 ");
}

TEST_F(PhoneTest, WhatWasPaidBeforeARestartArrivesOnceTheShopStands)
{
    phone->NextPurchase().AfterRestart();
    Buy(7);
    // The first start ends without a shop and must not use up the purchase; the second hands it
    // over inside OpenShop(), and the third finds nothing left.
    for (int start = 1; start <= 3; ++start) {
        Restart();
        Platform().InitSdk(0);
        Kit::Frame::RunFor(0.1f);
        EXPECT_EQ(Heard(), "");
        if (start == 1)
            continue; // closed again before there was a shop
        OpenShop();
        EXPECT_EQ(Heard(), start == 2 ? "shop 7 " : "");
    }
}

TEST_F(PhoneTest, APurchaseThatCouldNotBeSavedIsToldAgain)
{
    OpenShop();
    phone->NextPurchase().After(1);
    Buy(7);
    {
        const FullDisk disk;
        Kit::Frame::RunFor(1.1f);
        // Restarting while the disk is still full keeps the game from storing the purchase on its
        // way out, so the next start has to be told again.
        Restart();
    }
    EXPECT_EQ(Heard(), "buyer 7 ");
    OpenShop();
    Platform().InitSdk(0);
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Heard(), "shop 7 ") << "the game that had it is gone";
}

TEST_F(PhoneTest, VideosPayAfterTheyWereShown)
{
    Platform().InitSdk(0);
    Watch("wheel");
    EXPECT_EQ(Heard(), "");
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Heard(), "wheel1 ");

    phone->NextVideo().Refused(CallBackStatus::CALL_SKIPPED);
    Watch("wheel");
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Heard(), "wheel14 ");

    // The first video lasts 40 of the 100 seconds that are run and the clock stops for them, which
    // leaves 60. The second never answers and takes nothing off the clock, so wheel isn't heard.
    phone->NextVideo().After(40);
    phone->NextVideo().Never();
    const double begin = Engine::Clock::Time();
    for (const char* place : {"revive", "wheel"}) {
        Watch(place);
        Kit::Frame::RunFor(50);
    }
    EXPECT_EQ(Heard(), "revive1 ");
    EXPECT_NEAR(Engine::Clock::Time() - begin, 60, 0.1); // the game stands still behind them

    phone->hasVideos = false;
    EXPECT_FALSE(Platform().CheckConfigAd(AdsType::AT_RewardVideo, "wheel"));
}

TEST_F(PhoneTest, AVideoThatCanBeSeenPaysWhenItIsClosed)
{
    // The video's form appears below this branch, which stands outside the fixture's scene and is
    // therefore destroyed by hand at the end.
    Engine::Node* builtin = Engine::Node::Create("Builtin");
    Engine::Node* forms = Engine::Node::Create("UI Form Instances", Engine::Node::Create("UI", builtin));
    Engine::Templates::SetPartsFolder("Assets/GameMain/CResources/Modules/Common/Parts");
    Engine::DefineColor("scrim", {});
    SetShowsVideos(true);
    Platform().InitSdk(0);
    Watch("revive");
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Heard(), "");
    EXPECT_TRUE(QelGameEntryBase::Base->IsPaused()); // nobody loses time behind it
    const Engine::Node* video = forms->ChildAt(0);
    ASSERT_TRUE(video && video->IsActiveInTree());
    // The click answers within the call: the reward is heard, the form hidden and the pause lifted
    // before another frame runs.
    video->Find("Node/CloseButton")->Get<Engine::Button>()->Click();
    EXPECT_EQ(Heard(), "revive1 ");
    EXPECT_FALSE(video->IsActive());
    EXPECT_FALSE(QelGameEntryBase::Base->IsPaused());
    builtin->Destroy();
}

TEST_F(PhoneTest, BannersCanBeCalledOffBeforeTheyAreShown)
{
    const auto show = [this] {
        Platform().ShowAd(AdsType::AT_Banner_Bottom, "home",
                          {&mShop, [this](const QelAdData&) { mHeard += "banner "; }});
    };
    show(); // before anything is ready
    // Calling off drops the waiting banner: the frames after it don't bring it back, and a later
    // show() works as usual.
    Platform().CloseAd(int(AdsType::AT_Banner_Bottom));
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Heard(), "");
    show();
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Heard(), "banner ");
}

TEST_F(PhoneTest, RemembersWhatAPhoneWould)
{
    const std::string id = Platform().UniqueIdentifier();
    phone->SetRemoteValue("InterstitialAd", "3");
    EXPECT_EQ(Platform().GetConfigInt("InterstitialAd"), 3);
    Platform().WriteSnapshot("progress", {&mShop, [this](const std::string&) { mHeard += "saved "; }});
    EXPECT_EQ(Heard(), "saved ");
    Restart();
    // A new run doesn't know the remote value until InitSdk() and some frames have brought it, so
    // 0 is right at first.
    EXPECT_EQ(Platform().GetConfigInt("InterstitialAd"), 0);
    Platform().InitSdk(0);
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(Platform().GetConfigInt("InterstitialAd"), 3);
    EXPECT_EQ(Platform().UniqueIdentifier(), id);
}

TEST_F(PhoneTest, ThePasswordForMailsIsNotLogged)
{
    std::string written;
    const int listener = Engine::AddLogListener(
        [&](Engine::LogKind, std::string_view message, std::string_view) { written += message; });
    // Logging has to be on, or the password would be missing from the log for the wrong reason;
    // finding the address below proves that it is.
    Config().CustomDic()["ShowAllLog"] = QelGroup(QelGroup::DataType::Bool, "ShowAllLog", true, "");
    using Action = QelConstant::ActionName;
    phone->SetAnswer(Action::FeedbackEmail, "me@example.com");
    phone->SetAnswer(Action::FeedbackEmailPassword, "s3cret");
    EXPECT_EQ(Platform().CustomMethodByString(Action::FeedbackEmail, ""), "me@example.com");
    EXPECT_EQ(Platform().CustomMethodByString(Action::FeedbackEmailPassword, ""), "s3cret");
    // The listener holds a reference to a local string and must be gone before that is.
    Engine::RemoveLogListener(listener);
    EXPECT_NE(written.find("me@example.com"), std::string::npos);
    EXPECT_EQ(written.find("s3cret"), std::string::npos);
}
