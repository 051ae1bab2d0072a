/*
 * Opens the form in which boosts are chosen before a level and checks what is selected, what is
 * spent and how many levels begin. The fixture sets exact amounts of both boosts and selects both,
 * so each test starts from the same choice. What the form does afterwards is read from the winning
 * service, the player's props and the list of opened forms.
 */
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelOutPropFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        while (Player().GetLevel() < 4) // where boosts open
            Player().LevelUp();
        Winning().SetShowGuide(false);
        Winning().SetIsShowWinningTip(false);
        Winning().SetOutPropData({OutPropOpenWay::Start, QelPhotoService::Instance().GetGuidePhoto()});
    }

    static QelWinningService& Winning() { return QelWinningService::Instance(); }

    void Open(int rockets, int clocks)
    {
        for (const auto& [prop, count] :
             {std::pair(PropEnumType::RocketItem, rockets), {PropEnumType::ClockItem, clocks}}) {
            // The free ones go first, and the second line then corrects what is left: with 3 owned
            // and 1 wanted it adds -2.
            Player().AddProp(prop, -Player().GetPropFreeNum(prop));
            Player().AddProp(prop, count - Player().GetProp(prop));
        }
        // Both are selected before the form opens, so a boost found unselected afterwards was
        // dropped by the form.
        Winning().SetWinningIsSelectedR(true);
        Winning().SetWinningIsSelectedC(true);
        ASSERT_TRUE(ViewTest::Open("WinningOutPropForm", {}, "Winning"));
        Kit::Frame::RunFor(0.5f);
        // Forms that came up on the way here must not count as levels or as answers to a button.
        forms.clear();
    }
    void Press(const std::string& button) const { ViewTest::Press("CommonDialog/" + button); }
    std::string Owned()
    {
        return std::to_string(Player().GetProp(PropEnumType::RocketItem)) + " " +
               std::to_string(Player().GetProp(PropEnumType::ClockItem));
    }
    auto Levels() const { return Opened(UIFormId::CommonTransitionForm); } // that were begun
};

}

TEST_F(QelOutPropFormTest, ChosenBoostsWaitForTheirBoard)
{
    Open(2, 2);
    Press("Content/prop1Cell1"); // not the clock
    Press("Content/start_Btn");
    // The second press must not begin a second level.
    Press("Content/start_Btn");
    Kit::Frame::RunFor(3);
    EXPECT_EQ(Levels(), 1);
    EXPECT_TRUE(Winning().GetWinningIsSelectedR());
    EXPECT_FALSE(Winning().GetWinningIsSelectedC());
    EXPECT_EQ(Owned(), "2 2") << "the phone may end the game before there is one";
}

TEST_F(QelOutPropFormTest, AVideoPaysForBoth)
{
    Open(1, 0);
    EXPECT_FALSE(Winning().GetWinningIsSelectedC()); // there is none
    Press("Content/prop1Cell1");
    EXPECT_EQ(forms, std::vector{UIFormId::GameBuyPropForm});

    Press("Content/vedio_Btn");
    Kit::Frame::RunFor(1.2f);
    EXPECT_TRUE(Winning().GetWinningIsSelectedC());
    for (const char* button : {"Content/start_Btn", "Content/prop1Cell0", "mBtn_Close"}) // too late for these
        Press(button);
    Kit::Frame::RunFor(3);
    // The video's clock is selected without becoming the player's own, and the rocket is not spent
    // yet.
    EXPECT_EQ(Owned(), "1 0");
    EXPECT_EQ(Levels(), 1);
    EXPECT_TRUE(Winning().GetIsVideoReward());
}
