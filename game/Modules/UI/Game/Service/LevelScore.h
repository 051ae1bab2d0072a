#pragma once

#include "game/Modules/UI/Game/Data/GameStageType.h"
#include "game/Modules/UI/Game/Data/LevelType.h"
#include "game/Modules/UI/Game/Data/RewardProgressType.h"
#include "game/Modules/UI/Game/Service/LevelTuning.h"

namespace Lumara {

class QelPhotoData;
class QelPhotoMainData;

// What the level is played for, and how far its merges have brought it: power, which brings the photographs of a
// chapter to life in three stages, and the combo.
class LevelScore : public LevelTuning
{
public:
    LevelType mCurrentLevelType = LevelType::NORMAL;
    QelPhotoData* mPhotoData = nullptr;

    bool IsDaily() const { return mCurrentLevelType == LevelType::DAILY_CHALLENGE; }
    QelPhotoMainData* Chapter() const; // to which the photograph belongs, or none
    int ChapterLevelId() const;        // the row of the level table that the chapter keeps; 0 or less for none

    float LevelPower() const; // what is needed for all three stages; 0 outside the chapters
    float CurrentPower() const { return mCurrentPower; }
    void SetCurrentPower(float power);
    GameStageType GetCurrentRewardProgress() const;
    RewardProgressType GetRewardProgress() const; // only the stages that no earlier level had reached

    int CurrentCombo() const { return mCurrentCombo; }
    void SetCurrentCombo(int combo);
    int MaxCombNum() const;

private:
    GameStageType StageAt(float partOfPower) const;

    float mCurrentPower = 0;
    int mCurrentCombo = 0;
};

}
