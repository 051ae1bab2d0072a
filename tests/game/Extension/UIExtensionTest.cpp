#include "game/Extension/UIExtension.h"

#include "engine/draw/Canvas.h"
#include "framework/Notification/QelNotification.h"
#include "framework/UI/QelUIFormBaseInfo.h"
#include "game/Base/EventId.h"
#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "kit/Tables.h"
#include "tests/framework/UI/FormFixture.h"

using namespace Lumara;
using Qel::QelGameEntryBase;

namespace {

class GameTestForm : public UGuiForm
{
public:
    void OnOpen(const Engine::Value& userData) override
    {
        UGuiForm::OnOpen(userData);
        opened = userData;
    }
    Engine::Value opened;
};
const Engine::RegisteredComponent<GameTestForm> sGameTestForm("GameTestForm");

class UIExtensionTest : public FormFixture
{
protected:
    void SetUp() override
    {
        FormFixture::SetUp();
        forms->AddGroup("Top", 4);
        QelGameEntryBase::DataTable = Kit::Modules::Add<Kit::Tables>();
        Kit::Tables& tables = *QelGameEntryBase::DataTable;
        tables.Read(tables.Create("Lumara.QelUIFormInfo"), "Assets/GameMain/CResources/DataTables/Txt/UIFormInfo.txt");
        Kit::Frame::RunFor(0.1f);
        UIExtension::Init();
        for (UIFormId id : {UIFormId::RateForm, UIFormId::LanguageForm, UIFormId::UserHeadForm})
            Engine::Templates::Define(UIExtension::GetUIFormInfo(int(id))->AssetPath(),
                                      "<GameTestForm with='QelClipAnimation'/>");
        Qel::QelNotification::AddNotification(
            Common_EventId, {&mEar, [this](Engine::Object*, Kit::EventArgs& arguments) {
                                 auto& e = static_cast<Qel::QelEventArgs&>(arguments);
                                 heard += e.EventType + " " +
                                          std::to_string(e.UserData.As<UGuiForm*>()->GetUiformid()) + "\n";
                             }});
    }
    std::string Heard()
    {
        Kit::Frame::Run(1 / 60.0f);
        return std::exchange(heard, {});
    }

    std::string heard;
    Engine::Scope mEar;
};

}

TEST_F(UIExtensionTest, OpensFormsByIdAndTellsEverybody)
{
    EXPECT_TRUE(UIExtension::OpenUIForm(UIFormId::RateForm, 5));
    EXPECT_FALSE(UIExtension::OpenUIForm(UIFormId::RateForm)); // once is enough
    auto* form = UIExtension::GetUIForm<GameTestForm>(UIFormId::RateForm);
    EXPECT_EQ(form->opened.As<int>(), 5);
    EXPECT_EQ(Heard(), "Common_FormOpen 20020\n");

    form->ShowAniCloseForm([form] { form->Close(true); });
    EXPECT_FALSE(UIExtension::HasUIForm(UIFormId::RateForm));
    EXPECT_EQ(Heard(), "Common_FormClose 20020\n");
    EXPECT_FALSE(UIExtension::OpenUIForm(99));
}

TEST_F(UIExtensionTest, FadesOutWithinASecond)
{
    UIExtension::OpenUIForm(UIFormId::RateForm);
    auto* form = UIExtension::GetUIForm(UIFormId::RateForm);
    form->Close(false);
    Kit::Frame::RunFor(0.5f);
    EXPECT_EQ(form->GetNode()->Get<Engine::CanvasGroup>()->Alpha(), 0);
    EXPECT_EQ(Heard(), "Common_FormOpen 20020\nCommon_FormClose 20020\n");
    EXPECT_TRUE(UIExtension::HasUIForm(UIFormId::RateForm));
    Kit::Frame::RunFor(0.6f);
    EXPECT_FALSE(UIExtension::HasUIForm(UIFormId::RateForm));
    UIExtension::OpenUIForm(UIFormId::RateForm);
    EXPECT_EQ(form->GetNode()->Get<Engine::CanvasGroup>()->Alpha(), 1);
}

TEST_F(UIExtensionTest, ShowsOneFormOfTheThirdGroupAtATime)
{
    UIExtension::OpenUIForm(UIFormId::LanguageForm);
    EXPECT_FALSE(UIExtension::OpenUIForm(UIFormId::UserHeadForm));
    UIExtension::CloseUIForm(UIFormId::LanguageForm);
    EXPECT_TRUE(UIExtension::OpenUIForm(UIFormId::UserHeadForm));
    UIExtension::GetUIForm(UIFormId::UserHeadForm)->Close();
    EXPECT_FALSE(UIExtension::IsShowForm());
}
