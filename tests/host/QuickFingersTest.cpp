/*
 * Plays the real game with touches that come too early, too often or while something still moves,
 * and checks what the screens make of them. The fixture lays the records of a level 5 player into
 * the player folder, starts the game and clears the main page. From there a test lets game time
 * pass by running frames, touches the screen or calls a service directly, and looks at nodes and
 * open forms. Two tests near the end begin from WholeGame and do without those records.
 */
#include "engine/base/Random.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "framework/Phone/Phone.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Home/View/Introductions.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/RankingPanel.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/FromEnvironment.h"
#include "tests/host/SeasonPlayer.h"

using namespace Lumara;
namespace Sight = Host::Sight;
using Engine::Pointer;
using Engine::RandomFloat;
using Kit::Frame;

namespace {

// Somebody at level 5, who is quicker than the screens.
class QuickFingersTest : public SeasonPlayer
{
protected:
    void SetUp() override
    {
        SeasonPlayer::SetUp();
        BeginAtLevel5();
    }
    // The game is ended before its records are exchanged and started again afterwards. The copy
    // overwrites files of the same name but removes none, so what the source folder lacks stays as
    // it was.
    void BeginAtLevel5()
    {
        End();
        std::filesystem::copy(std::filesystem::path(PROJECT_FOLDER) / "tests/scripts/level-5/player", PlayersFolder(),
                              std::filesystem::copy_options::overwrite_existing |
                                  std::filesystem::copy_options::recursive);
        ComeBack();
    }
    void ComeBack()
    {
        Start();
        ASSERT_TRUE(ReachesMain());
        ASSERT_TRUE(RunUntil([] { return Sight::Has("Mask/PlayBtn") && !Sight::Has("LoadingLayer"); })) << Describe();
        // Runs a second before it looks, so that a late popup is caught too, and stops after the
        // first second that leaves nothing to close.
        do
            Frame::RunFor(1);
        while (CloseSomething());
    }
    static void OpenRanking()
    {
        while (QelPlayerService::Instance().GetLevel() < 12)
            QelPlayerService::Instance().LevelUp();
        QelRankingService::Instance().StartActivity();
        UIExtension::OpenUIForm(UIFormId::RankingForm);
    }
    static void OpenRankingAt(RankingStep step)
    {
        // Step reads the stored index anew each time, so the loop ends only if AddGuideIndex moves
        // it on. The form opens afterwards and meets the wanted step.
        while (Step() < step)
            QelRankingService::Instance().AddGuideIndex(int(Step()));
        OpenRanking();
    }
    // From end to end, and on the screen.
    static bool IsLit(const Engine::Node* node)
    {
        // The front sheet may be used in the lambda only because the return asks for emptiness
        // first. Both ends are probed one unit inside: a node from 100 to 300 is tried at 101 and
        // 299.
        const auto sheets = Sight::Find("NewGuideForm/MaskImage");
        const Engine::Rect place = node->WorldRect();
        const auto isLit = [&](float x) {
            return Engine::Screen::Shows({x, 0}) && sheets.front()->Get<QelNewGuideClick>()->IsClickInHole(
                                                        Engine::Screen::FromWorld({x, place.Center().y}));
        };
        return !sheets.empty() && isLit(place.x + 1) && isLit(place.Right() - 1);
    }
    static constexpr Engine::Vec2 Photograph{540, 1500};

    static RankingStep Step() { return RankingStep(QelRankingService::Instance().RankingStorageData().GuideIndex); }
    // For a second: swipes the lists aside or up, taps somewhere.
    static void BeCareless()
    {
        for (int touch = 0; touch < 3; ++touch) {
            const auto somewhere = [] { return Engine::Vec2{RandomFloat(100, 980), RandomFloat(200, 1200)}; };
            const Engine::Vec2 from = somewhere(), to = somewhere();
            // From (200, 300) to (700, 900) the choices are a swipe to (700, 300), one to (200,
            // 900), or a tap on the spot. RandomInt leaves out its upper bound, so 3 is the size
            // of the array.
            const Engine::Vec2 ways[] = {{to.x, from.y}, {from.x, to.y}, from};
            Touch(from, ways[Engine::RandomInt(0, 3)]);
            Frame::RunFor(RandomFloat(0, 0.2f));
        }
    }
};

}

