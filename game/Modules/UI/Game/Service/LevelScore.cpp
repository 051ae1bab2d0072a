#include "game/Modules/UI/Game/Service/LevelScore.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

#include <algorithm>

namespace Lumara {

QelPhotoMainData* LevelScore::Chapter() const
{
    return mPhotoData ? mPhotoData->GetPhotoMainData() : nullptr;
}

int LevelScore::ChapterLevelId() const
{
    const QelPhotoMainData* chapter = Chapter();
    return chapter ? chapter->mLevelDatad.LevelId : 0;
}

// --- Power

float LevelScore::LevelPower() const
{
    const QelPhotoMainData* chapter = Chapter();
    return chapter && chapter->Info ? float(chapter->Info->Power) : 0;
}

void LevelScore::SetCurrentPower(float power)
{
    mCurrentPower = std::clamp(power, 0.f, LevelPower());
}

GameStageType LevelScore::StageAt(float partOfPower) const
{
    if (partOfPower >= mGame_Stage3)
        return GameStageType::StageType_THREE;
    if (partOfPower >= mGame_Stage2)
        return GameStageType::StageType_TWO;
    return partOfPower >= mGame_Stage1 ? GameStageType::StageType_ONE : GameStageType::StageType_NULL;
}

GameStageType LevelScore::GetCurrentRewardProgress() const
{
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
    const int star = Chapter() ? Chapter()->GetStarIndex() : 1;
    return Progress[star == 2 || star == 3 ? star - 1 : 0][int(stage)];
}

// --- Combos

int LevelScore::MaxCombNum() const
{
    const bool isMember = QelVipService::Instance().HasPrivilege(VipPrivilegeType::VipPrivilegeType_Max_Combo_20);
    return isMember ? mVIPCombo_MaxNum : mCombo_MaxNum;
}

void LevelScore::SetCurrentCombo(int combo)
{
    mCurrentCombo = std::min(combo, MaxCombNum());
}

}
