#include "game/Modules/UI/Game/View/BoardWatch.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelStages.h"

namespace Lumara {

static const Engine::RegisteredComponent<BoardWatch> sRegistered("BoardWatch");

static QelGameService& Game()
{
    return QelGameService::Instance();
}

void BoardWatch::Start()
{
    mCheck.Cancel();
    mIdleTime = 0;
    mCheck = Engine::Timer::Every(1, {this, &BoardWatch::Check});
}

void BoardWatch::Stop()
{
    mCheck.Cancel();
    mFastWin.Cancel();
}

void BoardWatch::Check()
{
    if (!Game().IsPlaying() || !Game().mLevels)
        return;
    if (!Game().mLevels->CheckSpaceGame()) {
        mCheck.Cancel();
        Game().CheckGameLoseStatus(GameRestartType::OutSpace);
        return;
    }
    if (Game().mLevels->CheckSuccessGame() && CheckGameSuccess()) {
        mCheck.Cancel();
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