// The finger is still down on the photograph when the page changes, so the release comes after the
// new form has opened.
TEST_F(QuickFingersTest, APageThatLeavesUnderTheFingerTakesNoTabsAlong)
{
    ASSERT_TRUE(Tap("AlbumBtn"));
    Frame::RunFor(1);
    Pointer::Press(Photograph);
    Frame::RunFor(0.1f);
    Sight::Find("UpgradeBtn").at(0)->Get<Engine::Button>()->Click(); // with another finger
    ASSERT_TRUE(RunUntil([] { return Sight::Has("ElementDevelopForm"); })) << Describe();
    Pointer::Release(Photograph);
    Frame::RunFor(1);
    EXPECT_EQ(Sight::Find("MainForm/BottomContent").at(0)->AnchoredPosition().y, 0) << Describe();
}

// CARELESS=100 tries so many newcomers.
TEST_F(QuickFingersTest, TheRankingIsExplainedToCarelessHandsToo)
{
    const int newcomers = FromEnvironment("CARELESS", 3);
    for (int seed = 1; seed <= newcomers; ++seed) {
        SCOPED_TRACE(seed);
        // Seeded anew for each newcomer, so the number in the trace leads back to the touches of
        // the one who failed.
        Engine::SeedRandom(std::uint64_t(seed));
        BeginAtLevel5();
        QelRankingService::Instance().AddGuideIndex(int(RankingStep::Welcome));
        // The limit of sixty turns makes a stuck guide a failed check instead of an endless loop.
        for (int turn = 0; turn < 60 && Step() != RankingStep::Done; ++turn) {
            if (!UIExtension::HasUIForm(UIFormId::RankingForm)) // he had left
                OpenRanking();
            Frame::RunFor(RandomFloat(1, 2));
            const auto fingers = Sight::Find("Finger_Img");
            if (!fingers.empty())
                Touch(Sight::Middle(*fingers.front()));
            else if (!TapOneOf({"RankingGuideForm", "MainNGuideForm"}))
                CloseSomething();
            BeCareless();
        }
        EXPECT_EQ(Step(), RankingStep::Done) << Describe();
    }
}

// The guide comes at some moment of the half second in which the lists slide.
TEST_F(QuickFingersTest, TheWayToTheGiftsIsLitHoweverTheListsAreSwiped)
{
    OpenRankingAt(RankingStep::Gift);
    // Waits of 0 to 0.55 s in steps of 0.05 cover the half second. Even turns swipe from 880 to
    // 200, odd ones back. Each turn closes the guide, and it has to come again for the next.
    for (int twentieth = 0; twentieth < 12; ++twentieth) {
        SCOPED_TRACE(twentieth);
        ASSERT_TRUE(RunUntil([] { return Sight::Has("NewGuideForm"); })) << Describe();
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
        Frame::RunFor(0.05f * float(twentieth));
        Touch({twentieth % 2 ? 200.f : 880.f, 700}, {twentieth % 2 ? 880.f : 200.f, 700});
        Frame::RunFor(1.2f);
        EXPECT_TRUE(std::ranges::any_of(Sight::Find("mButton_Gift"), IsLit));
    }
}

TEST_F(QuickFingersTest, TheGuideStaysOnWhatItPointsAt)
{
    OpenRankingAt(RankingStep::Tabs);
    ASSERT_TRUE(RunUntil([] { return Sight::Has("RankingForm/SlideVideo"); }));
    auto* panel = Sight::Find("RankingForm").at(0)->Get<RankingPanel>();
    Frame::RunFor(0.3f); // the guide begins in a moment
    panel->Move(RankingPanel::State::Hidden, 0);
    panel->Move(RankingPanel::State::Shown);
    ASSERT_TRUE(RunUntil([] { return Sight::Has("NewGuideForm"); }));
    Frame::RunFor(1);
    EXPECT_TRUE(IsLit(Sight::Find("Box/mImg_MenubarBg").at(0)));
}

