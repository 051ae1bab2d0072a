/*
 * Checks the wheels of the shop: how often a sector wins, when a family is due, and what a
 * purchase leaves in the record, the purse and the red point. The rules of drawing are tried on
 * WheelPool, partly with wheels and records made by hand, while whole purchases go through the
 * shop. A pool lasts for one purchase and the record goes on to the next, so the tests choose with
 * care which draws share a pool.
 */
#include "game/Modules/UI/Shop/Service/QelWheelService.h"

#include "engine/base/Random.h"
#include "game/Model/DataTable/QelWheelTurnInfo.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Shop/Service/WheelPool.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <cmath>
#include <set>

using namespace Lumara;

namespace {

class QelWheelServiceTest : public PlayedShop
{
protected:
    static constexpr int FreeOnce = 1101, FamilyOnce = 1121, FamilyMany = 1122;

    void SetUp() override
    {
        PlayedShop::SetUp();
        // A fixed seed, so that the bounds on chance below don't fail now and then.
        Engine::SeedRandom(5);
        Wheels().InitRedPoint();
    }
    static QelWheelService& Wheels() { return QelWheelService::Instance(); }
    static const QelWheelTurnInfo& Wheel(int id)
    {
        // The id has to be one of the table's.
        return *std::ranges::find(QelWheelService::Infos(), id, &QelWheelTurnInfo::Id);
    }
    static int FamiliesWonAt(int wheel) { return Wheels().GetWheelDataByCount(wheel)->Ids.Count(); }

    // What a purchase of so many draws gives, as kinds of props.
    static std::vector<int> Draw(const QelWheelTurnInfo& wheel, QelWheelData& record, int count)
    {
        // One pool for the whole purchase, as it remembers what was drawn in it; the record
        // carries the count towards the promise into the next call.
        WheelPool pool(wheel, record);
        std::vector<int> kinds;
        for (int i = 0; i < count; ++i) {
            const auto prize = pool.Draw();
            // The first number of a reward is its kind; 0 stands for a draw that gave nothing.
            kinds.push_back(prize ? wheel.GetRewardAt(prize->sector)[0] : 0);
        }
        return kinds;
    }
};

}

TEST_F(QelWheelServiceTest, GivesEachPrizeAsOftenAsItsTableSays)
{
    constexpr int Draws = 340'000; // a million at the three of them
    for (const QelWheelTurnInfo& wheel : QelWheelService::Infos()) {
        std::vector<int> won(std::size_t(wheel.RewardCount()));
        std::vector<double> amount(won.size());
        for (int i = 0; i < Draws; ++i) {
            // A new record and a new pool for each draw, so neither a promise nor an earlier prize
            // shifts the chances.
            QelWheelData record;
            const WheelDraw::Prize prize = *WheelPool(wheel, record).Draw();
            ++won[std::size_t(prize.sector)];
            amount[std::size_t(prize.sector)] += prize.reward.count;
        }
        double chances = 0;
        for (const WheelSector& sector : WheelSector::Of(wheel))
            chances += sector.chance;
        for (const WheelSector& sector : WheelSector::Of(wheel)) {
            // Chances are weights, so they are divided by their sum and needn't add up to 100.
            const double share = sector.chance / chances, count = won[std::size_t(sector.place)];
            // Allows four standard deviations of a binomial count. A share of 0.1 gives 34,000
            // wins, and sqrt(340,000 * 0.1 * 0.9) is about 175, so 700 either way are accepted.
            EXPECT_NEAR(count, Draws * share, 4 * std::sqrt(Draws * share * (1 - share))) << sector.place;
            // The end is not part of the range: 2 to 5 gives 2, 3 or 4 and a mean of 3. A family
            // counts as one.
            const double mean = sector.IsFamily() ? 1 : (sector.first + sector.end - 1) / 2.0;
            // The standard deviation of an even spread is its width over the root of 12; the mean
            // of many wins varies less, by the root of their number.
            const double spread = (sector.end - sector.first) / std::sqrt(12);
            EXPECT_NEAR(amount[std::size_t(sector.place)] / count, mean, 4 * spread / std::sqrt(count));
        }
    }
}

TEST_F(QelWheelServiceTest, KeepsThePromiseOfAFamily)
{
    QelWheelTurnInfo wheel;
    wheel.Reward0 = {1, 100, 101, 10};
    // Kind, first, end and chance: families 1 to 4 with a chance of 0, so they come by the promise
    // alone.
    wheel.Reward6 = {2000, 1, 5, 0};
    wheel.GrandPrize = 10;
    // Seven draws are behind it, so the third one here is the tenth and brings the family. The
    // count then starts from 0 and stands at 2 after the last two.
    QelWheelData record{.Infoid = 9, .Count = 7, .Ids = {}, .TotalCount = 0};
    EXPECT_EQ(Draw(wheel, record, 5), std::vector({1, 1, 2000, 1, 1}));
    EXPECT_EQ(record.Count, 2);

    record.Count = 100;
    wheel.GrandPrize = -1;
    EXPECT_EQ(Draw(wheel, record, 2), std::vector({1, 1})) << "this one promises nothing";

    // A weight of a million against 10 makes the family as good as certain in the first draw.
    // Without the new start of the count, the promise would have been due in the second.
    wheel.Reward6[3] = 1'000'000; // it comes by chance before it is due
    wheel.GrandPrize = 10;
    record.Count = 8;
    EXPECT_EQ(Draw(wheel, record, 3), std::vector({2000, 1, 1})) << "and is not due any more";

    // Two families were won above. Two more purchases of one draw bring the other two of the four.
    Draw(wheel, record, 1);
    Draw(wheel, record, 1);
    EXPECT_EQ(std::set<int>(record.Ids.begin(), record.Ids.end()), std::set<int>({1, 2, 3, 4})) << "each of them once";
    record.Count = 100;
    EXPECT_EQ(Draw(wheel, record, 2), std::vector({1, 1})) << "there is none left to give";
}

