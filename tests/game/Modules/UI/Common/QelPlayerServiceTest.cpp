/*
 * Follows the player's record from its making out of the tables through adding, setting and
 * spending props to storage and restart. Starting amounts are compared with the table through
 * Common, so new numbers in it do not break the cases. Listener gathers the data sent under one
 * event id; events arrive with the next frame, so a case has to run one before it reads heard.
 */
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/PiggyG/Service/QelPiggyService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/PlayedGame.h"

#include <limits>

using namespace Lumara;
using P = PropEnumType;

namespace {

class QelPlayerServiceTest : public PlayedGame
{
protected:
    static int Common(const std::string& key) { return QelCommonService::Instance().GetIntCommonValue(key); }
};

// Writes down what is told about one event.
class Listener : public Engine::Object
{
public:
    explicit Listener(int id) { Qel::QelNotification::AddNotification(id, {this, &Listener::OnEvent}); }
    std::vector<Engine::Value> heard;

private:
    void OnEvent(Engine::Object*, Kit::EventArgs& e) { heard.push_back(static_cast<Qel::QelEventArgs&>(e).UserData); }
};

}

TEST_F(QelPlayerServiceTest, NewPlayersStartWithWhatTheTableGivesThem)
{
    const QelUserData& player = Player().UserData();
    EXPECT_EQ(player.mGold, float(Common("New_Player_Gold")));
    EXPECT_EQ(player.mDiamond, Common("New_Player_Diamond"));
    EXPECT_EQ(Player().GetProp(P::RocketItem), Common("New_Player_RocketItemNum"));
    EXPECT_EQ(Player().GetPropFreeNum(P::RocketItem), Common("New_Player_RocketItemFree"));
    EXPECT_EQ(player.mLevel, 1);
    EXPECT_EQ(player.mName, "Player0000"); // at noon sharp
    EXPECT_EQ(player.mHeadIndex, 0);
    EXPECT_EQ(Player().GetLastLoginDays(), 0);

    PassHours(3);
    Restart();
    EXPECT_EQ(Player().UserData().mHeadIndex, 1);
    EXPECT_EQ(Player().GetLastLoginDays(), 3); // hours
    // The restart goes on with the stored record, so the creation time stays at noon.
    EXPECT_EQ(Player().UserData().mCreateTime, Noon);
}

TEST_F(QelPlayerServiceTest, AmountsAreAddedSpentAndKeptInTheirLimits)
{
    constexpr int Most = std::numeric_limits<int>::max();
    const int piggy = QelPiggyService::Instance().mPiggy_Maxmum_gold_coins;
    // With a limit of 0 both PiggyGold cases would give 0 and prove nothing.
    ASSERT_GT(piggy, 0);
    const struct
    {
        P kind;
        int add, result;
    } cases[] = {
        {P::Diamond, -1'000'000, 0},
        {P::Diamond, 7, 7},
        {P::Diamond, Most, Most},
        {P::PiggyGold, Most, piggy},
        {P::PiggyGold, -Most, 0},
        {P::Ranking_Score, 5, 5},
        {P::Ranking_Score, -9, 0},
        {P::NoAds, 0, 0},
        {P::NoAds, 5, 1}, // one grant, whatever its size
        {P::Photo, 3, 0},
        {P::DevelopingProps, 3, 0},
    };
    // Each amount builds on the one before of the same kind: Diamond falls to 0, rises to 7 and
    // then stops at the greatest int, where 7 more would overflow.
    for (const auto& [kind, add, result] : cases) {
        Player().AddProp(kind, add);
        EXPECT_EQ(Player().GetProp(kind), result) << Engine::NameOf(kind) << " " << add;
    }

    Player().SetProp(P::Gold, 50.0f);
    Player().AddProp(P::Gold, -100);
    EXPECT_EQ(Player().GetGold(), 0);
    EXPECT_EQ(Player().PropCostData().Day_Gold_Cost, 100); // what was asked for counts
    Player().AddProp(P::Gold, 0.5f);
    // Neither NaN nor infinity may enter the sum, or no amount added later could bring it back;
    // 0.5 has to remain.
    Player().AddProp(P::Gold, std::numeric_limits<float>::quiet_NaN());
    Player().AddProp(P::Gold, std::numeric_limits<float>::infinity());
    EXPECT_EQ(Player().GetGold(), 0.5f);
    EXPECT_EQ(Player().GetProp(P::Gold), 0); // gold has fractions

    // SetProp does not set RocketItem but does set ClearItem, so it cannot be relied on for every
    // kind.
    Player().SetProp(P::RocketItem, 77);
    EXPECT_NE(Player().GetProp(P::RocketItem), 77);
    Player().SetProp(P::ClearItem, 77);
    EXPECT_EQ(Player().GetProp(P::ClearItem), 77);
}

