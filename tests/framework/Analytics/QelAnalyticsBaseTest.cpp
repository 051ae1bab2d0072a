/*
 * Checks which calls reach the phone when the game reports an event. RecordingPhone writes the
 * calls down as text, and Take hands over what has gathered since it was last asked. Each
 * comparison therefore covers the whole text of one step, including the case that nothing was
 * sent.
 */
#include "framework/Analytics/QelAnalyticsBase.h"

#include "tests/framework/Platform/PlatformGame.h"
#include "tests/framework/Platform/RecordingPhone.h"

using namespace Qel;

class QelAnalyticsBaseTest : public PlatformGame
{
protected:
    RecordingPhone phone;
};

TEST_F(QelAnalyticsBaseTest, EachEventArrivesWithItsParameters)
{
    const auto a = QelAnalyticsBase::Create();
    // All cases share one object and their order matters. "level" is set with false and sends
    // nothing; it travels with "name" in the next call and is gone again when "pays" is sent.
    // LevelEnd leaves out success and time for a failed level of length 0, and sends them as text
    // otherwise, where TrackLevelEnd keeps a boolean and a number.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { a->SendEvent(3); }, "Base.onEventCount(Event3, )"},
        {[&] { a->OnPageEnd("Shop"); }, R"(Base.onEventCount(Shop_End, {"game_event":"1"}))"},
        {[&] { a->LevelEnd("5", 0, false); }, R"(Base.onEventCount(level_end, {"level_name":"5"}))"},
        {[&] { a->LevelEnd("5", 1500, true); },
         R"(Base.onEventCount(level_end, {"level_name":"5","success_bool":"True","zr_time_long":"1500"}))"},
        {[&] { a->TrackLevelEnd("5", 1500, true); },
         R"(Base.onTrack(level_end, {"level_name":"5","success":true,"zr_time":1500.0,"TrackType":7}))"},
        {[&] { a->Track("open", "source", "main", TrackType::DT); },
         R"(Base.onTrack(open, {"source":"main","TrackType":3}))"},
        {[&] { a->TrackTimerStart("level"); },
         R"(Base.onTrackTimer(level, {"TrackTimerAction":"trackTimerStart","TrackType":3}))"},
        {[&] { a->OnResourceAction("gold", 0, "shop", "7"); }, "Base.OnResourceAction(2, gold, 0, shop, 7)"},
        {[&] { a->UserSetData("level", 5, false); }, ""},
        {[&] { a->UserSetData("name", "Ada", true); }, R"(Base.onUserProperty(userSet, {"level":5,"name":"Ada"}))"},
        {[&] { a->UserSetData("pays", true, true); }, R"(Base.onUserProperty(userSet, {"pays":true}))"},
        {[&] { a->UserAddDic("wins", 1, true); }, R"(Base.onUserProperty(userAdd, {"wins":"1"}))"},
    };
    for (const auto& [send, call] : cases) {
        send();
        EXPECT_EQ(phone.Take(), call);
    }
}

TEST_F(QelAnalyticsBaseTest, OnlyTheFirstTenStepsOfANewPlayerAreReported)
{
    const auto analytics = QelAnalyticsBase::Create();
    for (int i = 1; i <= 9; ++i)
        analytics->NewPlayerStep(std::to_string(i));
    // Discards whatever the first nine steps have recorded, so the next comparison sees the tenth
    // alone.
    phone.Take();
    analytics->NewPlayerStep("ten");
    // The tenth step carries all ten names, joined in the order they came.
    EXPECT_EQ(phone.Take(), R"(Base.onEventCount(step, {"step":"1|2|3|4|5|6|7|8|9|ten"}))");
    analytics->NewPlayerStep("eleven");
    EXPECT_EQ(phone.Take(), "");
}
