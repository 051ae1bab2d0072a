/*
 * Opens forms as a newcomer sees them and checks the words that lie below the guide. Explain
 * resets the lessons, opens a form, waits for NewGuideForm, expects Words::BelowGuide to answer an
 * empty text and closes both again. The test repeats this for several screen sizes and languages,
 * which are set outside the fixture.
 */
#include "engine/scene/Scene.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/ElementDevelop/View/QelElementDevelopForm.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "host/Samples.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/host/EveryForm.h"
#include "tests/host/Words.h"

using namespace Lumara;
using Engine::Value;
using Kit::Frame;
using Qel::QelGameEntryBase;

namespace {

// Somebody to whom everything has yet to be explained, whatever his language and his phone. The ranking's guide is
// played by FoldedPhoneTest.
class GuideWordsTest : public EveryForm
{
protected:
    void TearDown() override
    {
        EveryForm::TearDown();
        // The canvas size isn't the fixture's own: without this, later tests in the same program
        // would start with the last size of the loop, 1440 x 1920.
        Engine::Scene::SetCanvasSize({1080, 1920});
    }

    static void ForgetLessons()
    {
        QelNewGuideService::Instance().SetIsShowGameFailGuided(true);
        QelWinningService::Instance().SetShowGuide(true);
        QelGameEntryBase::Setting->SetBool(QelElementDevelopForm::mExplainedKey, false);
    }
    static Value HalfWin()
    {
        // Fills the game service's own data and returns a pointer to it, so a later call
        // overwrites what an earlier one handed out.
        QelGameSuccessData& won = QelGameService::Instance().GameSuccessData;
        won.RewardProgressType = RewardProgressType(1);
        won.PhotoDatas = QelPhotoService::Instance().GetGuidePhoto()->GetPhotoMainData()->GetPhotoDataList();
        won.Gold = 120;
        return &won;
    }
    void Explain(UIFormId form, const Value& data)
    {
        // The rounds repeat the same forms, and each time they have to explain themselves again.
        ForgetLessons();
        if (QelMainService::IsTab(form))
            QelMainService::Instance().ShowMain(form);
        else
            UIExtension::OpenUIForm(form, data);
        // A guide that doesn't come ends only this call; the test goes on with the next form.
        ASSERT_TRUE(RunUntil([] { return Host::Sight::Has("NewGuideForm"); }));
        Frame::RunFor(1);
        EXPECT_EQ(Words::BelowGuide(), "");
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
        if (!QelMainService::IsTab(form))
            UIExtension::CloseUIForm(form);
        Frame::RunFor(0.5f);
    }
};

}

TEST_F(GuideWordsTest, LieOnNoOthers)
{
    // Three screens times three languages make nine rounds, each with the same four forms.
    for (const Engine::Vec2 screen : {Engine::Vec2{1080, 1920}, {1080, 2340}, {1440, 1920}}) {
        for (const auto language : {Kit::Language::English, Kit::Language::German, Kit::Language::ChineseSimplified}) {
            SCOPED_TRACE(testing::Message() << screen.x << " x " << screen.y << ", language " << int(language));
            Engine::Scene::SetCanvasSize(screen);
            QelGameEntryBase::SetLanguage(language);
            Explain(UIFormId::GameFailForm, LevelType::NORMAL);
            Explain(UIFormId::GameSuccessForm, HalfWin());
            Explain(UIFormId::WinningOutPropForm, Host::SampleFor(UIFormId::WinningOutPropForm));
            Explain(UIFormId::ElementDevelopForm, {});
            QelMainService::Instance().ShowMain(UIFormId::HomeForm);
        }
    }
}
