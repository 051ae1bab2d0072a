/*
 * Fixes the rules for table values, rewards, taps, random draws and currency icons. The static
 * helpers are called with plain input and compared at once, while rewards given and charged change
 * the player, and taps depend on the clock. In those two cases the steps build on each other, so
 * moving one changes the results expected after it.
 */
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "engine/time/Clock.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/PlayedGame.h"

#include <set>

using namespace Lumara;
using P = PropEnumType;

namespace {

class QelCommonServiceTest : public PlayedGame
{
protected:
    static QelCommonService& Common() { return QelCommonService::Instance(); }
    static int PropOf(P kind) { return Common().GetPropInfoByType(kind)->Id(); }
};

// Writes a reward as pid, count and id, so that one string compares content and order: {3, 150}
// without an id becomes "3x150/0 ".
std::string Describe(const QelRewardDataList& rewards)
{
    std::string text;
    for (const QelRewardData& reward : rewards)
        text += std::to_string(reward.pid) + "x" + std::to_string(reward.count) + "/" + std::to_string(reward.id) + " ";
    return text;
}

}

// Whoever reads a value need not know how the table's author wrote the number.
TEST_F(QelCommonServiceTest, ValuesAreReadByKey)
{
    const Engine::Value &whole = Common().GetCommonValue("New_Player_Gold"),
                        &fraction = Common().GetCommonValue("Hard_Float");
    EXPECT_EQ(whole.ToFloat(), float(whole.As<int>()));
    EXPECT_EQ(fraction.ToFloat(), fraction.As<float>());
    EXPECT_EQ(Common().GetIntCommonValue("Hard_Float"), fraction.ToInt());
    EXPECT_EQ(Common().GetStringCommonValue("Game_Stage"), Common().GetCommonValue("Game_Stage").As<std::string>());
    EXPECT_FALSE(Common().HasCommonKey("NoSuchKey"));
    EXPECT_THROW(Common().GetCommonValue("NoSuchKey"), std::out_of_range);
    EXPECT_EQ(QelCommonService::FloatParse(" 1e-3 "), 0.001f);
    EXPECT_EQ(QelCommonService::FloatParse("much"), 0);
}

TEST_F(QelCommonServiceTest, RewardsAreReadMergedGivenAndTaken)
{
    // Keys may stand in any order, "more" is passed over, and what is absent stays 0, as in 5x0/0.
    EXPECT_EQ(Describe(QelCommonService::ToRewardDara(R"([{"pid":5},{"Id":7,"more":1,"count":2,"pid":3}])")),
              "5x0/0 3x2/7 ");
    for (const char* broken : {"", "[]", "[{", R"({"pid":5})"})
        EXPECT_TRUE(QelCommonService::ToRewardDara(broken).empty()) << broken;
    const QelRewardDataList first = {{3, 100}, {4, 1}};
    // Amounts join where pid and id agree: 100 + 50 makes 150, while the 10 with id 7 stays apart.
    EXPECT_EQ(Describe(QelCommonService::MergeRewardRun(first, {{3, 50}, {3, 10, 7}})), "3x150/0 4x1/0 3x10/7 ");

    const QelRewardData gold(PropOf(P::Gold), 30), diamonds(PropOf(P::Diamond), 5);
    Player().SetProp(P::Gold, 0.0f);
    Player().SetProp(P::Diamond, 0);
    gold.Add(UIFormId::ShopForm, 2);
    diamonds.Add(UIFormId::ShopForm, 2);
    EXPECT_EQ(Player().GetGold(), 60);
    EXPECT_EQ(Player().GetProp(P::Diamond), 10);
    // Add has multiplied, 30 * 2 = 60; Cost takes half, 60 - 15 = 45. Diamonds stay whole, so half
    // of 5 takes 2 and leaves 8.
    gold.Cost(UIFormId::DailyDareForm, 2); // at half price
    diamonds.Cost(UIFormId::DailyDareForm, 2);
    EXPECT_EQ(Player().GetGold(), 45);
    EXPECT_EQ(Player().GetProp(P::Diamond), 8);
    // The factor 0 charges the full price once: 45 - 30 = 15 and 8 - 5 = 3.
    gold.Cost(UIFormId::DailyDareForm, 0); // nothing costs more than its price
    diamonds.Cost(UIFormId::DailyDareForm, 0);
    EXPECT_EQ(Player().GetGold(), 15);
    EXPECT_EQ(Player().GetProp(P::Diamond), 3);
    QelRewardData(-1, 5).Add(UIFormId::ShopForm); // unknown props are worth nothing
}

TEST_F(QelCommonServiceTest, OneTapAtATime)
{
    EXPECT_TRUE(Common().IsTouchEndSimple(0.5f));
    EXPECT_FALSE(Common().IsTouchEndSimple(0.1f));
    Engine::Clock::SetTimeScale(0);
    // The lock runs in scaled time: at scale 0 a second of frames does not release it.
    Kit::Frame::RunFor(1);
    EXPECT_FALSE(Common().IsTouchEndSimple(0.1f));
    Engine::Clock::SetTimeScale(1);
    Kit::Frame::RunFor(0.6f);
    EXPECT_TRUE(Common().IsTouchEndSimple(0.1f));
    // Longer than the 0.1 asked for, so the refusal comes from the flag and not from the time.
    Kit::Frame::RunFor(0.2f);
    Common().mSetCanTouchClick = false;
    EXPECT_FALSE(Common().IsTouchEndSimple(0.1f));
}

TEST_F(QelCommonServiceTest, DrawsDifferentNumbers)
{
    const struct
    {
        int min, max, count;
        // The count asked for, cut to the size of the range: 1 to 3 holds three numbers, so 5
        // gives 3, and 5 to 4 holds none.
        std::size_t drawn;
    } cases[] = {{1, 10, 3, 3}, {1, 10, 8, 8}, {1, 3, 5, 3}, {5, 4, 2, 0}, {1, 9, 0, 0}, {7, 7, 1, 1}};
    for (const auto& [min, max, count, drawn] : cases) {
        const std::vector<int> numbers = QelCommonService::GenerateUniqueRandomNumbers(min, max, count);
        const std::set<int> different(numbers.begin(), numbers.end());
        EXPECT_EQ(numbers.size(), drawn);
        EXPECT_EQ(different.size(), drawn);
        EXPECT_TRUE(different.empty() || (*different.begin() >= min && *different.rbegin() <= max));
    }
}

TEST_F(QelCommonServiceTest, PilesGrowWithTheAmount)
{
    // Neighbouring counts show where a pile grows: 199 and 200 gold, 49 and 50 diamonds. A count
    // of -1 gets the icon of 10'000, and PiggyGold has none.
    const struct
    {
        P kind;
        int count;
        const char* icon;
    } cases[] = {
        {P::Gold, 0, "ui_Common_icon_1"},
        {P::Gold, 199, "ui_Common_icon_1"},
        {P::Gold, 200, "ui_Common_icon_2"},
        {P::Gold, 10'000, "ui_Common_icon_6"},
        {P::Gold, -1, "ui_Common_icon_6"},
        {P::Diamond, 4, "ui_Common_icon_7"},
        {P::Diamond, 49, "ui_Common_icon_11"},
        {P::Diamond, 50, "ui_Common_icon_12"},
        {P::PiggyGold, 10, ""},
    };
    for (const auto& [kind, count, icon] : cases)
        EXPECT_EQ(QelCommonService::GetCurrencyIcon(kind, count), icon) << count;
}
