/*
 * Keeps the win streak and the choice of boosts, and starts the levels they apply to. A request is
 * remembered in OPData; then either the form for the boosts opens or Play begins the level
 * directly. The same request later decides whether streak and boosts count, as they do for main
 * photographs only. The setters for winningData store each change at once, while OPData and
 * isVideoReward live in memory only.
 */
#include "game/Modules/UI/Winning/Service/QelWinningService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

// Rows of FunctionUnlockInfo.
constexpr int WinningUnlock = 120, OutGameUnlock = 122;

// Gives 0 for an unknown row as well as for one with an empty list.
int FirstUnlockId(int infoId)
{
    const QelFunctionUnlockInfo* info = QelCommonUnlockService::Instance().GetFunctionUnlockInfo(infoId);
    return info && !info->UnlockId.empty() ? info->UnlockId.front() : 0;
}

}

void QelWinningService::InitData()
{
    // Loading clamps the streak, and saving right after it writes the corrected value back.
    ResetData();
    SaveData();
}

void QelWinningService::ResetData()
{
    winningData = QelGameEntryBase::Setting->GetObject<QelWinningData>(mWinningSaveDataKey);
    // A stored 9 becomes 5 and -1 becomes 0. There are only MaxWinningNum icons, so a longer
    // streak would have none.
    winningData.winningNum = std::clamp(winningData.winningNum, 0, MaxWinningNum);
}

void QelWinningService::SaveData()
{
    QelGameEntryBase::Setting->SetObject(mWinningSaveDataKey, winningData);
    QelGameEntryBase::Setting->Save();
}

// --- The way into a level

void QelWinningService::IsOpenOutPropFormByBtn(const OutPropData& data, const Engine::Action& callback)
{
    // Remembered before the choice below, because Play and the streak read it later, also when the
    // form opens first.
    OPData = data;
    const bool isChallenge = data.photoData && data.photoData->PhotoType == QelPhotoModules::Daily;
    // Daily photographs skip the form even where boosts are open. The callback runs only if the
    // level begins right here; the form isn't given it.
    if (!isChallenge && IsUnLockOutProp()) {
        UIExtension::OpenUIForm(UIFormId::WinningOutPropForm, data);
        return;
    }
    if (Play())
        callback();
}

bool QelWinningService::Play() const
{
    // Only a start can fail. A restart doesn't look at the photograph and reports success.
    if (OPData.openWay == OutPropOpenWay::Start)
        return QelGameService::Instance().StartGame(OPData.photoData);
    QelGameService::Instance().RestartGame();
    return true;
}

// --- The streak

bool QelWinningService::IsMain() const
{
    return OPData.photoData && OPData.photoData->IsMain();
}

int QelWinningService::GetWinningDataNum() const
{
    // Other photographs see 0, but the stored streak stays as it is for the next one of the album.
    return IsMain() && IsStartWinning() ? winningData.winningNum : 0;
}

void QelWinningService::CalculateWinningNum(bool isVictoried)
{
    if (!IsMain() || !IsStartWinning())
        return;
    // A win turns 4 into 5 and leaves 5 at 5; anything else sets 0. Levels outside the album have
    // returned above, so they neither add to the streak nor break it.
    winningData.winningNum = isVictoried ? std::min(winningData.winningNum + 1, MaxWinningNum) : 0;
    SaveData();
}

// --- Boosts

void QelWinningService::SetWinningIsSelectedR(bool isSelected)
{
    winningData.isRocketSelected = isSelected;
    SaveData();
}

void QelWinningService::SetWinningIsSelectedC(bool isSelected)
{
    winningData.isClockSelected = isSelected;
    SaveData();
}

void QelWinningService::SetIsVideoReward(bool isReward)
{
    isVideoReward = isReward;
    // Taking the flag back leaves the selection alone; setting it selects both boosts and stores
    // that.
    if (!isReward)
        return;
    SetWinningIsSelectedR(true);
    SetWinningIsSelectedC(true);
}

void QelWinningService::GiveBoosts()
{
    QelRewardDataList boosts;
    for (const PropEnumType boost : {PropEnumType::RocketItem, PropEnumType::ClockItem}) {
        // A boost that the table doesn't have is left out, and the other one is still given.
        if (const QelPropInfo* prop = QelCommonService::Instance().GetPropInfoByType(boost))
            boosts.emplace_back(prop->Id(), 1);
    }
    Rewards::Give(boosts, UIFormId::WinningOutPropForm);
}

// Towards tasks, one of the player's own counts twice: as it is spent, and as it sets off.
void QelWinningService::UseBoost(PropEnumType boost)
{
    // One from an advertisement was never in the player's stock, so nothing is taken off. The
    // tasks below count it all the same.
    if (!isVideoReward)
        QelPlayerService::Instance().AddProp(boost, -1);
    const bool isRocket = boost == PropEnumType::RocketItem;
    QelTaskService& tasks = QelTaskService::Instance();
    tasks.AddTaskProgress(CommonTaskType::Task_Use_Prop, 1);
    tasks.AddTaskProgress(isRocket ? CommonTaskType::Task_Use_RocketItem : CommonTaskType::Task_Use_ClockItem, 1);
}

// --- What is open

bool QelWinningService::IsUnLockOutProp() const
{
    return QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::WinningOutPropForm);
}

bool QelWinningService::IsStartWinning() const
{
    return QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::WinningOutHintForm);
}

int QelWinningService::GetWinningUnlockLv() const
{
    return FirstUnlockId(WinningUnlock);
}

int QelWinningService::GetOutGameUnlockLv() const
{
    return FirstUnlockId(OutGameUnlock);
}

void QelWinningService::SetShowGuide(bool isDue)
{
    winningData.isOutGuide = isDue;
    SaveData();
}

void QelWinningService::SetIsShowWinningTip(bool isDue)
{
    winningData.isWinningTipG = isDue;
    SaveData();
}

}
