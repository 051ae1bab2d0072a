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
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tests/host/WholeGame.h"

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
        Game().mDailyDareBattleData = &battle;
        Game().mTotalTime = float(Game().GetAllTime(battle.LevelList));
        Game().RestartGame();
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
    PlayedBoard player(*Game().mLevels);
    for (int board = 0; board < 3; ++board) {
        ASSERT_TRUE(RunUntil([] { return !Game().mLevels->CheckSuccessGame(); })) << board;
        EXPECT_EQ(Game().mDailyDareIndex, board);
        player.Run(1);
        player.Drag(1, 0, 0, 2);
        ASSERT_TRUE(RunUntil([] { return Game().mLevels->CheckSuccessGame(); })) << board;
    }
    EXPECT_NEAR(Game().mSurplusTime, Game().mTotalTime - 3, 1); // a second for each board
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameForm/BtnContinue"); }));
    EXPECT_EQ(Game().mDailyDareIndex, 3) << "all are marked as done";
    const Engine::Vec2 button = Engine::Screen::ToWorld(Sight::TouchPoint("GameForm/BtnContinue"));
    player.Press(button);
    player.Release(button);
    ASSERT_TRUE(RunUntil([] { return Sight::Has("GameSuccessForm"); }));
    EXPECT_EQ(heard, "2 won");
    EXPECT_TRUE(Photo()->IsCollect());
}
