/*
 * Plays levels through the game service alone and checks what the player owns afterwards: gold,
 * piggy gold, level, streak, collected photos and challenge rewards. A run announces its start to
 * the winning service, starts the game, sets the power reached and then changes the status to won.
 * Some tests restart the game before looking, so the earnings must outlast that.
 */
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using P = PropEnumType;
using S = GameEnumStatus;

namespace {

// No form is ever opened here, and no frame passes after the end of a level: whatever it brings has to come by itself.
class LevelEarningsTest : public PlayedGame
{
protected:
    static QelGameService& Game() { return QelGameService::Instance(); }
    static QelWinningService& Winning() { return QelWinningService::Instance(); }
    static QelPhotoData* Photo() { return QelPhotoService::Instance().GetGuidePhoto(); }

    // Takes power as a share of what the level needs: 1 fills it, 0.6 would leave it at 60
    // percent. The restart type goes along with the win and decides whether the streak survives.
    static void Play(QelPhotoData* photo, float power, GameRestartType restart = GameRestartType::None)
    {
        Winning().SetOutPropData({OutPropOpenWay::Start, photo});
        Game().StartGame(photo);
        Game().SetGameStatus(S::GamePlaying);
        Game().SetCurrentPower(power * Game().LevelPower());
        Game().ChangeGameStatus(S::GameWin, restart);
    }
    // Not a plain getter: it announces another start first, as a player entering the next level
    // would, and reads the streak that this start is given.
    static int Streak()
    {
        Winning().SetOutPropData({OutPropOpenWay::Start, Photo()});
        return Winning().GetWinningDataNum();
    }
};

}

TEST_F(LevelEarningsTest, AWinBringsEverythingAtOnce)
{
    while (Player().GetLevel() < 4) // where streaks count
        Player().LevelUp();
    const float gold = Player().GetGold();
    Play(Photo(), 1);
    Restart();
    EXPECT_GT(Player().GetGold(), gold + float(Game().GetMaxAddGold(false))); // more than a small win ever pays
    EXPECT_LT(Player().GetGold(), gold + float(Game().GetMaxAddGold(true)));
    EXPECT_GE(Player().GetProp(P::PiggyGold), 30);
    EXPECT_TRUE(Photo()->GetPhotoMainData()->IsAllCollect());
    EXPECT_EQ(Player().GetLevel(), 5);
    EXPECT_EQ(Streak(), 1);

    // The streak falls from 1 to 0 although the level is won with full power, because the win
    // carries a restart type other than None.
    Play(Photo(), 1, GameRestartType::Rivive); // full, but the time had run out
    EXPECT_EQ(Streak(), 0);
}

TEST_F(LevelEarningsTest, ALevelThatThePhoneEndsIsPaidAndCostsNoStreak)
{
    while (Player().GetLevel() < 4)
        Player().LevelUp();
    // Builds a streak of 1, so that the check at the end can tell a kept streak from a lost one.
    Play(Photo(), 1);
    Winning().SetOutPropData({OutPropOpenWay::Start, Photo()});
    Game().StartGame(Photo());
    Game().SetGameStatus(S::GamePlaying);
    Game().SetCurrentPower(0.6f * Game().LevelPower());
    // Read before the restart and compared after PayLastRun, with the level left at 60 percent and
    // no end status ever set.
    const float gold = Player().GetGold();
    Restart();
    Game().PayLastRun();
    EXPECT_GT(Player().GetGold(), gold);
    EXPECT_EQ(Streak(), 1);
}

TEST_F(LevelEarningsTest, AChallengePaysAllItsRewards)
{
    QelPhotoData* photo = QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoDaily>().front();
    const int diamonds = Player().GetProp(P::Diamond), wands = Player().GetProp(P::ClearItem);
    DailyDareBattleData battle;
    battle.Reward = {{20006, 15}, {20010, 2}};
    Game().StartGame(photo);
    // The game gets the address of a local, so the battle data has to outlive the status change
    // that pays the rewards.
    Game().mDailyDareBattleData = &battle;
    Game().SetGameStatus(S::GamePlaying);
    Game().ChangeGameStatus(S::GameWin, GameRestartType::None);
    // Each reward is a pair of id and amount: 20006 shows up as 15 diamonds and 20010 as 2 clear
    // items, on top of what the player had.
    EXPECT_EQ(Player().GetProp(P::Diamond), diamonds + 15);
    EXPECT_EQ(Player().GetProp(P::ClearItem), wands + 2);
    EXPECT_EQ(Game().GameSuccessData.OtherRewards.size(), 2) << "for the player to see";
    EXPECT_TRUE(photo->IsCollect());
}
