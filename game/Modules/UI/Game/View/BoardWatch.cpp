#include "game/Modules/UI/Game/View/BoardWatch.h"

#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelDialogs.h"
#include "game/Modules/UI/Game/View/LevelStages.h"

namespace Lumara {

static const Engine::RegisteredComponent<BoardWatch> sRegistered("BoardWatch");

static constexpr float Interval = 1;

static QelGameService& Game()
{
    return QelGameService::Instance();
}

void BoardWatch::Start()
{
    mIsWatching = true;
    mTimeToCheck = Interval;
    mIdleTime = 0;
}

void BoardWatch::Stop()
{
    mIsWatching = false;
    mFastWin.Cancel();
}

void BoardWatch::OnFrame()
{
    if (!mIsWatching || !Game().IsPlaying() || !Game().mLevels || LevelDialogs::IsVideoComing())
        return;
    mTimeToCheck -= Engine::Clock::DeltaTime();
    if ((mTimeToCheck > 0 && !Game().IsTimeUp()) || !IsAtRest())
        return;
    mTimeToCheck = Interval;
    Check();
}

// Score and time that still fly count, too.
bool BoardWatch::IsAtRest() const
{
    return Game().mLevels->IsAtRest() && Game().mFlyGoods->ChildCount() == 0;
}

void BoardWatch::Check()
{
    if (Game().mLevels->CheckSuccessGame() && CheckGameSuccess()) {
        mIsWatching = false;
        return;
    }
    if (Game().IsTimeUp()) {
        Game().CheckGameLoseStatus(GameRestartType::Rivive);
        return;
    }
    if (!Game().mLevels->CheckSpaceGame()) {
        mIsWatching = false;
        Game().CheckGameLoseStatus(GameRestartType::OutSpace);
        return;
    }
    if (Game().current)
        mIdleTime = 0;
    else if (++mIdleTime >= TimeToHint)
        ShowOperationPrompts();
}

bool BoardWatch::CheckGameSuccess()
{
    if (!Game().IsDaily())
        return Game().CheckGameSuccessStatus(GameRestartType::None);
    const DailyDareBattleData* battle = Game().mDailyDareBattleData;
    if (battle && Game().mDailyDareIndex < int(battle->LevelList.size()) - 1)
        Game().NextLevel();
    else
        GetNode()->Get<LevelStages>()->PlayFinal();
    return true;
}

void BoardWatch::ShowOperationPrompts()
{
    constexpr int Group = 3;
    mIdleTime = 0;
    std::vector<QelGoods*> goods;
    Game().mLevels->FindFrontGroupGoods(goods, Group);
    for (QelGoods* good : goods)
        good->OperationPrompts();
}

void BoardWatch::StartFastWin()
{
    mFastWin.Cancel();
    if (!Qel::QelGameEntryBase::QelConfig->IsGM())
        return;
    mFastWin = Engine::Timer::Every(2, {this, [this] {
                                            if (!QelGMService::Instance().IsFastGame() ||
                                                !(Game().IsReady() || Game().IsPlaying()))
                                                return;
                                            mFastWin.Cancel();
                                            Game().ShowGameSuccess(GameRestartType::None);
                                        }});
}

}
