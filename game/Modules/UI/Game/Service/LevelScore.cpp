/*
 * Turns the power that was gathered into a stage, and the stage into the rewards that are still
 * open for the chapter. Power is held between 0 and LevelPower(), its share of that is measured
 * against the limits in LevelTuning, and GetRewardProgress looks the result up by the chapter's
 * star.
 */
#include "game/Modules/UI/Game/Service/LevelScore.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Game/Service/LevelRun.h"
#include "game/Modules/UI/Game/Service/LevelTuning.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

#include <algorithm>

namespace Lumara {

void LevelScore::BeginScore()
{
    mCurrentPower = 0;
    mCurrentCombo = 0;
}

// --- Power

float LevelScore::LevelPower() const
{
    const QelPhotoMainData* chapter = mLevel.Chapter();
    return chapter && chapter->Info ? float(chapter->Info->Power) : 0;
}

void LevelScore::TakePower(float power)
{
    mCurrentPower = std::clamp(power, 0.f, LevelPower());
}

GameStageType LevelScore::StageAt(float partOfPower) const
{
    // Tested from the highest limit down, so that the first one met decides. With the default
    // limits 0.2, 0.6 and 1, a part of 0.7 gives stage two.
    if (partOfPower >= mTuning.mGame_Stage3)
        return GameStageType::StageType_THREE;
    if (partOfPower >= mTuning.mGame_Stage2)
        return GameStageType::StageType_TWO;
    return partOfPower >= mTuning.mGame_Stage1 ? GameStageType::StageType_ONE : GameStageType::StageType_NULL;
}

GameStageType LevelScore::GetCurrentRewardProgress() const
{
    // Without a chapter this is 0 / 0, which is NaN. Each comparison in StageAt is then false and
    // StageType_NULL comes out, so those tests must stay as >=.
    return StageAt(mCurrentPower / LevelPower());
}

RewardProgressType LevelScore::GetRewardProgress() const
{
    using enum RewardProgressType;
    // By the star that is played for, and by the stage that was reached.
    static constexpr RewardProgressType Progress[3][4] = {
        {RewardProgressType_NULL, RewardProgressType_ONE, RewardProgressType_ONE_TWO, RewardProgressType_ONE_TWO_THREE},
        {RewardProgressType_NULL, RewardProgressType_NULL, RewardProgressType_TWO, RewardProgressType_TWO_THREE},
        {RewardProgressType_NULL, RewardProgressType_NULL, RewardProgressType_NULL, RewardProgressType_THREE}};
    const auto& config = Qel::QelGameEntryBase::QelConfig;
    const bool isFast = config && config->IsGM() && QelGMService::Instance().IsFastGame();
    const GameStageType stage = isFast ? StageAt(1) : GetCurrentRewardProgress();
    const QelPhotoMainData* chapter = mLevel.Chapter();
    const int star = chapter ? chapter->GetStarIndex() : 1;
    // Star 2 with stage three reads row 1, column 3: TWO_THREE. Any star but 2 and 3 uses the
    // first row. The column is the stage's own number, so the order of GameStageType and that of
    // the table must agree.
    return Progress[star == 2 || star == 3 ? star - 1 : 0][int(stage)];
}

// --- Combos

int LevelScore::MaxCombNum() const
{
    const bool isMember = QelVipService::Instance().HasPrivilege(VipPrivilegeType::VipPrivilegeType_Max_Combo_20);
    return isMember ? mTuning.mVIPCombo_MaxNum : mTuning.mCombo_MaxNum;
}

void LevelScore::SetCurrentCombo(int combo)
{
    // With the default figures a combo of 12 is cut to 10, but stays 12 for a member with the
    // privilege.
    mCurrentCombo = std::min(combo, MaxCombNum());
}

}
