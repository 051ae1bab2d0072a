/*
 * Checks how families of goods are won, improved and drawn, through the service and the JSON text
 * that it stores. Tests write that text, or set gold and level, before they ask for the service,
 * and then read levels, prices and power from the data of a family. Restart shows what was really
 * saved, and power has to follow each gain, since the player carries the sum of it.
 */
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelQualityStarInfoData.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/PlayedGame.h"

#include <set>

using namespace Lumara;
using P = PropEnumType;

namespace {

class QelElementDevelopServiceTest : public PlayedGame
{
protected:
    static QelElementDevelopService& Elements() { return QelElementDevelopService::Instance(); }
    static QelElementDevelopData& Family(int id) { return *Elements().GetElementDevelopData(id); }
    static std::string Stored() { return Qel::QelGameEntryBase::Setting->GetString("QelGameIconStorageKey"); }
    // To be called before Elements() is asked for in a new or restarted game, as the service takes
    // its levels from this text when it comes up.
    static void Store(const std::string& text)
    {
        Qel::QelGameEntryBase::Setting->SetString("QelGameIconStorageKey", text);
    }
    static bool IsMarked()
    {
        return QelRedPointService::Instance().GetRedPointState(RedPointType::ElementDevelop_RedPoint);
    }
    // Goes only upwards and does nothing for a level already reached, so a test has to list its
    // levels in rising order.
    static void GoToLevel(int level)
    {
        while (Player().GetLevel() < level)
            Player().LevelUp();
    }
};

}

TEST_F(QelElementDevelopServiceTest, ALevelBringsThePowerOfTheFamiliesThatItOpens)
{
    float power = 0;
    for (const int level : {1, 3, 8}) {
        GoToLevel(level);
        // Asking for the service is enough to bring it to life; the power is then added without a
        // visit to its form.
        Elements();
        Kit::Frame::RunFor(0.1f);
        EXPECT_GT(Player().GetPropByFloat(P::Power), power) << level;
        power = Player().GetPropByFloat(P::Power);
    }
}

TEST_F(QelElementDevelopServiceTest, PowerAndPriceAreWholeHundredths)
{
    // The first level costs index squared plus x plus plus: 1 + 5 + 6 is 12, and 1.0954 squared +
    // 1.2 + 9.6 is 11.9999, which has to come out as 12 as well.
    const struct
    {
        float index, x, plus, result;
    } cases[] = {
        {0, 0, 0.125f, 0.12f},                                           // halves go to the even neighbour
        {0, 0, 0.375f, 0.38f}, {1, 5, 6, 12}, {1.0954f, 1.2f, 9.6f, 12}, // 11.9999
        {0, 0, 1e30f, 1e30f},
    };
    for (const auto& [index, x, plus, result] : cases) {
        QelElementDevelopSeriesInfo row;
        row.Quality = 1;
        row.PowerIndex = row.CostIndex = index;
        row.PowerX = row.CostX = x;
        row.PowerPlus = row.CostPlus = plus;
        QelElementDevelopData family;
        family.InitData(row);
        EXPECT_FLOAT_EQ(family.GetCurrLvByGameIconData()->Power, result);
        EXPECT_FLOAT_EQ(family.GetCurrLvByGameIconData()->Cost, result);
        // A cost of 1e30 is far beyond an int, and the price must not come out negative for it.
        EXPECT_GT(family.GetNextPrice(), -1); // never a gift, however dear it is
    }
    // 1234.56 * 0.8 is 987.648, so the members' price isn't rounded to hundredths here.
    EXPECT_NEAR(QelElementDevelopData::MemberCost(1234.56f), 987.648f, 0.001f); // a fifth less
}

TEST_F(QelElementDevelopServiceTest, EveryFamilyHasAFirstLevel)
{
    Elements();
    // Copied while the real tables are in place, as the family below must not need them.
    const QelElementDevelopSeriesInfo row = *Family(1).Info;
    Kit::Tables withoutRows;
    const auto tables = std::exchange(Qel::QelGameEntryBase::DataTable, &withoutRows);
    QelElementDevelopData family;
    family.InitData(row);
    const auto *first = family.GetCurrLvByGameIconData(), *next = family.GetNextLvByGameIconData();
    // Put back before the checks: a failed ASSERT leaves the test at once, and the pointer would
    // then lead to a local that is gone.
    Qel::QelGameEntryBase::DataTable = tables;
    ASSERT_TRUE(first && next);
    EXPECT_EQ(first->StarLv, 1);
    EXPECT_EQ(next->Lv, 2);
}

