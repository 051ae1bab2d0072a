#include "engine/input/Button.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Forms.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;

namespace {

class QelOutPropFormTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        PlayedGame::SetUp();
        Engine::Templates::SetPartsFolder("Assets/GameMain/CResources/Modules/Common/Parts");
        mUI = Kit::Modules::Add<Kit::Forms>();
        mUI->SetRoot(&Engine::Scene::Root());
        mUI->AddGroup("Second", 2);
        Qel::QelGameEntryBase::UI = mUI;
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
            Player().AddProp(prop, -Player().GetPropFreeNum(prop));
            Player().AddProp(prop, count - Player().GetProp(prop));
        }
        Winning().SetWinningIsSelectedR(true);
        Winning().SetWinningIsSelectedC(true);
        const int serial =
            mUI->Open("Assets/GameMain/CResources/Modules/Winning/Prefabs/WinningOutPropForm.xml", "Second", false, {});
        mForm = dynamic_cast<UGuiForm*>(mUI->Find(serial));
        ASSERT_TRUE(mForm);
        Kit::Frame::RunFor(0.5f);
        forms.clear();
    }
    void Press(const std::string& button)
    {
        mForm->GetNode()->Find("CommonDialog/" + button)->Get<Engine::Button>()->Click();
    }
    std::string Owned()
    {
        return std::to_string(Player().GetProp(PropEnumType::RocketItem)) + " " +
               std::to_string(Player().GetProp(PropEnumType::ClockItem));
    }
    auto Levels() { return std::ranges::count(forms, UIFormId::CommonTransitionForm); } // that were begun

    Kit::Forms* mUI = nullptr;
    Engine::Ref<UGuiForm> mForm;
};

}

TEST_F(QelOutPropFormTest, ChosenBoostsAreSpentOnce)
{
    Open(2, 2);
    Press("Content/prop1Cell1"); // not the clock
    Press("Content/start_Btn");
    Press("Content/start_Btn");
    Kit::Frame::RunFor(3);
    EXPECT_EQ(Owned(), "1 2");
    EXPECT_EQ(Levels(), 1);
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
    EXPECT_EQ(Owned(), "1 0");
    EXPECT_EQ(Levels(), 1);
    EXPECT_TRUE(Winning().GetIsVideoReward());
}
