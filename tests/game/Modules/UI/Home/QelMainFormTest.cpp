/*
 * Opens the main frame with the data that QelMainService has prepared and checks the chosen tab,
 * the sliding bar and the moment of the introductions. ShowMain first lets the service fill
 * mMainFormData and then passes that same object to the form. Tests start with a player who is
 * past the guide and has gained a level, so that the home page has something to introduce.
 */
#include "game/Modules/UI/Home/View/QelMainForm.h"

#include "engine/input/Button.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Home/View/Introductions.h"
#include "game/Modules/UI/Home/View/QelHomeForm.h"
#include "game/Modules/UI/Home/View/QelHomeHeadCell.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelMainFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        // With the guide still on, the frame closes itself at once and Open returns null, as the
        // test of the new player shows.
        QelGameService::Instance().mGameData.mIsGuide = false;
        Player().LevelUp(); // from here on the home page explains itself
    }
    QelMainForm* ShowMain(UIFormId form, Engine::Value data)
    {
        QelMainService::Instance().ShowMain(form, std::move(data));
        // Drops what the service itself asked for, so that Opened tells only what happens from the
        // opening of the frame on.
        forms.clear();
        return Open<QelMainForm>("MainForm", &QelMainService::Instance().mMainFormData, "Home");
    }
    static UIFormId Tab() { return QelMainService::Instance().CurrSelectUIFormId(); }
    static float BarY(const UGuiForm* main) { return main->GetNode()->Find("BottomContent")->AnchoredPosition().y; }
};

}

TEST_F(QelMainFormTest, TheFirstScreenIsHomeWithItsBarSlidingIn)
{
    const QelMainForm* main = ShowMain(UIFormId::MainForm, UIFormId::HomeForm);
    EXPECT_EQ(Tab(), UIFormId::HomeForm);
    EXPECT_TRUE(Opened(UIFormId::HomeForm));
    // The bar starts 220 below its place and has arrived after 0.6 seconds.
    EXPECT_FLOAT_EQ(BarY(main), -220);
    Kit::Frame::RunFor(0.6f);
    EXPECT_FLOAT_EQ(BarY(main), 0);
}

TEST_F(QelMainFormTest, AfterALevelTheChosenTabShowsAndNothingPopsUpOverIt)
{
    // An empty node stands at the path of the album's form, so that the tab can open without its
    // real layout.
    Engine::Templates::Define(UIExtension::GetUIFormInfo(int(UIFormId::PhotoForm))->AssetPath(), "<Node/>");
    QelMainForm* main = ShowMain(UIFormId::PhotoForm, UIFormId::GameForm);
    EXPECT_EQ(Tab(), UIFormId::PhotoForm);
    // Coming from GameForm, the bar is in place at once and does not slide.
    EXPECT_FLOAT_EQ(BarY(main), 0);
    // Asked for directly, the introductions still hold back, because the album and not the home
    // page is in front. The tap on HomeBtn below brings them.
    main->GetNode()->Get<Introductions>()->ShowTempOpenList();
    EXPECT_FALSE(Opened(UIFormId::MainNGuideForm));

    Kit::Frame::RunFor(1);
    main->GetNode()->Find("BottomContent/BtnLayou/HomeBtn")->Get<Engine::Button>()->Click();
    EXPECT_EQ(Tab(), UIFormId::HomeForm);
    EXPECT_TRUE(Opened(UIFormId::MainNGuideForm));
}

TEST_F(QelMainFormTest, ATabThatIsTappedTooSoonOnlyClicks)
{
    Engine::Templates::Define(UIExtension::GetUIFormInfo(int(UIFormId::PhotoForm))->AssetPath(), "<Node/>");
    const QelMainForm* main = ShowMain(UIFormId::PhotoForm, UIFormId::GameForm);
    Kit::Frame::RunFor(1);
    const auto tap = [main](const char* tab) {
        main->GetNode()->Find("BottomContent/BtnLayou")->Find(tab)->Get<Engine::Button>()->Click();
    };
    tap("HomeBtn");
    // 0.3 seconds after a change of tabs is too soon. The second tap is dropped and not kept for
    // later, so the tab is still home one second on.
    Kit::Frame::RunFor(0.3f);
    tap("AlbumBtn");
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Tab(), UIFormId::HomeForm);
    tap("AlbumBtn");
    EXPECT_EQ(Tab(), UIFormId::PhotoForm);
}

TEST_F(QelMainFormTest, AFormAboveTheFrameComesBeforeTheIntroductions)
{
    // SettingForm is no tab, so home is chosen below it and the form opens on top.
    ShowMain(UIFormId::SettingForm, {});
    EXPECT_EQ(Tab(), UIFormId::HomeForm);
    EXPECT_TRUE(Opened(UIFormId::SettingForm));
    EXPECT_FALSE(Opened(UIFormId::MainNGuideForm));
    // Calls by hand what is left in the data for the end of the upper form; only then may the
    // introductions start.
    QelMainService::Instance().mMainFormData.CallBack();
    EXPECT_TRUE(Opened(UIFormId::MainNGuideForm));
}

TEST_F(QelMainFormTest, ANewPlayerSeesNoMenusBeforeTheGuideLevel)
{
    QelGameService::Instance().mGameData.mIsGuide = true;
    // The null result is the point here: the frame is gone before it could open the home page.
    EXPECT_FALSE(ShowMain(UIFormId::MainForm, UIFormId::HomeForm)); // it has closed itself again
    EXPECT_FALSE(Opened(UIFormId::HomeForm));
}

TEST_F(QelMainFormTest, TheBoxOfPlacesListsOpenOnesFirst)
{
    while (Player().GetLevel() < 3)
        Player().LevelUp();
    // The photo service is brought up to date after the levels and before the page opens, so that
    // the box lists what level 3 has opened.
    QelPhotoService::Instance().OnInit();
    QelPhotoService::Instance().CheckHomeShowData();
    const auto* home = Open<QelHomeForm>("HomeForm", {}, "Home");
    const auto* box = home->GetNode()->Find("HeadBox")->Get<QelHomeHeadCell>();
    // Keeps the order of the box, since the place of the last one matters below.
    std::vector<int> ids;
    for (const auto* series : box->SeriesList())
        ids.push_back(series->Id());
    EXPECT_EQ(ids.back(), 19); // the finale
    EXPECT_EQ(ids.size(), 12U);
}