TEST_F(QelElementDevelopServiceTest, LevelsGoOnBehindTheTable)
{
    // Family 1 is stored twice, and the later entry with level 3 must not replace its 60. That
    // level lies behind the last row of the table.
    Store(R"({"list":[{"SeriesId":1,"GameIconLv":60},{"SeriesId":2,"GameIconLv":10},{"SeriesId":1,"GameIconLv":3}]})");
    const QelQualityStarInfoData& last = Elements().QualityStarInfoData().back();
    const auto* current = Family(1).GetCurrLvByGameIconData();
    EXPECT_EQ(current->Lv, 60);
    EXPECT_EQ(current->Id, last.Id());
    EXPECT_EQ(current->StarLv, last.Quality1);
    EXPECT_EQ(current->Power, 3692);
    // Asking again gives the same object, so a view may hold on to the pointer between two
    // questions.
    EXPECT_EQ(current, Family(1).GetCurrLvByGameIconData());
    EXPECT_EQ(Family(1).GetNextLvByGameIconData()->Lv, 61);
    // Behind the last row each level adds one step to those that its star has in the table.
    EXPECT_EQ(Family(1).GetQualityStepLV(last.Quality1, 60),
              60 - last.Level + int(Family(1).GetQualityStepList(last.Quality1).size()));
    // With this much gold only the rule about stars can hold the count at one, and the sum must
    // stay finite work.
    Player().SetProp(P::Gold, 1e30f); // asked at every change of the gold
    EXPECT_EQ(Family(1).CheckCostIsUpLvCost(), 5198);
    EXPECT_EQ(Family(1).CheckCostIsUpLvCount(), 1);

    // Zeros stand for the present star and step. Otherwise the name is the family, the star and
    // two digits for the step, so family 2 with 3 and 4 gives 2304.
    EXPECT_EQ(Family(2).GetName(0, 0), "2200");
    EXPECT_EQ(Family(2).GetCurrLvByGameIconData()->ID(), 2200);
    EXPECT_EQ(Family(2).GetName(3, 4), "2304");
    // Seldom enough to matter: the next star has to be bought by itself.
    EXPECT_EQ(Family(2).CheckCostIsUpLvCount(), 1);
}

TEST_F(QelElementDevelopServiceTest, SeveralLevelsCostTheirSum)
{
    Store(R"({"list":[{"SeriesId":1,"GameIconLv":1}]})");
    // Two levels cost 130 and the third would make it 198, so 21 gold are left over.
    Player().SetProp(P::Gold, 151.f); // levels 2, 3 and 4 cost 65, 65 and 68
    QelElementDevelopData& family = Family(1);
    EXPECT_EQ(family.CheckCostIsUpLvCount(), 2);
    EXPECT_EQ(family.CheckCostIsUpLvCost(), 130);
    Elements().SendUpDataLv(&family, 2, true, true, true);
    EXPECT_EQ(Player().GetGold(), 21);
    // Level and gold have to be saved together, or a restart would give back the one without the
    // other.
    Restart();
    EXPECT_EQ(Family(1).GetCurrLvByGameIconData()->Lv, 3);
    EXPECT_EQ(Player().GetGold(), 21);
}

TEST_F(QelElementDevelopServiceTest, FamiliesAreWonOnce)
{
    const float before = Elements().GameIconStorageDataListByScore();
    EXPECT_EQ(Player().GetPropByFloat(P::Power), before);
    QelElementDevelopData& family = Family(10);
    EXPECT_FALSE(family.IsUnlock());
    // Zero levels, and below it an unknown family, must change nothing and leave no entry.
    Elements().SendUpDataLv(&family, 0, true, true, true); // a button that shows an old offer
    Elements().SendGainGameIcon(999);
    // Families that the player's level opens aren't listed until they are improved, so the list is
    // still empty.
    EXPECT_EQ(Stored(), R"({"list":[]})");

    family.SendCollect();
    // The second tap finds the family collected and must add neither an entry nor power.
    family.SendCollect();
    EXPECT_EQ(Stored(), R"({"list":[{"SeriesId":10,"GameIconLv":1}]})");
    // The player's power grows by whole numbers, so the hundredths of the family are rounded
    // before they are added.
    EXPECT_EQ(Player().GetPropByFloat(P::Power), before + std::nearbyint(family.GetCurrLvByGameIconData()->Power));

    Restart();
    Store("{");
    EXPECT_FALSE(Family(10).IsCollect());
    // A text that can't be read counts as no families at all, but it is kept under a second key
    // instead of being lost.
    EXPECT_EQ(Qel::QelGameEntryBase::Setting->GetString("QelGameIconStorageKey.damaged"), "{");
}

