/*
 * Plays the three boards of a daily challenge in the whole game, with touches on the real forms.
 * SetUp puts small level files in place and gets the guide out of the way, Begin starts the
 * challenge, and ClearBoard wins the board that stands. Nearly everything takes time here, so
 * steps wait with RunUntil for what should be seen before they go on. The tests then follow the
 * index of the board, the shared clock and the photograph.
 */
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/scene/Screen.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Modules/UI/DailyDare/Data/DailyDareBattleData.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tests/host/WholeGame.h"

#include <cmath>

using namespace Lumara;
namespace Sight = Host::Sight;

namespace {

// Level files that one move clears.
constexpr const char* SmallBoard = R"({"RandomGoodsId": [1], "BoxDatas": [
    {"GridX": -10, "GridY": 0, "layers": [{"Value": [1, 1, -1]}]},
    {"GridX": 0, "GridY": 0, "layers": [{"Value": [1, -1, -1]}]}]})";

class DailyBoards : public WholeGame
{
protected:
    void SetUp() override
    {
        WholeGame::SetUp();
        battle.LevelList = {13, 14, 17};
        battle.Index = 2;
        for (const int level : battle.LevelList)
            Engine::Files::Write(File(Engine::Format("Modules/Game/Config/Level_{0}.json", level)), SmallBoard);
        // The guide has to be there before it can be closed. The last wait lets the transition
        // pass as well, so that a test begins on a quiet home page.
        ASSERT_TRUE(RunUntil([] { return Sight::Has("NewGuideForm/Image/DesText"); }));
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
        Game().mGameData.mIsGuide = false;
        Game().CloseGameForm(UIFormId::HomeForm);
        ASSERT_TRUE(RunUntil([] { return Sight::Has("HomeForm") && !Sight::Has("CommonTransitionForm"); }));
    }

    static QelGameService& Game() { return QelGameService::Instance(); }
    static QelPhotoData* Photo()
    {
        return QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoDaily>().front();
    }
    // As the day's challenge books it.
    void Begin()
    {
        QelWinningService::Instance().IsOpenOutPropFormByBtn(
            {OutPropOpenWay::Start, Photo()},
            {&listener, [] { Qel::QelNotification::Push(nullptr, Home_EventId, "Main_Close_AllForm"); }});
        // The game keeps the address of battle, which is why it is a member that outlives the
        // test's body. Boards and time have to be set before RestartGame starts the level with
        // them.
        Game().mDailyDareBattleData = &battle;
        // One sum for all three boards, as they are played on a single clock.
        Game().mTotalTime = float(Game().GetAllTime(battle.LevelList));
        Game().RestartGame();
    }

    // On the board that stands now, once it does.
    bool ClearBoard()
    {
        PlayedBoard player(*Game().mLevels);
        // A cleared board stays for a moment before the next one comes. Without this wait its
        // success would be taken for that of the new board.
        if (!RunUntil([] { return !Game().mLevels->CheckSuccessGame(); }))
            return false;
        player.Run(1);
        // Takes the single piece from the first place of the second box to the third place of the
        // first, which is marked -1. There it makes three alike, and nothing else is left.
        player.Drag(1, 0, 0, 2);
        return RunUntil([] { return Game().mLevels->CheckSuccessGame(); });
    }

    static void Tap(const char* path)
    {
        PlayedBoard finger(*Game().mLevels);
        const Engine::Vec2 place = Engine::Screen::ToWorld(Sight::TouchPoint(path));
        // Pressed and let go at the same point, so that it is a tap and no drag.
        finger.Press(place);
        finger.Release(place);
    }

    DailyDareBattleData battle;
    Engine::Scope listener;
};

}

TEST_F(DailyBoards, FollowEachOtherOnOneClockAndBringThePhotograph)
{
    std::string heard;
    battle.BattleSuccess = {&listener, [&heard](int index, bool isSuccess) {
                                heard += Engine::Format("{0} {1}", index, isSuccess ? "won" : "lost");
                            }};
    Begin();
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameForm/Contain/Levels"); }));
    for (int board = 0; board < 3; ++board) {
        EXPECT_EQ(Game().mDailyDareIndex, board);
        ASSERT_TRUE(ClearBoard()) << board;
        // The index moves on some time after the clearing, and the next round needs the new board.
        ASSERT_TRUE(RunUntil([board] { return Game().mDailyDareIndex > board; }));
    }
    // If the added time were 0.5, it would round up to 1 and each board would cost 1, so 3 would
    // be gone from the total.
    const float perBoard = 2 - std::ceil(Game().mCombo_AddTime); // what its merge earned is back already
    EXPECT_NEAR(Game().mSurplusTime, Game().mTotalTime - 3 * perBoard, 1);
    ASSERT_TRUE(RunUntil([] { return Sight::CanTouch("GameForm/BtnContinue"); }));
    EXPECT_EQ(Game().mDailyDareIndex, 3) << "all are marked as done";
    Tap("GameForm/BtnContinue");
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameSuccessForm"); }));
    // The text is added to at each call, so this also shows that the end was told once and not
    // after every board.
    EXPECT_EQ(heard, "2 won");
    EXPECT_TRUE(Photo()->IsCollect());
}

TEST_F(DailyBoards, ABoardThatIsClearedAsTheTimeEndsIsCleared)
{
    Begin();
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameForm/Contain/Levels"); }));
    ASSERT_TRUE(ClearBoard());
    Game().mSurplusTime = 0.05f; // the last goods are still popping
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameReviveForm"); }));
    // The revive form came up, yet the first board is counted and the second is the current one.
    EXPECT_EQ(Game().mDailyDareIndex, 1);

    UIExtension::CloseUIForm(UIFormId::GameReviveForm);
    Game().Revive(GameRestartType::Rivive);
    ASSERT_TRUE(ClearBoard()) << "the next one waits for whoever goes on";
    EXPECT_TRUE(RunUntil([] { return Game().mDailyDareIndex == 2; }));
}

TEST_F(DailyBoards, WhoeverLosesMayTryAgainAtOnce)
{
    Begin();
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameForm/Contain/Levels"); }));
    ASSERT_TRUE(ClearBoard());
    ASSERT_TRUE(Game().CheckGameFailStatus(GameRestartType::Rivive));
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameFailForm"); }));
    // Gives the guide time to appear; checked at once, its absence would prove nothing.
    Kit::Frame::RunFor(1);
    EXPECT_FALSE(Sight::Has("NewGuideForm")) << "better goods don't help here";
    EXPECT_FALSE(Photo()->IsCollect());
    // Here the button has to lead back to the challenge, where it can be started again.
    Tap("GameFailForm/CommonDialog/Content/BtnUpgrade");
    EXPECT_TRUE(RunUntil([] { return Sight::Has("DailyDareForm/Content/mBtn/PlayBtn"); }));
}
