/*
 * Decides when a level ends. Every frame it counts down to the next look at the board, but only
 * while the level is ready or playing and no stage video is coming, and it looks once the board is
 * at rest or the wait for that has run out. A look asks in this order whether the board is
 * cleared, the time is up or the room is gone; if none holds, idle looks add up to a hint. A
 * cleared or full board switches the watch off, so Start has to be called for the next one.
 */
#include "game/Modules/UI/Game/View/BoardWatch.h"

#include "engine/base/Format.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Util/QelDebug.h"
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

// What keeps the board from coming to rest.
static std::string Restless()
{
    // Each entry brings its own leading colon, so the log line still reads as a whole sentence
    // when nothing is found.
    std::string text;
    for (const auto& [index, shelf] : Game().mLevels->Containers()) {
        for (const Engine::Node* layer : {shelf->FrontLayer(), shelf->BackLayer()}) {
            for (const QelItem* piece : shelf->Pieces(layer)) {
                if (piece->IsUsed() || piece->IsMoving())
                    text +=
                        Engine::Format(": good {0} in slot {1} of shelf {2}", piece->Index(), piece->Position(), index);
            }
        }
    }
    return text;
}

void BoardWatch::Start()
{
    mIsWatching = true;
    mTimeToCheck = Interval;
    mIdleTime = 0;
    mOverdue = 0;
}

void BoardWatch::Stop()
{
    mIsWatching = false;
    mFastWin.Cancel();
}

void BoardWatch::OnFrame()
{
    const bool isOn = Game().IsPlaying() || Game().IsReady();
    if (!mIsWatching || !isOn || !Game().mLevels || LevelDialogs::IsVideoComing())
        return;
    mTimeToCheck -= Engine::Clock::DeltaTime();
    // Falls back to zero once time is won again, so only an unbroken stretch without time uses up
    // the patience.
    mOverdue = Game().IsTimeUp() ? mOverdue + Engine::Clock::DeltaTime() : 0;
    // With the time up, every frame may look, not just one a second. While pieces move,
    // mTimeToCheck stays below zero, so the look comes in the first frame of rest and not a second
    // later.
    if ((mTimeToCheck > 0 && mOverdue <= 0) || !(IsAtRest() || IsWaitOver()))
        return;
    mTimeToCheck = Interval;
    if (Game().IsPlaying() || IsClearedByItself())
        Check();
}

// A piece that never arrives mustn't keep the player before a board that can't be touched.
bool BoardWatch::IsWaitOver() const
{
    constexpr float Patience = 5;
    if (mOverdue < Patience)
        return false;
    Qel::QelDebug::LogW0("The level ends although its board hasn't come to rest{0}", Restless());
    return true;
}

// Before anybody has touched it.
bool BoardWatch::IsClearedByItself()
{
    // The order matters: BeginPlay starts the level, so it may run only once the board is known to
    // be cleared.
    return Game().mLevels->CheckSuccessGame() && Game().BeginPlay();
}

// Score and time that still fly count, too.
bool BoardWatch::IsAtRest() const
{
    return Game().mLevels->IsAtRest() && Game().mFlyGoods->ChildCount() == 0;
}

void BoardWatch::Check()
{
    // Asked before the time, so a board cleared in the last moment is won although the clock shows
    // zero.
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
    // Counts looks, not seconds: the sixth idle one in a row brings the hint, later than six
    // seconds if the board kept moving in between.
    if (Game().current)
        mIdleTime = 0;
    else if (++mIdleTime >= TimeToHint)
        ShowOperationPrompts();
}

bool BoardWatch::CheckGameSuccess()
{
    if (!Game().IsDaily())
        return Game().CheckGameSuccessStatus(GameRestartType::None);
    // With three boards in LevelList, indexes 0 and 1 lead to NextLevel and index 2 plays the
    // final, as does a challenge without battle data.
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
                                            // Asked again every two seconds, so the switch may
                                            // also be turned on in the middle of a level. The
                                            // timer stops itself before the win, which therefore
                                            // comes once.
                                            if (!QelGMService::Instance().IsFastGame() ||
                                                !(Game().IsReady() || Game().IsPlaying()))
                                                return;
                                            mFastWin.Cancel();
                                            Game().ShowGameSuccess(GameRestartType::None);
                                        }});
}

}
