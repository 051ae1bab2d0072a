#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/RankingPanel.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/host/SeasonPlayer.h"

using namespace Lumara;
namespace Sight = Host::Sight;
using Engine::Pointer;
using Kit::Frame;

namespace {

// Somebody at level 5, who is quicker than the screens.
class QuickFingersTest : public SeasonPlayer
{
protected:
    void SetUp() override
    {
        SeasonPlayer::SetUp();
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
        do
            Frame::RunFor(1);
        while (CloseSomething());
    }
    static constexpr Engine::Vec2 Photograph{540, 1500};
};

}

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

TEST_F(QuickFingersTest, TheGuideWaitsForWhatItPointsAt)
{
    while (QelPlayerService::Instance().GetLevel() < 12)
        QelPlayerService::Instance().LevelUp();
    QelRankingService& ranking = QelRankingService::Instance();
    ranking.StartActivity();
    while (ranking.RankingStorageData().GuideIndex < int(RankingStep::Tabs))
        ranking.AddGuideIndex(ranking.RankingStorageData().GuideIndex);
    UIExtension::OpenUIForm(UIFormId::RankingForm);
    ASSERT_TRUE(RunUntil([] { return Sight::Has("RankingForm/SlideVideo"); }));
    auto* panel = Sight::Find("RankingForm").at(0)->Get<RankingPanel>();
    Frame::RunFor(0.3f); // the guide begins in a moment
    panel->Move(RankingPanel::State::Hidden, 0);
    panel->Move(RankingPanel::State::Shown);
    ASSERT_TRUE(RunUntil([] { return Sight::Has("NewGuideForm"); }));
    Frame::RunFor(1);
    const auto* holes = Sight::Find("NewGuideForm/MaskImage").at(0)->Get<QelNewGuideClick>();
    EXPECT_TRUE(holes->IsClickInHole(Sight::Middle(*Sight::Find("Box/mImg_MenubarBg").at(0))));
}

TEST_F(QuickFingersTest, PlayOpensALevelWhateverWasBegunBefore)
{
    Game().RestartGame(); // a level that isn't there
    Frame::RunFor(1);
    ASSERT_TRUE(Tap("Mask/PlayBtn"));
    ASSERT_TRUE(RunUntil([] { return Tap("start_Btn"); }));
    EXPECT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::GameForm) && Game().IsReady(); })) << Describe();
}

TEST_F(QuickFingersTest, WhoeverHasWonLevelsIsNotTaughtAgain)
{
    Game().mGameData.mIsGuide = true; // as a damaged record may say
    Game().SaveData();
    End();
    ComeBack();
    EXPECT_FALSE(Game().mGameData.mIsGuide);
}