TEST_F(QelWheelServiceTest, AFamilyThatWasWonElsewhereIsNoPrize)
{
    // Wheel 2 offers 11 and 12, so 11 is left.
    QelElementDevelopService::Instance().SendGainGameIcon(12);
    EXPECT_EQ(Wheels().FamiliesLeft(Wheel(2)), std::vector({11}));
    QelWheelData record{.Infoid = 2, .Count = 100, .Ids = {}, .TotalCount = 0}; // the promise is due
    Draw(Wheel(2), record, 1);
    EXPECT_EQ(std::vector<int>(record.Ids.begin(), record.Ids.end()), std::vector({11}));
}

TEST_F(QelWheelServiceTest, EachHelperComesOnceInAPurchaseAsLongAsThereIsSomethingElse)
{
    QelWheelTurnInfo wheel;
    wheel.GrandPrize = -1;
    QelWheelData record;
    EXPECT_EQ(Draw(wheel, record, 1), std::vector({0})) << "an empty wheel";
    for (std::vector<int>* sector : {&wheel.Reward0, &wheel.Reward1, &wheel.Reward2})
        *sector = {10 + int(sector - &wheel.Reward0), 1, 2, 5};
    std::vector<int> kinds = Draw(wheel, record, 5);
    // Three kinds for five draws: the first three are all different, and the last two have to
    // repeat kinds but still differ from each other.
    EXPECT_EQ(std::set<int>(kinds.begin(), kinds.begin() + 3), std::set<int>({10, 11, 12}));
    EXPECT_GT(kinds[3], 0) << "a paid draw gives something";
    EXPECT_NE(kinds[3], kinds[4]);
}

TEST_F(QelWheelServiceTest, APurchaseBringsItsPrizesAtOnceAndShowsThem)
{
    // Enough for one purchase, while the 35 at the end are too few.
    Own(0, 36);
    int counted = 0;
    TaskAdvanced.Add({&buyer, [&](const TaskProgData& data) {
                          counted += data.TaskType == CommonTaskType::Task_Wheel_Amout ? data.AddCount : 0;
                      }});
    Buy(FamilyMany);
    const QelWheelData* record = Wheels().GetWheelDataByCount(2);
    EXPECT_EQ(record->TotalCount, 5);
    // Five draws are shown in one form.
    EXPECT_EQ(std::ranges::count(forms, UIFormId::CommonRewardForm), 1);
    const std::string purse = Purse();
    EXPECT_NE(purse, "0 gold 36 diamonds");
    // The task's progress is told with a later frame, not during the purchase.
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(counted, 5);

    RestartShop();
    // The prizes were stored with the purchase; a restart neither loses them nor gives them again.
    EXPECT_EQ(Purse(), purse);
    EXPECT_EQ(Wheels().GetWheelDataByCount(2)->TotalCount, 5);
    Own(0, 35);
    Buy(FamilyMany);
    EXPECT_EQ(Wheels().GetWheelDataByCount(2)->TotalCount, 5) << "too dear";
}

TEST_F(QelWheelServiceTest, WhatTheScreenCallsSureComesWithTheNextPurchase)
{
    int promises = 0;
    // Each round ends with emptied settings and a restart, so the next one begins as a new player
    // with no families.
    for (int player = 0; player < 8; ++player) {
        Own(0, 100'000);
        while (!Wheels().FamiliesLeft(Wheel(2)).empty()) {
            const int before = FamiliesWonAt(2);
            // Asked before buying, since the purchase itself changes the answer.
            const bool isSure = Wheels().CheckWheelGrandPrize();
            Buy(isSure ? FamilyMany : FamilyOnce);
            // Checks just the purchases that were called sure; the others may or may not bring a
            // family.
            EXPECT_TRUE(!isSure || FamiliesWonAt(2) > before);
            promises += isSure;
        }
        EXPECT_FALSE(Wheels().CheckWheelGrandPrize()) << "nothing is left to promise";
        for (const int family : Wheels().GetWheelDataByCount(2)->Ids)
            EXPECT_TRUE(QelElementDevelopService::Instance().GetElementDevelopData(family)->IsCollect());
        Qel::QelGameEntryBase::Setting->RemoveAllSettings();
        RestartShop();
    }
    // Without a single promise the check in the loop would have proved nothing.
    EXPECT_GT(promises, 0);
}

TEST_F(QelWheelServiceTest, ARedPointTellsOfTheFreeDraw)
{
    const auto isOn = [] {
        return QelRedPointService::Instance().GetRedPointCount(RedPointType::ShopWheelFreeRedPoint) > 0;
    };
    EXPECT_TRUE(isOn());
    Buy(FreeOnce);
    // The red point follows a frame after the draw.
    Kit::Frame::RunFor(0.1f);
    EXPECT_FALSE(isOn());
    PassHours(25);
    RestartShop();
    // Works the point out anew after the restart, as SetUp does for the first start.
    Wheels().InitRedPoint();
    EXPECT_TRUE(isOn());
}
