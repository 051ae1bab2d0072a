/*
 * Plays the services through a day and a half and checks what they have counted. The helpers win,
 * watch and pay through the player, the ad service and the platform; Ask then puts conditions on
 * the QelCond counters to the resolver. The starts share one stored record, so totals must outlast
 * them while the figures of a day begin anew.
 */
#include "engine/scene/Node.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/EventId.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using P = PropEnumType;

namespace {

class DayOfPlayTest : public PlayedGame
{
protected:
    void WinLevel()
    {
        Player().AddProp(P::Gold, 80.0f);
        Player().LevelUp();
    }
    bool Ask(const char* condition)
    {
        const auto answer = QelCommonService::Instance().mAssemblyTypeResolver.Evaluate(condition);
        // A condition that cannot be evaluated fails here with its error, and is not taken for a
        // plain false.
        EXPECT_EQ(answer.error, "");
        return answer.isTrue;
    }
    bool WatchVideo()
    {
        bool isWatched = false;
        QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, 1, {},
                                                {&Player(), [&](const Qel::QelAdData& result) {
                                                     isWatched = result.mStatus == Qel::CallBackStatus::CALL_SUCCESS;
                                                 }});
        // The answer writes to a local variable, so it has to come within this second, before the
        // method returns.
        Kit::Frame::RunFor(1);
        return isWatched;
    }
    // A pack for money, of which half is spent at once.
    void Buy(std::string_view reward)
    {
        const QelRewardSerializeData pack(reward);
        const auto deliver = [&pack](const Qel::QelPayData& purchase) {
            if (purchase.IsPaid())
                pack.AddReward(UIFormId::ShopForm);
            return purchase.IsPaid();
        };
        GameEntry::Platform->ToPay(1, {&Player(), deliver});
        // Half of 1000 is 500, the figure that Day_gold_use and Total_gold_use must show.
        pack.mRewardList[0].Cost(UIFormId::DailyDareForm, 2);
    }
};

}

// From noon to the night after next: wins, a video, a purchase, midnight, and the game started three times.
TEST_F(DayOfPlayTest, RunsWithoutAScreen)
{
    const float gold = Player().GetGold();
    for (int level = 0; level < 30; ++level)
        WinLevel();
    EXPECT_TRUE(WatchVideo());
    EXPECT_EQ(Player().GetGold(), gold + 30 * 80);
    Buy(R"([{"pid":20005,"count":1000,"Id":0}])");
    // 30 wins lead from level 1 to 31; their 2400 gold and the 500 left of the pack exceed the
    // bound.
    EXPECT_TRUE(Ask("QelCond.Gold >= 2400 && QelCond.Day_gold_use == 500 && QelCond.Level_Max == 31"));
    EXPECT_TRUE(Ask("QelCond.Day_revad_count == 1 && QelCond.Total_login_count == 1 && QelCond.login_no_time == 0"));

    // Five seconds before midnight: 3 seconds of play leave 2, and 4 more pass it by 2.
    Qel::QelTimeUtils::SetNetTimeMillis(Noon + 12 * 3'600'000 - 5'000);
    Restart();
    Engine::Node* clock = Engine::Node::Create("Clock");
    clock->Add<QelCommonTimeManager>();
    int midnights = 0;
    Qel::QelNotification::AddNotification(Common_EventId, {&Player(), [&midnights](Engine::Object*, Kit::EventArgs& e) {
                                                               // Is answers whether the event bears this name, so
                                                               // other news with the same id adds 0.
                                                               midnights += static_cast<Qel::QelEventArgs&>(e).Is(
                                                                   Common_EventId, "Common_RefreshMidnight");
                                                           }});
    Kit::Frame::RunFor(3);
    EXPECT_EQ(midnights, 0);
    Kit::Frame::RunFor(4);
    EXPECT_EQ(midnights, 1);
    clock->Destroy();

    EXPECT_EQ(Player().GetLevel(), 31);
    // Noon to 5 seconds before midnight counts as 12 hours. Midnight alone, without a new start,
    // has added no login.
    EXPECT_TRUE(Ask("QelCond.login_no_time == 12 && QelCond.Total_login_count == 1"));
    EXPECT_TRUE(Ask("QelCond.Total_gold_use == 500"));
    // This leads past one more midnight, so the start counts as a second login.
    PassHours(25);
    Restart();
    EXPECT_TRUE(Ask("QelCond.Total_login_count == 2 && QelCond.Day_gold_use == 0 && QelCond.Total_gold_use == 500"));
    EXPECT_TRUE(Ask("QelCond.Day_revad_count == 0 && QelCond.Total_rewad_count == 1"));
    EXPECT_EQ(Player().GetLoginDays(), 1);
}
