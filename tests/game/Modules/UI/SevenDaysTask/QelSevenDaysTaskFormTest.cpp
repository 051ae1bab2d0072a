/*
 * Plays the weekly tasks through their screen: the tests tap cells and read tabs, score, tips and
 * the small note about a finished task from the nodes, while the services below do the real work.
 * Time is moved either in hours, for days and weeks, or in seconds of frames, for rewards that fly
 * and notes that come and go. Look has to come before the helpers that tap or read the form.
 */
#include "game/Modules/UI/SevenDaysTask/View/QelSevenDaysTaskForm.h"

#include "engine/input/Button.h"
#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUIExtensionBase.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "host/Sight.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"
#include "tests/game/Modules/UI/SevenDaysTask/PlayedWeek.h"

using namespace Lumara;
using Kit::Frame;

namespace {

class QelSevenDaysTaskFormTest : public WeekIn<ViewTest>
{
protected:
    void Look()
    {
        // A failed ASSERT leaves only this helper, not the test that called it.
        ASSERT_TRUE(Open<QelSevenDaysTaskForm>("SevenDaysTaskForm", {}, "SevenDaysTask"));
        Frame::RunFor(0.1f);
    }
    void TapTask(int place) const
    {
        // The place counts from 0 among the cells the list has now; at() throws if there is no
        // such cell.
        const auto cells = Part("Content/Page/ScrollView")->Get<Qel::QelScrollList>()->ListCells();
        cells.at(std::size_t(place))->GetNode()->Find("Content")->Get<Engine::Button>()->Click();
    }
    // "1 of 1" for the badge and the lock of the first day.
    std::string Tab(int day) const
    {
        // The nodes count from 0, so day 1 is DaySeleBtn0. An open day on show with one thing to
        // take reads "shown 1", a closed one "locked " with its trailing space.
        const std::string tab = "Content/BtnSeleBox/DaySeleBtn" + std::to_string(day - 1);
        const bool isShown = Part(tab + "/SelectImage")->IsActive(), isLocked = Part(tab + "/UnlockImag")->IsActive();
        const bool isDue = Part(tab + "/RedPoint")->IsActive();
        return std::string(isShown ? "shown " : "") + (isLocked ? "locked " : "") +
               (isDue ? Host::Sight::TextOf(Part(tab + "/RedPoint/Txt_Num")) : "");
    }
    std::string Score() const { return Host::Sight::TextOf(Part("Content/SorceBox/Track/Score_Curr")); }
    std::string Tip() const { return Part("Content/SorceBox/Tip/Text")->Get<Qel::QelUILocalization>()->Key(); }
};

}

// The second tap comes while the first reward is on its way, and the third after the form was
// closed and opened again. Both must find the task taken, so the gold grows by 80 once.
TEST_F(QelSevenDaysTaskFormTest, ATaskPaysOnceHoweverHastyThePlayer)
{
    const float gold = Player().GetGold();
    Look();
    TapTask(0);
    TapTask(0);
    mForm->Close(true); // its rewards still fly
    Frame::RunFor(3);
    Look();
    TapTask(0);
    Frame::RunFor(3);
    EXPECT_EQ(Player().GetGold() - gold, 80);
    EXPECT_EQ(Score(), "10");
}

TEST_F(QelSevenDaysTaskFormTest, DaysAndWeeksBeginWhileThePlayerLooks)
{
    Look();
    EXPECT_EQ(Tab(1), "shown 1");
    EXPECT_EQ(Tab(2), "locked ");
    PlayOn(24);
    EXPECT_EQ(Tab(1), "shown 1") << "he stays where he is";
    EXPECT_EQ(Tab(2), "1");
    const float gold = Player().GetGold();
    // With the day before, this makes seven days, so day 1 of the next week has come and day 2 is
    // locked again, all without opening the form anew.
    PlayOn(6 * 24);
    Frame::RunFor(1);
    EXPECT_EQ(Tab(1), "shown 1");
    EXPECT_EQ(Tab(2), "locked ");
    EXPECT_EQ(Player().GetGold() - gold, 160) << "for two visits whose rewards he left";
    EXPECT_EQ(Opened(UIFormId::CommonRewardForm), 1);
}

TEST_F(QelSevenDaysTaskFormTest, TheGrandPrizeIsHisBeforeItIsShown)
{
    // Progress of the score kind fills the last milestone directly, so no task has to be claimed
    // first.
    Do(CommonTaskType::Task_SevenDaysTaskScore_Amout, Weekly().Milestones().back().Info().TaskCompleteValue);
    const float gold = Player().GetGold();
    Look();
    ASSERT_TRUE(Part("Winner"));
    // Waits for the winner's screen up to 50 times 0.1 s, five seconds in all, and goes on as soon
    // as it is there.
    for (int i = 0; i < 50 && !Part("Winner")->IsActive(); ++i)
        Frame::RunFor(0.1f);
    EXPECT_TRUE(Part("Winner")->IsActive());
    mForm->Close(true);
    // Read after closing, so that it holds all that the first look paid; the second look is
    // measured against it and must add nothing.
    const float won = Player().GetGold() - gold;
    EXPECT_GE(won, 1500);
    Look();
    Frame::RunFor(5);
    EXPECT_EQ(Player().GetGold() - gold, won);
    EXPECT_FALSE(Part("Winner")->IsActive());
}

