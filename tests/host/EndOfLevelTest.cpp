/*
 * Plays the first level to its different ends and checks what the player keeps. Keep copies the
 * players' folder at a chosen moment. ExpectAlways later puts each copy back, starts the game on
 * it, and compares progress and winnings, so a test plays first and comes back afterwards. The
 * gold noted in SetUp is the zero for all reckoning and outlives the restarts, because it belongs
 * to the fixture and not to the game. The last two tests need no copies: they watch the status and
 * the task events while the game runs.
 */
#include "engine/base/Workers.h"
#include "engine/input/Button.h"
#include "engine/scene/Node.h"
#include "framework/Phone/Phone.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelPowerBar.h"
#include "game/Modules/UI/Game/View/QelGameForm.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/host/WholeGame.h"

#include <map>

using namespace Lumara;
using Kit::Frame;
using S = GameEnumStatus;

namespace {

// The first level of the real game, and phones that end the game in the middle of it.
class EndOfLevelTest : public WholeGame
{
protected:
    void SetUp() override
    {
        // The guide form has to be there before it can be closed. The status is then set by hand,
        // so that each test begins in a running level.
        WholeGame::SetUp();
        ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::NewGuideForm); }));
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
        Game().ChangeGameStatus(S::GamePlaying);
        mGold = Player().GetGold();
    }

    static QelGameService& Game() { return QelGameService::Instance(); }
    static QelPlayerService& Player() { return QelPlayerService::Instance(); }
    static QelPhotoMainData& Chapter() { return *QelPhotoService::Instance().GetGuidePhoto()->GetPhotoMainData(); }

    bool Becomes(S status)
    {
        return RunUntil([status] { return Game().GameStatus() == status; });
    }
    // As much power as a stage can bring, without its video.
    bool ReachStage()
    {
        // No frame runs between the score and the question, so the transition must have begun
        // inside OnAddScore. A stage that started a frame later would count as not reached.
        Player().SetProp(PropEnumType::Power, 1000000.0f);
        const Engine::Node* level = UIExtension::GetUIForm<QelGameForm>(UIFormId::GameForm)->GetNode();
        level->Get<LevelPowerBar>()->OnAddScore(Game().LevelPower() * 3, false);
        return Game().IsTransition();
    }

    // What would be left of the player if the phone ended the game now.
    void Keep(const std::string& moment)
    {
        // Work still with the workers is finished first, or the copy could miss what was about to
        // be written. A moment's name can be used once in a test: copy isn't told to overwrite and
        // throws on files that exist.
        Engine::Workers::Finish();
        std::filesystem::copy(PlayersFolder(), Kept(moment), std::filesystem::copy_options::recursive);
        mMoments.push_back(moment);
    }
    void ComeBackFrom(const std::string& moment)
    {
        // The order matters. The game ends before its folder goes, the folder goes because a
        // directory can't be renamed onto one that isn't empty, and Start must find the copy in
        // place. Renaming uses the copy up, so one can come back to a moment only once.
        End();
        std::filesystem::remove_all(PlayersFolder());
        std::filesystem::rename(Kept(moment), PlayersFolder());
        Start();
        ASSERT_TRUE(ReachesMain());
    }
    std::filesystem::path Kept(const std::string& moment) const
    {
        // Beside the players' folder and not in it, or each recursive copy would take the earlier
        // ones along.
        return PlayersFolder().parent_path() / ("killed: " + moment);
    }

    int GoldWon() const { return int(Player().GetGold() - mGold); }
    static std::string Progress()
    {
        // One string for four numbers, so that a failed comparison shows them all together.
        return "level " + std::to_string(Player().GetLevel()) + ", next " + std::to_string(Game().mGameData.mLevelId) +
               ", photographs " + std::to_string(Chapter().GetCollectPhotoList().size()) + ", ended " +
               std::to_string(Game().GameCount);
    }
    // Whatever the moment, it comes to this, and to no more at the start after it.
    void ExpectAlways(const std::string& progress, bool isFull)
    {
        // Each moment is started twice. The first start may still pay what was owed, the second
        // must find nothing left to pay.
        for (const std::string& moment : mMoments) {
            SCOPED_TRACE(moment);
            ComeBackFrom(moment);
            EXPECT_EQ(Progress(), progress);
            // A range and not a sum, since moments may differ in what they pay. GoldWon is cut to
            // a whole number, so the least that passes is 1.
            EXPECT_GT(GoldWon(), 0);
            EXPECT_LE(GoldWon(), Game().GetMaxAddGold(isFull));
            const int gold = GoldWon(), piggy = Player().GetProp(PropEnumType::PiggyGold);
            EXPECT_GT(piggy, 0);
            // This start uses the folder as the first return left it, not the copy. A reward that
            // was paid without being marked as paid would show up as more gold below.
            End();
            Start();
            ASSERT_TRUE(ReachesMain());
            EXPECT_EQ(Progress(), progress);
            EXPECT_EQ(GoldWon(), gold);
            EXPECT_EQ(Player().GetProp(PropEnumType::PiggyGold), piggy);
        }
    }

private:
    float mGold = 0;
    std::vector<std::string> mMoments;
};

}