TEST_F(QuickFingersTest, TheButtonOfAGiftThatWasTakenStaysAway)
{
    while (QelPlayerService::Instance().GetLevel() < 40)
        QelPlayerService::Instance().LevelUp();
    UIExtension::OpenUIForm(UIFormId::InfiniteGiftForm);
    ASSERT_TRUE(RunUntil([] { return Sight::Has("InfiniteGiftCell0/mBtn_Buy"); }));
    Frame::RunFor(1);
    const Engine::Node* button = Sight::Find("InfiniteGiftCell0/mBtn_Buy").at(0);
    // Measured before the first tap, so the later ones hit the same spot whatever the button does.
    // Four taps take 0.28 s, and the scale is read 0.4 s after that.
    const Engine::Vec2 place = Sight::Middle(*button);
    for (int taps = 0; taps < 4; ++taps) {
        Pointer::Press(place);
        Pointer::Release(place);
        Frame::RunFor(0.07f);
    }
    Frame::RunFor(0.4f);
    EXPECT_EQ(button->Scale().x, 0);
}

TEST_F(QuickFingersTest, WhoeverLeavesTheRankingLeavesItsGiftsToo)
{
    OpenRanking();
    Frame::RunFor(1);
    ASSERT_TRUE(Tap("Host/RankingCell/mButton_Gift")); // the gifts come once the lists have made room
    // Touch leaves only a quarter of a second between the two taps, so the ranking is left while
    // its gifts are still to come.
    ASSERT_TRUE(Tap("RankingForm/CommonTopCurrency/mBtn_Close"));
    Frame::RunFor(1);
    EXPECT_FALSE(UIExtension::HasUIForm(UIFormId::RankingGiftForm));
}

TEST_F(QuickFingersTest, WhatIsOpenFollowsAPhoneThatIsUnfolded)
{
    OpenRanking();
    Frame::RunFor(1);
    ASSERT_TRUE(Tap("mImg_MenubarBg/mBtn_Menu1"));
    Frame::RunFor(1);
    const Engine::Node* lists = Sight::Find("Window/ScrollViewBox").at(0);
    UIExtension::OpenUIForm(UIFormId::DailyDareForm);
    Frame::RunFor(1);
    const Engine::Node* photograph = Sight::Find("DailyDareForm/mPhotoBg/Layout/Move0/Mask").at(0);
    // Lists and photograph were looked up before the canvas grows: the same nodes must take the
    // new size without being opened again. 1439 leaves room for rounding below 1440.
    Engine::Scene::SetCanvasSize({1440, 1920});
    Frame::RunFor(0.1f);
    EXPECT_EQ(lists->AnchoredPosition().x, -lists->Size().x / 2);
    EXPECT_GT(photograph->WorldRect().width, 1439);
    EXPECT_GT(Sight::Find("HomeForm/SlideVideo/Layout/Move0/Mask").at(0)->WorldRect().width, 1439);
    // Set back for tests that follow in the same process. The checks above are EXPECTs, so a
    // mismatch still gets here.
    Engine::Scene::SetCanvasSize({1080, 1920});
}

TEST_F(QuickFingersTest, AnIntroductionCountsOnceWhateverClosesAboveIt)
{
    while (QelPlayerService::Instance().GetLevel() < 7)
        QelPlayerService::Instance().LevelUp();
    Sight::Find("MainForm").at(0)->Get<Introductions>()->ShowTempOpenList();
    ASSERT_TRUE(RunUntil([] { return Sight::Has("RankingOneGuideForm"); })) << Describe();
    // The tip opens above the introduction and has three seconds to go again. An introduction
    // counted anew after that would make two events where one is expected.
    UIExtension::ShowTip("Toast_Unlocked");
    Frame::RunFor(3);
    const auto events = Phone().Asked("onTrack");
    EXPECT_EQ(std::ranges::count_if(events,
                                    [](const auto& event) {
                                        return event[0].ToText() == "Ranking_Enter" &&
                                               event[1].ToText().find("popup") != std::string::npos;
                                    }),
              1);
}

TEST_F(QuickFingersTest, AnIntroductionThatCannotOpenIsTriedOnce)
{
    while (QelPlayerService::Instance().GetLevel() < 7)
        QelPlayerService::Instance().LevelUp();
    Engine::Templates::Define(UIExtension::GetUIFormInfo(int(UIFormId::RankingOneGuideForm))->AssetPath(), "<Node/>");
    Sight::Find("MainForm").at(0)->Get<Introductions>()->ShowTempOpenList();
    Frame::RunFor(5);
    EXPECT_FALSE(Sight::Has("MsgTip")) << "it says for ever that it opens later";
    EXPECT_EQ(QelCommonUnlockService::Instance().NextToIntroduce(), nullptr);
}

