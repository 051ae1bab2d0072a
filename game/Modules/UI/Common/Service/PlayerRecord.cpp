/*
 * Loads the player's record from the settings at start, fills in what is missing and stores it
 * again after a change. InitUserData has to run first, since the other methods work on the
 * mUserData it fills. NewPlayer supplies the defaults, with amounts from QelCommonService and
 * PropStock. Loading changes the record in memory only; the key first appears in the settings with
 * SaveData.
 */
#include "game/Modules/UI/Common/Service/PlayerRecord.h"

#include "engine/base/Format.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Service/PropStock.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

std::string MakeName()
{
    // The last four digits of the clock in milliseconds, padded with zeros: a remainder of 42
    // gives Player0042. Two players can get the same name.
    return Engine::Format("Player{0:D4}", int(QelTimeUtils::CurrentTimeMillis() % 10'000));
}

}

void PlayerRecord::InitUserData()
{
    // NewPlayer() is an argument and so runs even when a record exists. Its keys must be among the
    // common values at each start, or GetCommonValue throws.
    mUserData = QelGameEntryBase::Setting->GetObject(mPlayerStorageKey, NewPlayer());
    if (mUserData.mCreateTime <= 0 && mUserData.mLevel <= 0) // it says nothing
        mUserData = NewPlayer();
    if (!QelGameEntryBase::Setting->HasSetting(mPlayerStorageKey)) {
        GameEntry::Analytics->UserSetData("channel", GameEntry::Platform->GetChannel(), true);
        return;
    }
    mUserData.mLevel = std::max(mUserData.mLevel, 1);
    if (mUserData.mName.empty()) {
        mUserData.mName = MakeName();
        mUserData.mHeadIndex = 1;
        mUserData.mRanking_Score = 0;
    }
    if (mUserData.mHeadIndex == 0)
        mUserData.mHeadIndex = 1;
    // Moves the previous start along: if mLastLoginTime2 held T1, mLastLoginTime is now T1 and
    // mLastLoginTime2 the present. GetLastLoginDays counts from T1.
    mUserData.mLastLoginTime = std::exchange(mUserData.mLastLoginTime2, QelTimeUtils::CurrentTimeMillis());

    // QelAdService keeps its switch for one run, so the stored mNoAds has to be applied again at
    // each start.
    GameEntry::Platform->SetAdBlockingStatus(mUserData.mNoAds > 0);
    if (mUserData.mNoAds > 0)
        QelAdService::Instance().CloseAllReward();
}

// Also what counts for all that a damaged record doesn't tell.
QelUserData PlayerRecord::NewPlayer()
{
    QelUserData player;
    player.mGold = float(QelCommonService::Instance().GetCommonValue("New_Player_Gold").ToInt());
    player.mDiamond = QelCommonService::Instance().GetCommonValue("New_Player_Diamond").ToInt();
    PropStock::Begin(player);
    player.mLevel = 1;
    player.mName = MakeName();
    player.mCreateTime = player.mLastLoginTime2 = QelTimeUtils::CurrentTimeMillis();
    return player;
}

void PlayerRecord::ReachLevel(int level)
{
    // The level never falls here: with 5 in the record, 3 changes nothing and saves nothing.
    if (mUserData.mLevel >= level)
        return;
    mUserData.mLevel = level;
    SaveData();
}

void PlayerRecord::SaveData()
{
    QelGameEntryBase::Setting->SetObject(mPlayerStorageKey, mUserData);
    QelGameEntryBase::Setting->Save();
}

void PlayerRecord::SetName(std::string name)
{
    mUserData.mName = std::move(name);
    // Stored before the news goes out, so listeners that read the record find the new name.
    SaveData();
    ProfileChanged.Push(nullptr);
}

void PlayerRecord::SetHead(int index)
{
    mUserData.mHeadIndex = index;
    SaveData();
    ProfileChanged.Push(nullptr);
}

int PlayerRecord::GetLoginDays() const
{
    return QelTimeUtils::GetDayDifference(mUserData.mCreateTime, QelTimeUtils::CurrentTimeMillis());
}

int PlayerRecord::GetLastLoginDays() const
{
    if (mUserData.mLastLoginTime == 0)
        return 0;
    return int((QelTimeUtils::CurrentTimeMillis() - mUserData.mLastLoginTime) / QelTimeUtils::HourMillis);
}

}