TEST_F(EndOfLevelTest, StarsThatWereReachedArePaidOnceWheneverTheGameIsKilled)
{
    ASSERT_TRUE(ReachStage());
    Keep("a stage's video");
    ASSERT_TRUE(Becomes(S::GamePlaying));
    // Leaves a tenth of a second on the clock, so that the level is lost almost at once with one
    // stage reached.
    Game().mSurplusTime = 0.1f;
    Game().mGameData.mIsGuide = false; // or there is no clock
    ASSERT_TRUE(Becomes(S::GameLose));
    Keep("time is up");
    Game().CheckGameFailStatus(GameRestartType::Rivive);
    // Long enough for the refusal to take effect, and before the win is waited for, so that this
    // copy lies between the two.
    Frame::RunFor(0.1f);
    Keep("no revive, thanks");
    ASSERT_TRUE(Becomes(S::GameWin));
    Keep("the win form appears");
    Frame::RunFor(1);
    Keep("it has appeared");
    ExpectAlways("level 1, next 2, photographs 2, ended 1", false);
}

TEST_F(EndOfLevelTest, AFullWinIsOneBeforeThePlayerContinues)
{
    for (const int stage : {1, 2, 3}) {
        ASSERT_TRUE(ReachStage()) << stage;
        // Play goes on after stages 1 and 2. For stage 3 the left side is already true, so Becomes
        // isn't called and nobody waits for a return that doesn't come.
        ASSERT_TRUE(stage == 3 || Becomes(S::GamePlaying)) << stage;
    }
    Frame::RunFor(1);
    Keep("the last video");
    // The level is 2 already, against 1 after the single stage of the test above, though the next
    // one is 2 in both.
    ExpectAlways("level 2, next 2, photographs 4, ended 1", true);
}

TEST_F(EndOfLevelTest, WhatAPlayerGivesUpIsNotPaidLater)
{
    ASSERT_TRUE(ReachStage());
    ASSERT_TRUE(Becomes(S::GamePlaying));
    Game().CloseGameForm(UIFormId::HomeForm);
    End();
    Start();
    ASSERT_TRUE(ReachesMain());
    EXPECT_EQ(Progress(), "level 1, next 1, photographs 1, ended 0");
    EXPECT_EQ(GoldWon(), 0);
}

TEST_F(EndOfLevelTest, ALateVideoWaitsForWhoeverHasGoneToTheShop)
{
    Game().mGameData.mIsGuide = false; // or there is no clock
    Game().mSurplusTime = 0.1f;
    ASSERT_TRUE(Becomes(S::GameLose));
    Frame::RunFor(1);
    // Arranged before the click on BtnAd, which is what asks for the video.
    Phone().NextVideo().After(2);
    const Engine::Node* revive = UIExtension::GetUIForm(UIFormId::GameReviveForm)->GetNode();
    revive->Find("CommonDialog/Content/BtnAd")->Get<Engine::Button>()->Click();
    const char* end = "VideoNode/Node/CloseButton";
    ASSERT_TRUE(RunUntil([end] { return Host::Sight::Has(end); }));
    Host::Sight::Find(end).front()->Get<Engine::Button>()->Click();
    // No frame runs between closing the video and opening the shop, so the shop is there before
    // the game can go on. Five seconds must then change nothing, and a tenth of a second without
    // the shop must be enough.
    UIExtension::OpenUIForm(UIFormId::ShopDialogForm); // to which the purse leads
    Frame::RunFor(5);
    EXPECT_EQ(Game().GameStatus(), S::GameLose);
    UIExtension::CloseUIForm(UIFormId::ShopDialogForm);
    Frame::RunFor(0.1f);
    EXPECT_EQ(Game().GameStatus(), S::GamePlaying);
}

TEST_F(EndOfLevelTest, AWonLevelCannotBeGivenUp)
{
    int broken = 0;
    // Declared after the counter and so destroyed before it, as the handler holds a reference to
    // the counter.
    Engine::Scope tasks;
    TaskAdvanced.Add({&tasks, [&broken](const TaskProgData& task) {
                          broken += task.ProgressReset && task.TaskType == CommonTaskType::Task_ContinuousSuccess;
                      }});
    // The won level comes first and must leave the count at 0. The paused one must raise it to 1,
    // which also proves that the handler hears a broken streak at all.
    for (const bool isWon : {true, false}) {
        if (isWon)
            Game().SetCurrentPower(Game().LevelPower());
        Game().ChangeGameStatus(isWon ? S::GameWin : S::GamePause, GameRestartType::None);
        Frame::RunFor(1);
        UIExtension::OpenUIForm(UIFormId::WinningOutPropForm, OutPropData{OutPropOpenWay::Start, Game().mPhotoData});
        ASSERT_TRUE(RunUntil([] { return UIExtension::GetUIForm(UIFormId::WinningOutPropForm); }));
        Frame::RunFor(1);
        const UGuiForm* boosts = UIExtension::GetUIForm(UIFormId::WinningOutPropForm);
        boosts->GetNode()->Find("CommonDialog/mBtn_Close")->Get<Engine::Button>()->Click();
        ASSERT_TRUE(RunUntil([] { return !UIExtension::HasUIForm(UIFormId::WinningOutPropForm); }));
        Frame::RunFor(0.1f);
        EXPECT_EQ(broken, isWon ? 0 : 1);
        if (!isWon)
            return;
        // Only the won round gets here. It goes home and starts a level again, so that the second
        // round has one to pause.
        ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::HomeForm); }));
        ASSERT_TRUE(RunUntil([] { return !UIExtension::HasUIForm(UIFormId::CommonTransitionForm); }));
        Game().StartGame(Game().mPhotoData);
        ASSERT_TRUE(RunUntil([] { return Game().IsReady() && UIExtension::HasUIForm(UIFormId::GameForm); }));
        Game().ChangeGameStatus(S::GamePlaying);
    }
}