// The lowest level comes first, and among equals the last of the list.
TEST_F(QelElementDevelopServiceTest, OneClickRaisesTheLowestFirst)
{
    Player().SetProp(P::Gold, 143.f); // the second level costs 78 for family 3, and 65 for families 1 and 2
    Elements().Init();
    EXPECT_TRUE(IsMarked());
    EXPECT_EQ(Elements().PriceOfAll(), 143);
    EXPECT_EQ(Player().GetGold(), 143); // it was only asked for
    Elements().OnceClickUpGrade();
    // 78 for family 3 and 65 for family 2 make 143. Family 1 is as low as they were, but it comes
    // last and finds no gold.
    EXPECT_EQ(Stored(), R"({"list":[{"SeriesId":3,"GameIconLv":2},{"SeriesId":2,"GameIconLv":2}]})");
    EXPECT_EQ(Player().GetGold(), 0);
    EXPECT_FALSE(IsMarked());
    EXPECT_EQ(Family(3).QuickUpgradeAnimStatus, 1);

    Kit::Frame::RunFor(0.5f);
    Player().AddProp(P::Gold, 10'000);
    Kit::Frame::RunFor(0.1f);
    EXPECT_TRUE(IsMarked()); // the gold is enough again
    Elements().OnceClickUpGrade();
    std::set<int> levels;
    for (int id = 1; id <= 3; ++id) {
        // It goes on until the gold left covers no family's next level, whichever one that is.
        EXPECT_GT(float(Family(id).GetNextPrice()), Player().GetGold());
        levels.insert(Family(id).GetCurrLvByGameIconData()->Lv);
    }
    // Prices differ between the families, so the last gold may go to one that isn't the lowest;
    // hence a small gap is allowed.
    EXPECT_LE(*levels.rbegin() - *levels.begin(), 2);
    EXPECT_EQ(Family(1).QuickUpgradeAnimStatus, 2); // it has a new star
}

TEST_F(QelElementDevelopServiceTest, TheGoodsOfALevelAreDrawn)
{
    const struct
    {
        int level;
        bool isMain;
        int count, kinds, families;
    } cases[] = {
        {1, false, 1, 1, 1},                          // three families, all of them open from the start
        {1, false, 7, 8, 3},                          // a turn begins with the strongest and one more
        {1, false, 8, 8, 3},   {1, false, 20, 15, 3}, // there are no more
        {30, true, 3, 3, 3},                          // nine families; the strongest four suffice for 20 kinds
        {30, true, 12, 12, 4}, {30, true, 22, 22, 6}, {30, false, 9, 9, 9},
    };
    for (const auto& [level, isMain, count, kinds, families] : cases) {
        GoToLevel(level);
        const auto& drawn = Elements().GetElementDevelopDataList(count, isMain);
        ASSERT_EQ(int(drawn.size()), kinds) << count;
        std::set<int> ids, series;
        for (std::size_t i = 0; i < drawn.size(); ++i) {
            ids.insert(drawn[i]->ID());
            // The thousands of an id are its family: 2304 / 1000 is 2.
            series.insert(drawn[i]->ID() / 1000);
            EXPECT_LE(drawn[i]->Power, drawn[0]->Power);
            // Copy 0 marks the kind that a family has reached. These have to fill the front of the
            // list, one for each family drawn.
            EXPECT_EQ(drawn[i]->Copy == 0, int(i) < families) << i; // everybody's own kind before any copy
        }
        EXPECT_EQ(int(ids.size()), kinds) << count;
        EXPECT_EQ(int(series.size()), families) << count;
    }
}
