#include "game/Modules/UI/Game/Service/LevelTuning.h"
#include "kit/TableReader.h"
#include "kit/Tables.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;

namespace {

class LevelTuningTest : public PlayedGame
{
protected:
    struct Tuning : LevelTuning
    {
        Tuning() { ReadCommonValues(); }
    };

    void Write(const std::string& rows)
    {
        Kit::ReadTable("CommonInfo.txt", rows, *mTables.Create("Lumara.QelCommonInfo"));
        Qel::QelGameEntryBase::DataTable = &mTables;
    }

private:
    Kit::Tables mTables;
};

}

// A slip of a designer must not keep a level from its end.
TEST_F(LevelTuningTest, WhatIsMissingOrUnreadableHasAPlainAnswer)
{
    Write("\t1\tint\tCombo_MaxNum\t7\n"
          "\t2\tstring\tGame_Stage\t0.1,0.2\n"
          "\t3\tstring\tGameSuccess_GoldAdd\t50,20\n"
          "\t4\tstring\tGameFail_GoldAdd\tmuch\n"
          "\t5\tstring\tGameSuccess_PiggyGoldAdd\t5,6");
    const Tuning tuning;
    EXPECT_EQ(tuning.mCombo_MaxNum, 7);
    EXPECT_EQ(tuning.mVIPCombo_MaxNum, 20);
    EXPECT_EQ(tuning.mGame_Stage2, 0.6f);
    EXPECT_EQ(LevelTuning::GetAddGold(true), 50);
    EXPECT_EQ(LevelTuning::GetAddGold(false), 0);
    EXPECT_EQ(LevelTuning::GetAddPiggyGold(true), 5);
    EXPECT_EQ(LevelTuning::GetAddPiggyGold(false), 0);
}
