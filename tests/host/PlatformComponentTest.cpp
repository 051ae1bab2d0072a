/*
 * Drives the platform component through a simulated phone. SetUp takes the game to its main page;
 * a test then sets how the phone answers a purchase or a video, or lets it report something, and
 * looks at the services, settings, sound and tracked events that result. LastEvent reads those
 * events from the end.
 */
#include "game/Component/PlatformComponent.h"

#include "engine/input/Button.h"
#include "engine/scene/Scene.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Phone/Phone.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "host/Sight.h"
#include "kit/Base.h"
#include "kit/Sounds.h"
#include "tests/host/WholeGame.h"

using namespace Lumara;

namespace {

class PlatformComponentTest : public WholeGame
{
protected:
    void SetUp() override
    {
        WholeGame::SetUp();
        ASSERT_TRUE(ReachesMain());
    }
    std::string LastEvent(std::size_t fromEnd = 0) const
    {
        // 0 is the newest event, 1 the one before, so a test must have caused at least fromEnd + 1
        // of them. Name and parameters are joined to be compared with one literal.
        const auto events = Phone().Asked("onTrack");
        const auto& event = events.at(events.size() - 1 - fromEnd);
        return event[0].ToText() + event[1].ToText();
    }
};

}

TEST_F(PlatformComponentTest, CountsAPurchaseAndHandsItOn)
{
    int paid = 0;
    Phone().NextPurchase().After(1);
    // The id is noted only for a paid answer, so paid stays 0 until then and RunUntil below can't
    // end early.
    GameEntry::Platform->ToPay(101, {&*GameEntry::Platform, [&paid](const Qel::QelPayData& data) {
                                         if (data.IsPaid())
                                             paid = data.mPayId;
                                         return data.IsPaid();
                                     }});
    // The clock moves on 60,000 milliseconds between pause and return, so the game comes back from
    // a long absence with the purchase still unanswered.
    Engine::Scene::Pause(true); // to the store, for a minute
    Qel::QelTimeUtils::SetNetTimeMillis(Qel::QelTimeUtils::CurrentTimeMillis() + 60'000);
    Engine::Scene::Pause(false);
    EXPECT_TRUE(QelAdService::Instance().IsAppBuy()) << "no advertisement comes before the answer";
    EXPECT_TRUE(RunUntil([&paid] { return paid == 101; }));
    EXPECT_EQ(LastEvent(1),
              R"(SDK_Successful{"source":"PaymentReturnData","value":0,"zr_name":"callback","type":"","TrackType":7})");
    EXPECT_NE(LastEvent().find(R"("value":1,"zr_name":"ToPay")"), std::string::npos);
}

TEST_F(PlatformComponentTest, AVideoWithoutAnAnswerLeavesRoomForTheNextAndForMusic)
{
    // Starts a video, closes it if the close button comes, and answers whether success was
    // reported by then.
    const auto watch = [this] {
        bool isWatched = false;
        QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, 10, {},
                                                {&*GameEntry::Platform, [&isWatched](const Qel::QelAdData& result) {
                                                     isWatched = result.mStatus == Qel::CallBackStatus::CALL_SUCCESS;
                                                 }});
        const char* close = "VideoNode/Node/CloseButton";
        if (RunUntil([close] { return Host::Sight::Has(close); }))
            Host::Sight::Find(close).front()->Get<Engine::Button>()->Click();
        return isWatched;
    };
    // The first video gets no answer. It must neither count as watched, nor leave the music quiet,
    // nor keep the second from being shown.
    Phone().NextVideo().Never();
    EXPECT_FALSE(watch());
    EXPECT_EQ(GameEntry::Sound->Group("Music")->Volume(), 1);
    EXPECT_TRUE(watch());

    // Here the answer comes ahead of the return to the game, so the end of the pause is checked as
    // well.
    Phone().NextVideo().BeforeReturn().After(1);
    EXPECT_TRUE(watch());
    EXPECT_TRUE(RunUntil([] { return !GameEntry::Base->IsPaused(); }));
    EXPECT_EQ(GameEntry::Sound->Group("Music")->Volume(), 1);
}

TEST_F(PlatformComponentTest, RemembersADeepLink)
{
    EXPECT_FALSE(GameEntry::Platform->IsDeepLink());
    Phone().Tell("OnFromDeepLinkConfig", "lumara://album");
    EXPECT_TRUE(GameEntry::Setting->GetBool("DeepLink"));
    EXPECT_TRUE(GameEntry::Platform->IsDeepLink());
}

TEST_F(PlatformComponentTest, DecidesByAttribution)
{
    struct Case
    {
        const char *stored, *reported, *filter;
        bool isReview, isB;
    };
    Qel::QelSettingHelper& settings = *GameEntry::Setting;
    auto& remote = GameEntry::QelConfig->RemoteConfigDic();
    // Lake as the stored attribution gives B even against a reported Organic, a filter that names
    // Lake and a review. A reported Lake gives B unless the filter's list names it or a review is
    // on; a filter that is no list bars nobody.
    for (const Case& c : {Case{"", "", "", false, false}, Case{"Organic", "", "", false, false},
                          Case{"Lake", "Organic", "[\"Lake\"]", true, true}, // who was there before the filters
                          Case{"", "Lake", "", false, true}, Case{"", "Organic", "", false, false},
                          Case{"", "Lake", "[\"Sea\", \"Lake\"]", false, false}, Case{"", "Lake", "", true, false},
                          Case{"", "Lake", "no list", false, true}}) {
        // The cases share one store, so what an earlier one left in these settings is removed or
        // overwritten before the phone reports.
        settings.RemoveSetting("UserAD_Vertion_191");
        settings.SetString("Attribution", c.stored);
        remote["review"] = Qel::QelGroup(Qel::QelGroup::DataType::Bool, "review", c.isReview, "");
        remote["filter_attributes"] = Qel::QelGroup(Qel::QelGroup::DataType::String, "filter_attributes", c.filter, "");
        Phone().Tell("OnAttributionConfig", c.reported);
        EXPECT_EQ(GameEntry::Platform->IsAttributionB(), c.isB) << c.stored << "/" << c.reported << "/" << c.filter;
    }
}

TEST_F(PlatformComponentTest, SendsEventsWithTheirParametersInOrder)
{
    auto& analytics = QelAnalyticsService::Instance();
    analytics.SendLevelEndEvent("7", 42.5, true, "Main");
    // A time of 42.5 is sent as 42.0, and a time of 0 is left out of the parameters, as the second
    // event shows.
    EXPECT_EQ(LastEvent(), R"(level_end{"level_name":"7","success":true,"zr_time":42.0,"type":"Main","TrackType":7})");
    analytics.SendLevelEndEvent("7", 0, false, "Daily");
    EXPECT_EQ(LastEvent(), R"(level_end{"level_name":"7","success":false,"type":"Daily","TrackType":7})");
}
