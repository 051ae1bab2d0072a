/*
 * Drives the settings, confirmation and prop-buying dialogs of a level and checks what they do to
 * its status. A test opens a dialog by name, presses nodes by their path, lets frames run and then
 * compares the status and the forms asked for. The list in forms is shared by a whole test, so it
 * is cleared before a second count begins.
 */
#include "game/Modules/UI/Game/View/SettingPopType.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "tests/game/Modules/UI/Game/View/LevelDialogTest.h"

using namespace Lumara;
using Kit::Frame;

namespace {

// The dialogs for which a level stands still.
class PauseTest : public LevelDialogTest
{
};

}

TEST_F(PauseTest, AskBeforeSomethingIsLost)
{
    OpenDialog("GameSettingForm");
    EXPECT_TRUE(Game().IsPaused());
    Press("CommonDialog/Content/Button_Restart");
    Frame::RunFor(1);
    EXPECT_EQ(Opened(UIFormId::GameSettingPopForm), 1);
    EXPECT_TRUE(Game().IsPaused());

    // The press above is checked only by the form it asked for. Here the question itself is opened
    // with the restart type, and closing it unanswered takes the level back to playing.
    OpenDialog("GameSettingPopForm", SettingPopType::SettingPopType_Restart);
    Press("CommonDialog/mBtn_Close");
    EXPECT_TRUE(Game().IsPlaying());
    Frame::RunFor(1);

    // The status has to be set before the dialog opens, since it decides whether restarting asks
    // first.
    Game().SetGameStatus(Status::GameReady); // nothing was moved yet
    forms.clear();
    OpenDialog("GameSettingForm");
    Press("CommonDialog/Content/Button_Restart");
    EXPECT_EQ(Opened(UIFormId::GameSettingPopForm), 0);
    EXPECT_TRUE(Game().IsReady());
}

TEST_F(PauseTest, AskBeforeABoostIsLostThatWasTakenAlong)
{
    while (Player().GetLevel() < 4)
        Player().LevelUp();
    QelWinningService& winning = QelWinningService::Instance();
    winning.SetOutPropData({OutPropOpenWay::Start, Photo()});
    for (const bool isTaken : {true, false}) {
        // Both flags are set anew in each pass, so the second does not inherit the boost of the
        // first.
        winning.SetWinningIsSelectedR(false);
        winning.SetWinningIsSelectedC(isTaken);
        Game().SetGameStatus(Status::GameReady);
        forms.clear();
        OpenDialog("GameSettingForm");
        Press("CommonDialog/Content/Button_Restart");
        // The bool counts as 1 or 0: one question with the boost taken along, none without it.
        EXPECT_EQ(Opened(UIFormId::GameSettingPopForm), isTaken);
        Frame::RunFor(1);
    }
}

TEST_F(PauseTest, QuittingLeadsHomeOnce)
{
    OpenDialog("GameSettingForm");
    OpenDialog("GameSettingPopForm", SettingPopType::SettingPopType_Quit);
    Press("CommonDialog/Content/Button_OK");
    // A second OK and a close follow without a frame between them; neither may add another
    // transition or bring the level back.
    Press("CommonDialog/Content/Button_OK");
    Press("CommonDialog/mBtn_Close");
    Frame::RunFor(1);
    EXPECT_EQ(Opened(UIFormId::CommonTransitionForm), 1);
    EXPECT_EQ(Game().GameStatus(), Status::None);
}

TEST_F(PauseTest, BuyingAPropEndsOnlyItsOwnPause)
{
    QelShopService::Instance().OnInitData();
    Player().AddProp(PropEnumType::ClearItem, -Player().GetPropFreeNum(PropEnumType::ClearItem));
    // Read after the free ones are taken away, or the comparison with owned + 1 would start from
    // the wrong number.
    const int owned = Player().GetProp(PropEnumType::ClearItem);
    OpenDialog("GameBuyPropForm", PropEnumType::ClearItem);
    EXPECT_TRUE(Game().IsPaused());
    Press("CommonDialog/Content/BtnGold/mBtn");
    Frame::RunFor(2);
    EXPECT_EQ(Player().GetProp(PropEnumType::ClearItem), owned + 1);
    // The purse begins with 1000 and the prop costs 150.
    EXPECT_EQ(Player().GetGold(), 850);
    EXPECT_EQ(Counted("props_buy"), 1);
    EXPECT_TRUE(Game().IsPlaying());
    EXPECT_FALSE(IsOpen());

    forms.clear();
    Game().SetGameStatus(Status::GameReady);
    OpenDialog("GameBuyPropForm", PropEnumType::ClearItem);
    Press("CommonDialog/Content/BtnGold/mBtn");
    Frame::RunFor(2);
    EXPECT_GT(Opened(UIFormId::CommonRewardForm), 0) << "also before the first move";
    EXPECT_TRUE(Game().IsReady());

    // The pause is there before the dialog opens, so closing the dialog must leave it alone.
    Game().ChangeGameStatus(Status::GamePause); // by another dialog
    OpenDialog("GameBuyPropForm", PropEnumType::RocketItem);
    Press("CommonDialog/mBtn_Close");
    Frame::RunFor(1);
    EXPECT_TRUE(Game().IsPaused());
}