TEST_F(QelPlayerServiceTest, UsedPropsAreTakenFromTheFreeOnesFirst)
{
    Listener tasks(Task_EventId);
    const int owned = Player().GetProp(P::MagicItem);
    const int free = Player().GetPropFreeNum(P::MagicItem);
    ASSERT_GE(owned, 1);
    ASSERT_EQ(free, 1);
    Player().AddProp(P::MagicItem, -3); // never spills over
    EXPECT_EQ(Player().GetPropFreeNum(P::MagicItem), 0);
    EXPECT_EQ(Player().GetProp(P::MagicItem), owned);
    // No free one is left, so this use takes an owned one.
    Player().AddProp(P::MagicItem, -1);
    EXPECT_EQ(Player().GetProp(P::MagicItem), owned - 1);

    Kit::Frame::Run(0.01f);
    std::vector<CommonTaskType> counted;
    for (const Engine::Value& task : tasks.heard)
        counted.push_back(task.As<TaskProgData>().TaskType);
    using T = CommonTaskType;
    // A use is told twice, for props in general and for its kind. The call with -3 counts as one
    // use, hence four entries and not eight.
    EXPECT_EQ(counted, (std::vector{T::Task_Use_Prop, T::Task_Use_MagicItem, T::Task_Use_Prop, T::Task_Use_MagicItem}));
}

TEST_F(QelPlayerServiceTest, ScreensHearOfChangesUnlessTheyShowThemThemselves)
{
    Listener screens(Common_EventId);
    Player().AddProp(P::Diamond, 1);
    // The last argument keeps this change silent, so Gold is missing among the kinds below.
    Player().AddProp(P::Gold, 1, "", false);
    Player().LevelUp();
    EXPECT_TRUE(screens.heard.empty());
    Kit::Frame::Run(0.01f);
    std::vector<P> kinds;
    for (const Engine::Value& value : screens.heard) {
        if (const P* kind = value.Find<P>()) // marks that the new level lights are told in the same way
            kinds.push_back(*kind);
    }
    EXPECT_EQ(kinds, (std::vector{P::Diamond, P::Power, P::Level})); // the power is that of the goods which it opens
}

TEST_F(QelPlayerServiceTest, TheSecondSetOfContentsBeginsAtALevelThatCanBeChangedFromAfar)
{
    // The level 3 itself belongs to the second set; level 2 is still outside it.
    Config().RemoteConfigDic()["a2b"].SetInt(3);
    Player().LevelUp();
    EXPECT_FALSE(Player().IsB());
    Player().LevelUp();
    EXPECT_TRUE(Player().IsB());
    Player().AddLevelUp(5); // for developers only
    EXPECT_EQ(Player().GetLevel(), 3);
}

// Whoever asks too early gets an error, not a player without anything who is then stored for good.
TEST_F(QelPlayerServiceTest, NobodyIsMadeFromTablesThatArentReadYet)
{
    const auto tables = Qel::QelGameEntryBase::DataTable;
    Kit::Tables none;
    // Points to a local object, so the real tables must be back before the test ends.
    Qel::QelGameEntryBase::DataTable = &none;
    EXPECT_THROW(Player(), std::logic_error);
    Qel::QelGameEntryBase::DataTable = tables;
    // The failed attempt must leave no player behind, or this call would return it.
    EXPECT_EQ(Player().GetGold(), float(Common("New_Player_Gold")));
}

TEST_F(QelPlayerServiceTest, ADamagedRecordCostsThatRecordAndNotTheStart)
{
    // Makes the old record differ from a new one, so the table's amount below proves a fresh
    // start.
    Player().AddProp(P::Diamond, 500);
    Qel::QelGameEntryBase::Setting->SetString(QelPlayerService::mPlayerStorageKey, "{\"mGold\":");
    Restart();
    EXPECT_EQ(Player().UserData().mLevel, 1);
    EXPECT_EQ(Player().UserData().mDiamond, Common("New_Player_Diamond"));
    EXPECT_EQ(Qel::QelGameEntryBase::Setting->GetString("QelUserDataKey.damaged"),
              "{\"mGold\":"); // can still be mended
}
