#pragma once

namespace Lumara {

// The figures with which designers tune levels, from the table CommonInfo. What the table doesn't tell is as written
// here.
class LevelTuning
{
public:
    float TimeFreeze = 5;                                             // seconds
    float mGame_Stage1 = 0.2f, mGame_Stage2 = 0.6f, mGame_Stage3 = 1; // parts of the level's power
    float mStage_TopRate = 0.5f; // how far the bar may run on before a stage's video was seen
    int mWSClock_Time_add = 20;  // seconds that a clock on the board gives
    int mOGClock_Time_add = 60;  // and one that was taken along
    int mVipPrivilegeType_FreeRevive = 1;
    int mCombo_MaxNum = 10, mVIPCombo_MaxNum = 20;
    float mCombo_AddTime = 1; // seconds for each step of a combo in a daily challenge
    float mDelaySkipTime = 5; // until a stage video may be skipped
    float mShowVideoTimeout = 6.5f;
    int mRv_Mul = 1; // score of a rocket that came from an advertisement

    // What a level pays, another amount each time. Levels that were won in full pay more.
    static int GetAddGold(bool isSuccess);
    static int GetAddPiggyGold(bool isSuccess);
    static int GetMaxAddGold(bool isSuccess);

protected:
    void ReadCommonValues();
    // Leaves the field alone, with a word in the log, where the table has no such key.
    static void Read(const char* key, int& field);
    static void Read(const char* key, float& field);
};

}