TEST_F(QelSevenDaysTaskFormTest, TheKeeperSaysWhatComesNext)
{
    Look();
    EXPECT_EQ(Tip(), "SevenDaysTask_Ready");
    TapTask(0);
    Frame::RunFor(0.2f);
    EXPECT_EQ(Score(), "0") << "his points still fly";
    Frame::RunFor(2);
    EXPECT_EQ(Score(), "10");
    EXPECT_EQ(Tip(), "SevenDaysTask_Next");
    // Takes everything the first day has to give. Unfinished tasks are filled first, as a claim is
    // refused before that, and the score reward follows because the claims bring its points. With
    // nothing left today, the tip speaks of tomorrow.
    for (const SevenDaysData& task : Weekly().TasksOf(1)) {
        if (!task.IsSatisfyClaim())
            Finish(task);
        Weekly().SendClaim(task);
    }
    Weekly().SendScoreReward();
    Frame::RunFor(0.1f);
    EXPECT_EQ(Tip(), "SevenDaysTask_Tomorrow");
}

TEST_F(QelSevenDaysTaskFormTest, AFinishedTaskSaysSoUnlessAnotherStillDoes)
{
    Frame::RunFor(5);
    // Leaves the note as the one form whose row can be found, so other forms don't get in its way.
    Qel::QelUIExtensionBase::SetRows(
        [](int id) { return id == int(UIFormId::SevenDaysTaskBubbleForm) ? UIExtension::GetUIFormInfo(id) : nullptr; });
    const auto words = [] {
        const UGuiForm* bubble = UIExtension::GetUIForm(UIFormId::SevenDaysTaskBubbleForm);
        return bubble ? Host::Sight::TextOf(bubble->GetNode()->Find("Content/Bubble/mProg/mProgTxt")) : "";
    };
    const TaskWeek::Tasks today = Weekly().TasksOf(1);
    // One short of the goal says nothing. The last step then brings the note, which starts from
    // the progress before it: 29 of 30.
    Do(today.at(1).Kind(), today[1].Info().TaskCompleteValue - 1);
    EXPECT_EQ(words(), "");
    Do(today[1].Kind(), 1);
    EXPECT_EQ(words(), "29/30");
    Finish(today.at(2));
    // The note that is already up keeps its words. Once it has gone the text is empty, so the
    // second task isn't announced afterwards.
    EXPECT_EQ(words(), "29/30");
    Frame::RunFor(3.4f);
    EXPECT_EQ(words(), "");
    Finish(today.at(3));
    EXPECT_EQ(words(), "0/2");
    Frame::RunFor(3.4f);
    Finish(Weekly().TasksOf(2).at(1));
    EXPECT_EQ(words(), "") << "its day hasn't come";
}

// A dialog has its title where the note lies otherwise.
TEST_F(QelSevenDaysTaskFormTest, TheNoteMakesRoomForADialogThatOpensWhileItComes)
{
    Frame::RunFor(5);
    Qel::QelUIExtensionBase::SetRows(
        [](int id) { return id == int(UIFormId::SevenDaysTaskBubbleForm) ? UIExtension::GetUIFormInfo(id) : nullptr; });
    Kit::Forms& forms = *Qel::QelGameEntryBase::UI;
    forms.AddGroup("Second", 1);
    const auto placeWith = [&](float seconds) {
        // Each call finishes a task of its own, as a task is finished just once. The choice hangs
        // on the argument, so it doesn't matter which call in the comparison runs first.
        Finish(Weekly().TasksOf(1).at(seconds > 0 ? 2 : 3));
        Frame::RunFor(seconds);
        const int dialog =
            forms.Open("Assets/GameMain/CResources/Modules/Winning/Prefabs/WinningOutHintForm.xml", "Second");
        // The place is read 1.7 s after the task was finished in both cases: 0.7 and 1.0 s, or 0
        // and 1.7 s. A dialog that opens midway must leave the note where one that was there from
        // the start does.
        Frame::RunFor(1.7f - seconds);
        const float place =
            UIExtension::GetUIForm(UIFormId::SevenDaysTaskBubbleForm)->GetNode()->Find("Content")->AnchoredPosition().y;
        forms.Close(dialog);
        // Lets the note go before the next call brings another.
        Frame::RunFor(3);
        return place;
    };
    EXPECT_EQ(placeWith(0.7f), placeWith(0));
}
