#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "kit/Tables.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using Qel::QelGameEntryBase;

namespace {

// A game with unlocks of its own.
class QelCommonUnlockServiceTest : public PlayedGame
{
protected:
    static QelCommonUnlockService& Unlocks() { return QelCommonUnlockService::Instance(); }

    void SetUp() override
    {
        PlayedGame::SetUp();
        Engine::AssetRoots::Add(Engine::Folders::Persistent());
        Player(); // made from the game's own tables
        ReadFile("QelCommonInfo", "Assets/GameMain/CResources/DataTables/Txt/CommonInfo.txt");
        // Level and day
        Read("QelUnlockInfo", "1\t0\t-1\n"
                              "2\t2\t-1\n"
                              "3\t-1\t-1\n"
                              "4\t0\t1\n"
                              "5\t3\t-1\n");
        // Order, UnlockType, UIFormId, FormParam, UnlockId (B), AUnlockId (A), PopRuleType
        Read("QelFunctionUnlockInfo", "1\t5\t1\t20001\t0\t1\t1\t1\n"
                                      "2\t4\t7\t20003\t0\t1\t1\t2\n"
                                      "3\t3\t3\t20005\t0\t1\t1\t3\n"   // not at the start
                                      "4\t2\t4\t20020\t0\t1\t1\t3\n"   // nor this one, which asks for a rating
                                      "5\t6\t7\t20006\t0\t1\t1\t3\n"   // of the same type as number 2
                                      "6\t1\t5\t20007\t0\t1\t3,2\t3\n" // for players of level 2, or of the second set
                                      "7\t0\t0\t20008\t0\t1\t1\t3\n"   // never
                                      "8\t7\t2\t20010\t0\t1\t1\t2\n"
                                      "9\t8\t2\t20011\t0\t1\t1\t2\n");
        QelGameEntryBase::DataTable = &mTables;
    }

    std::string Pops()
    {
        std::string ids;
        for (const auto* info : Unlocks().CheckPopUIForm())
            ids += std::to_string(info->Id());
        return ids;
    }

private:
    void Read(const std::string& row, std::string lines)
    {
        for (std::size_t place = 0; place < lines.size(); place = lines.find('\n', place) + 1)
            lines.insert(place, "\t"); // the column of notes
        Engine::Files::Write(Engine::Folders::Persistent() / (row + ".txt"), lines);
        ReadFile(row, row + ".txt");
    }
    void ReadFile(const std::string& row, const std::string& path)
    {
        mTables.Read(mTables.Create("Lumara." + row), path);
        mTables.Update(0, 0);
        Engine::Workers::Finish();
        Engine::Workers::Update();
    }

    Kit::Tables mTables;
};

}

TEST_F(QelCommonUnlockServiceTest, OpensByLevelAndDay)
{
    const auto open = [] {
        std::string ids;
        for (int id = 1; id <= 5; ++id)
            ids += Unlocks().IsUnlock(id) ? std::to_string(id) : "";
        return ids;
    };
    EXPECT_EQ(open(), "1");
    Player().LevelUp();
    EXPECT_EQ(open(), "12");
    PassHours(24);
    EXPECT_EQ(open(), "124");
    PassHours(24); // that day only
    EXPECT_EQ(open(), "12");
    EXPECT_TRUE(Unlocks().CheckFunctionUnLock(UIFormId::HomeForm));
    EXPECT_FALSE(Unlocks().CheckFunctionUnLock(UIFormId::RankingForm)); // has no row
}

TEST_F(QelCommonUnlockServiceTest, AtMostThreeFeaturesIntroduceThemselvesEachInItsTime)
{
    EXPECT_EQ(Pops(), "218");
    EXPECT_EQ(Pops(), "435"); // of number 2's type another one now, as that never comes again
    EXPECT_EQ(Pops(), "9");
    EXPECT_EQ(Pops(), "");
    Player().LevelUp();
    EXPECT_EQ(Pops(), "6");
    PassHours(12); // midnight
    EXPECT_EQ(Pops(), "1");

    QelGameEntryBase::Setting->Save();
    Qel::QelInstances::ForgetAll();
    EXPECT_EQ(Pops(), "65"); // a new run, the same day
}

TEST_F(QelCommonUnlockServiceTest, EachFormHasOneFeatureThatAnswersForIt)
{
    EXPECT_THROW(RegisteredFeature({.form = UIFormId::ContPurForm}), std::logic_error);
}