TEST_F(QuickFingersTest, ACrossThatIsTappedTwiceOpensNoSettings)
{
    const Engine::Node* gear = Sight::Find("Button_Setting").at(0);
    UIExtension::OpenUIForm(UIFormId::DailyGiftForm);
    Frame::RunFor(1);
    const Engine::Vec2 cross = Sight::TouchPoint("DailyGiftForm/Content/mBtn_Close"); // lies where the gear does
    Touch(cross);
    // Waits until the gear is the topmost thing under the cross. A second tap before that would
    // not reach it and would prove nothing.
    ASSERT_TRUE(RunUntil([&] { return Pointer::HitsAt(cross).front().node->IsBelow(gear); }));
    Touch(cross);
    Frame::RunFor(0.5f);
    EXPECT_FALSE(Sight::Has("SettingForm")) << Describe();
    // The third tap must get through, or the test would also pass with a gear that can't be
    // touched at all.
    Touch(cross);
    Frame::RunFor(0.5f);
    EXPECT_TRUE(Sight::Has("SettingForm"));
}

// The purse counts the last coin half a second later.
TEST_F(QuickFingersTest, ThePageAnswersWhileTheGoldThatWasWonStillFlies)
{
    for (const char* next : {"Mask/PlayBtn", "Button_Setting"}) {
        Host::Shortcuts::Do("open", {"CommonRewardForm"});
        Frame::RunFor(1.5f);
        Touch(Sight::TouchPoint("CommonRewardForm/mBtn_Close"));
        Frame::RunFor(0.25f);
        EXPECT_TRUE(Sight::CanTouch(next)) << next;
        // The reward form must still be there, or the check above would only show that an idle
        // page answers.
        EXPECT_TRUE(UIExtension::HasUIForm(UIFormId::CommonRewardForm));
        Frame::RunFor(2);
    }
}

TEST_F(QuickFingersTest, PlayOpensALevelWhateverWasBegunBefore)
{
    Game().RestartGame(); // a level that isn't there
    Frame::RunFor(1);
    ASSERT_TRUE(Tap("Mask/PlayBtn"));
    // The condition itself taps: it is tried until the button can be reached, and is true once the
    // touch was made.
    ASSERT_TRUE(RunUntil([] { return Tap("start_Btn"); }));
    EXPECT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::GameForm) && Game().IsReady(); })) << Describe();
}

// Gear and "again" can be tapped before the first words come.
TEST_F(WholeGame, WhoeverBeginsAgainAtOnceIsTaughtOnce)
{
    const auto isTaught = [] { return UIExtension::HasUIForm(UIFormId::NewGuideForm); };
    ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::GameForm); }));
    ASSERT_TRUE(RunUntil([] { return QelGameService::Instance().IsReady(); }));
    ASSERT_FALSE(isTaught());
    // Begins again between ready and the first words, when the guide of the first beginning may
    // still be on its way. A single merge, announced by hand below, must end the teaching.
    QelGameService::Instance().RestartGame();
    ASSERT_TRUE(RunUntil(isTaught));
    Frame::RunFor(1);
    FirstMergeDone.PushNow(nullptr);
    EXPECT_TRUE(RunUntil([&] { return !isTaught(); })) << "the first words go with the first merge";
}

// Or the pause can't be ended: only the good in the light can be touched.
TEST_F(WholeGame, WhoeverPausesAtOnceIsTaughtAfterwards)
{
    ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::GameForm); }));
    ASSERT_TRUE(RunUntil([] { return QelGameService::Instance().IsReady(); }));
    UIExtension::OpenUIForm(UIFormId::GameSettingForm);
    // Long enough for the guide to come if the pause didn't hold it back.
    Frame::RunFor(2);
    EXPECT_FALSE(Sight::Has("NewGuideForm"));
    Sight::Find("Button_Continue").at(0)->Get<Engine::Button>()->Click();
    EXPECT_TRUE(RunUntil([] { return Sight::Has("NewGuideForm"); }));
    EXPECT_FALSE(Sight::Has("GameSettingForm"));
}

TEST_F(QuickFingersTest, WhoeverHasWonLevelsIsNotTaughtAgain)
{
    Game().mGameData.mIsGuide = true; // as a damaged record may say
    // Saved before the end, so that the flag goes through the record and the next start has to put
    // it right.
    Game().SaveData();
    End();
    ComeBack();
    EXPECT_FALSE(Game().mGameData.mIsGuide);
}
