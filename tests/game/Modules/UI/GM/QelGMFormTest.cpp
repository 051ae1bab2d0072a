/*
 * Presses the buttons of the GM form and checks what they give, switch and store. The flag IsGM is
 * set before the form opens and is asked again at each tap, so the same form works with it and
 * does nothing without it. Amounts are compared as one line of text, and switches both in the
 * service and in the icon that shows them.
 */
#include "engine/base/Files.h"
#include "engine/input/TextInput.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/GM/Service/QelGMService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "host/Sight.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelGMFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        Config().AddCustomData(Qel::QelConstant::Config::IsGM, true);
        ASSERT_TRUE(Open("GMForm", {}, "GM"));
    }
    void PressInList(const std::string& button) { Press("Contain/ScrollView/Viewport/Content/" + button); }
    bool IsOn(const std::string& icon) const
    {
        return Part("Contain/ScrollView/Viewport/Content/" + icon + "/Switch_1")->IsActive();
    }
    // Puts four amounts and the level into one text, so that a single comparison notices a change
    // in any of them.
    static std::string Owned()
    {
        std::string owned;
        for (const auto kind :
             {PropEnumType::Gold, PropEnumType::Diamond, PropEnumType::ClearItem, PropEnumType::ClockItem})
            owned +=
                std::to_string(kind == PropEnumType::Gold ? int(Player().GetGold()) : Player().GetProp(kind)) + " ";
        return owned + std::to_string(Player().GetLevel());
    }
    static const QelGMService& Tools() { return QelGMService::Instance(); }
};

}

TEST_F(QelGMFormTest, ItsButtonsDoNothingForPlayers)
{
    // Taken away while the form is already open, so it is the tap itself that has to look at the
    // flag.
    Config().AddCustomData(Qel::QelConstant::Config::IsGM, false);
    const std::string before = Owned();
    for (const char* button : {"AddItem/Button_AddItem100", "AddGold/Button_Gold", "AddDiamond/Button_Diamond2",
                               "AddLevel/Button_Level10", "Fast/FastImg", "Pay/PayImg", "AB/ABImg"})
        PressInList(button);
    EXPECT_EQ(Owned(), before);
    EXPECT_FALSE(Tools().IsFastGame() || Tools().IsFastPay() || Tools().IsB());
}

TEST_F(QelGMFormTest, GivesAndSwitches)
{
    const int helpers = Player().GetProp(PropEnumType::ClockItem), level = Player().GetLevel();
    PressInList("AddItem/Button_AddItem");
    PressInList("AddItem/Button_AddItem100");
    // The two buttons add 10 and 100.
    EXPECT_EQ(Player().GetProp(PropEnumType::ClockItem), helpers + 110);
    PressInList("AddLevel/Button_Level10");
    EXPECT_EQ(Player().GetLevel(), level + 10);

    // Pressed twice, because the icon has to follow the switch in both directions.
    PressInList("Pay/PayImg");
    EXPECT_TRUE(Tools().IsFastPay() && IsOn("Pay/PayImg"));
    PressInList("Pay/PayImg");
    EXPECT_FALSE(Tools().IsFastPay() || IsOn("Pay/PayImg"));

    int groups = 0;
    PlayerGroupChanged.Add({mForm.Get(), [&groups] { ++groups; }});
    const bool wasB = Tools().IsB(); // the new level may have switched it on
    for (int i = 0; i < 2; ++i) {
        PressInList("AB/ABImg");
        Kit::Frame::Run(0.1f);
        // The stored value is compared after each tap, since it has to change together with the
        // switch.
        EXPECT_EQ(Qel::QelGameEntryBase::Setting->GetBool("DeepLink"), Tools().IsB());
    }
    // Two taps lead back to the first state, and together they announce one change of the group.
    EXPECT_EQ(groups, 1);
    EXPECT_EQ(Tools().IsB(), wasB);
}

TEST_F(QelGMFormTest, JumpsToAnotherBoardOnlyWithinALevel)
{
    const int next = QelGameService::Instance().mGameData.mLevelId;
    auto* input = Part("Contain/ScrollView/Viewport/Content/SkipLv/Input")->Get<Engine::TextInput>();
    // Neither an empty text nor a word is a number. 57 is one, but no level is being played, so it
    // changes nothing either.
    for (const char* text : {"", "five", "57"}) {
        input->SetText(text);
        PressInList("SkipLv/Button_Skip");
        EXPECT_EQ(QelGameService::Instance().mGameData.mLevelId, next) << text;
    }
}

TEST_F(QelGMFormTest, AnyPictureOfThePhoneCanLieBehindTheLevels)
{
    // Lies where the picker of the test finds it. The uneven sides would show if width and height
    // were mixed up or the picture were scaled.
    Engine::Picture(8, 4).SavePng(Engine::Folders::Persistent() / "Pictures/mine.png");
    PressInList("UpLoad/Button_UpLoad");
    Kit::Frame::Run(0.1f);
    ASSERT_TRUE(Tools().GreenImage());
    EXPECT_EQ(Tools().GreenImage()->Size(), (Engine::Vec2{8, 4}));
    PressInList("UpLoad/Button_DeleteUpLoad");
    EXPECT_FALSE(Tools().GreenImage());
}
