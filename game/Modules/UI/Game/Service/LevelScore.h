#pragma once

#include "game/Modules/UI/Game/Data/GameStageType.h"
#include "game/Modules/UI/Game/Data/RewardProgressType.h"

namespace Lumara {

class LevelRun;
class LevelTuning;

// How far the merges of a level have brought it: power, which brings the photographs of a chapter to life in three
// stages, and the combo.
class LevelScore
{
public:
    float LevelPower() const; // what is needed for all three stages; 0 outside the chapters
    float CurrentPower() const { return mCurrentPower; }
    GameStageType GetCurrentRewardProgress() const;
    RewardProgressType GetRewardProgress() const; // only the stages that no earlier level had reached

    int CurrentCombo() const { return mCurrentCombo; }
    void SetCurrentCombo(int combo);
    int MaxCombNum() const;

protected:
    LevelScore(const LevelRun& level, const LevelTuning& tuning) : mLevel(level), mTuning(tuning) {}
    void TakePower(float power);
    void BeginScore();

private:
    GameStageType StageAt(float partOfPower) const;

    const LevelRun& mLevel;
    const LevelTuning& mTuning;
    float mCurrentPower = 0;
    int mCurrentCombo = 0;
};

}
