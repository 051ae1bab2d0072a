/*
 * Checks when an ad is really asked of the phone, what the caller is told and which videos count.
 * Watch requests an ad, runs the frames over the pause before it and returns the answers of both
 * callbacks in one string, so a comparison covers their order too. mShown carries the number of
 * requests from one Watch to the next within a test.
 */
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using Qel::AdsType;
using Qel::CallBackStatus;

namespace {

class QelAdServiceTest : public PlayedGame
{
protected:
    static QelAdService& Ads() { return QelAdService::Instance(); }

    // What the caller hears, and what is counted by then.
    std::string Watch(AdsType type)
    {
        forms.clear();
        std::string heard;
        Ads().CheckAndShowAd(type, 1, {&mCaller, [&](bool isReady) { heard += isReady ? "ready " : "none "; }},
                             {&mCaller, [&](const Qel::QelAdData& result) {
                                  // The count is read inside the callback: "1 counted 1" shows
                                  // that the video was already counted when the caller heard of
                                  // it.
                                  heard += std::to_string(int(result.mStatus)) + " counted " +
                                           std::to_string(Ads().LastDayRewardData().mTotal_rewad_count);
                              }});
        Kit::Frame::RunFor(0.7f);
        EXPECT_TRUE(phone->Asked("ShowConfigAd").size() == mShown); // not before the pause is over
        Kit::Frame::RunFor(0.3f);
        mShown = phone->Asked("ShowConfigAd").size();
        return heard;
    }

    Engine::Scope mCaller;
    std::size_t mShown = 0;
};

}

TEST_F(QelAdServiceTest, VideosCountWhenTheyWereWatchedToTheEnd)
{
    const std::vector noTip = {UIFormId::CommonAdsForm, UIFormId::CommonAdsForm}; // opened and closed
    EXPECT_EQ(Watch(AdsType::AT_RewardVideo), "ready 1 counted 1");
    EXPECT_EQ(forms, noTip);

    phone->NextVideo().Refused();
    EXPECT_EQ(Watch(AdsType::AT_RewardVideo), "ready 4 counted 1");
    EXPECT_EQ(forms.back(), UIFormId::MsgTip);
    EXPECT_FALSE(Ads().IsShowVideoAd());

    phone->hasVideos = false;
    EXPECT_EQ(Watch(AdsType::AT_RewardVideo), "none ");
    EXPECT_EQ(forms, std::vector{UIFormId::MsgTip});

    PassHours(25);
    Restart();
    // The 25 hours lead into the next day, so the one video moves from the current count to the
    // last one.
    EXPECT_EQ(Ads().LastDayRewardData().mLastRewadrAdCount, 1);
    EXPECT_EQ(Ads().LastDayRewardData().mCurrRewadrAdCount, 0);
}

TEST_F(QelAdServiceTest, OnlyVideosAreLeftAfterTheirPurchase)
{
    const auto shown = [this] { return phone->Asked("ShowConfigAd").size(); };
    Ads().ShowBanner();
    Ads().ShowBanner();
    EXPECT_EQ(shown(), 2);
    Ads().CloseBanner(false);
    EXPECT_TRUE(phone->Asked("CloseConfigAd").empty()); // somebody still wants it
    // Two ShowBanner calls need two CloseBanner calls before the phone is told to close.
    Ads().CloseBanner(false);
    EXPECT_FALSE(phone->Asked("CloseConfigAd").empty());

    Player().AddProp(PropEnumType::NoAds, 1);
    Ads().ShowBanner();
    Ads().ShowAd(AdsType::AT_Interstitial, 300);
    EXPECT_EQ(shown(), 2);
    // The two banners did not go through Watch, whose check after 0.7 seconds would otherwise
    // compare 2 with 0.
    mShown = 2;
    EXPECT_EQ(Watch(AdsType::AT_RewardVideo), "ready 1 counted 1");

    Restart();
    Player();
    Ads().ShowBanner();
    EXPECT_EQ(shown(), 0);
}
