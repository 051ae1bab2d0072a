/*
 * Changes the width of the canvas while a guide is open and checks that the guide keeps up: the
 * lit hole stays over what it explains, its words stay readable, and each step can still be
 * followed. The ranking is explained on the home page, so those tests first leave the level
 * through GoHome and then move the guide to the step they need. The last one takes the guide away
 * and expects the way out to be open.
 */
#include "engine/scene/Scene.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tests/host/SeasonPlayer.h"
#include "tests/host/Words.h"

using namespace Lumara;
namespace Sight = Host::Sight;
using Kit::Frame;

namespace {

// Somebody who unfolds his phone, or folds it, whenever something is being explained.
class FoldedPhoneTest : public SeasonPlayer
{
protected:
    void SetUp() override
    {
        SeasonPlayer::SetUp();
        // The tests start from a guide that is already pointing at something.
        ASSERT_TRUE(RunUntil([] { return Sight::Has("NewGuideForm/Finger_Img"); }));
    }
    void TearDown() override
    {
        SeasonPlayer::TearDown();
        Engine::Scene::SetCanvasSize({1080, 1920});
    }

    static void Fold()
    {
        // Switches between 1080 and 1440, so two calls restore the width. The half second gives
        // the layout and the guide time to follow.
        Engine::Scene::SetCanvasSize({Engine::Scene::CanvasSize().x > 1080 ? 1080.f : 1440.f, 1920});
        Frame::RunFor(0.5f);
    }
    static bool IsLit(const Engine::Node& node)
    {
        const auto sheet = Sight::Find("NewGuideForm/MaskImage");
        // Only the middle of the node has to lie in the hole. Without a sheet nothing counts as
        // lit.
        return !sheet.empty() && sheet.front()->Get<QelNewGuideClick>()->IsClickInHole(Sight::Middle(node));
    }

    void GoHome()
    {
        // The guide and its flag go first, so that the level can be left as an ordinary one; the
        // levels are raised before the home page opens and looks at them.
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
        Game().mGameData.mIsGuide = false;
        while (QelPlayerService::Instance().GetLevel() < 12)
            QelPlayerService::Instance().LevelUp();
        Game().CloseGameForm(UIFormId::HomeForm);
        ASSERT_TRUE(RunUntil([] { return Sight::Has("Mask/PlayBtn") && !Sight::Has("CommonTransitionForm"); }));
        // One form may bring the next, so this goes on until a whole second has passed and there
        // is nothing left to close or tap.
        do
            Frame::RunFor(1);
        while (CloseSomething() || Tap("MainNGuideForm"));
    }
    static RankingStep Step() { return RankingStep(QelRankingService::Instance().RankingStorageData().GuideIndex); }
    static void OpenRankingAt(RankingStep step)
    {
        QelRankingService& ranking = QelRankingService::Instance();
        ranking.StartActivity();
        // Goes forward only: a guide that is already past the step stays where it is. Each call
        // has to advance the index, or this wouldn't end.
        while (Step() < step)
            ranking.AddGuideIndex(int(Step()));
        UIExtension::OpenUIForm(UIFormId::RankingForm);
        Frame::RunFor(2);
    }
};

}

TEST_F(FoldedPhoneTest, TheFirstMoveStaysInTheLight)
{
    Fold();
    for (const int shelf : {1, 3})
        EXPECT_TRUE(IsLit(*Game().mLevels->Containers().Get(shelf)->GetNode())) << shelf;
}

TEST_F(FoldedPhoneTest, TheRankingIsExplainedToItsEnd)
{
    GoHome();
    OpenRankingAt(RankingStep::Rules);
    // Folding before each step makes the widths alternate. Twenty taps are the limit, so a guide
    // that hangs fails at the end instead of running on.
    for (int tap = 0; tap < 20 && Step() != RankingStep::Done; ++tap) {
        SCOPED_TRACE(int(Step()));
        Fold();
        ASSERT_TRUE(Sight::Has("NewGuideForm") || Sight::Has("RankingGuideForm") || Sight::Has("MainNGuideForm"))
            << Describe();
        if (Sight::Has("NewGuideForm")) {
            EXPECT_EQ(Words::BelowGuide(), "");
        }
        FollowGuide();
        Frame::RunFor(1.5f);
    }
    EXPECT_EQ(Step(), RankingStep::Done);
}

// Whatever took the guide away: nobody may be kept in by what he can't see.
TEST_F(FoldedPhoneTest, WithoutAGuideEveryWayOutIsOpen)
{
    GoHome();
    for (const RankingStep step : {RankingStep::Board, RankingStep::Tabs, RankingStep::Gift, RankingStep::Choose}) {
        SCOPED_TRACE(int(step));
        OpenRankingAt(step);
        // This step is about the gift form, which opens only once the guide has been followed; the
        // guide then has to be back before it is taken away.
        if (step == RankingStep::Choose) {
            FollowGuide();
            ASSERT_TRUE(RunUntil([] { return Sight::Has("RankingGiftForm") && Sight::Has("NewGuideForm"); }));
        }
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
        // A single way out has to be enough to leave the ranking, from the gift form too.
        EXPECT_TRUE(CloseSomething());
        Frame::RunFor(1);
        EXPECT_FALSE(UIExtension::HasUIForm(UIFormId::RankingForm)) << Describe();
    }
}
