/*
 * Checks the forms shown after a win and after a defeat: what they display, when the counters rise
 * and where the buttons lead. Win puts the player and the shared success data into the state of a
 * level already paid, then opens the form on that data. Much depends on time, because coins fly,
 * guides and offers appear later, and presses may come before or after them. The lengths given to
 * RunFor are therefore part of what is tested.
 */
#include "engine/text/Text.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "tests/game/Modules/UI/Game/View/LevelDialogTest.h"

using namespace Lumara;
using Kit::Frame;

namespace {

class QelGameSuccessFormTest : public LevelDialogTest
{
protected:
    static constexpr const char *Video = "Contain/InfoNode/BtnAd", *Home = "Contain/InfoNode/BtnGroup/BtnMain",
                                *Continue = "Contain/InfoNode/BtnGroup/BtnContinue";

    // As after a level that has just paid.
    void Win(int code, int gold, GameRestartType restart = GameRestartType::None, std::size_t photos = 4)
    {
        // The gold is the player's before the form opens, while the form still shows the old sum:
        // with 100 won he owns 1100 and reads 1000.
        Player().AddProp(PropEnumType::Gold, gold);
        Player().AddProp(PropEnumType::PiggyGold, 40);
        // The form is given a pointer to this data, which belongs to the game. OtherRewards is not
        // touched here, so a test sets it before calling Win.
        QelGameSuccessData& data = Game().GameSuccessData;
        data.GameRestartType = restart;
        data.RewardProgressType = RewardProgressType(code);
        data.PhotoDatas = Photo()->GetPhotoMainData()->GetPhotoDataList();
        data.PhotoDatas.resize(photos);
        data.Gold = gold;
        data.AdTimes = 3;
        data.GamePiggyGold = 40;
        OpenDialog("GameSuccessForm", &data);
        // Whatever was asked for during opening is forgotten, so tests count only what follows.
        forms.clear();
    }
    // The slots with a photograph.
    std::string Photos() const
    {
        // Joins the numbers of the active slots, so slots 2 and 3 give "23".
        std::string slots;
        for (const char* slot : {"1", "2", "3"})
            slots += Part(std::string("Contain/InfoNode/RewardImage") + slot)->IsActive() ? slot : "";
        return slots;
    }
    std::string Shown(const std::string& path) const { return Part(path)->Get<Engine::Text>()->GetText(); }
    std::string Purse() const { return Shown("CurrencyNode/Layout/CurrencyCell0/Text"); }
    std::string Piggy() const { return Shown("Contain/InfoNode/PiggyBtnCell/mImg_Bg/mTxt_Name"); }
};

}

TEST_F(QelGameSuccessFormTest, PursesCountWhenTheCoinsHaveLanded)
{
    Win(5, 100);
    Frame::RunFor(1);
    EXPECT_EQ(Purse(), "1000");
    EXPECT_EQ(Piggy().substr(0, 2), "0/");
    EXPECT_FALSE(Part("Contain/InfoNode/PiggyBtnCell/RedPoint")->IsActive()) << "there is too little to take out";
    Press(Video);
    // The second press must not pay again. The video makes 100 into 300, which adds 200 to the
    // 1100 already owned.
    Press(Video);
    Frame::RunFor(0.2f);
    EXPECT_EQ(Purse(), "1000");
    Frame::RunFor(5);
    EXPECT_EQ(Purse(), "1300"); // three times as much in all
    EXPECT_EQ(Piggy().substr(0, 3), "40/");
    EXPECT_EQ(Player().GetGold(), 1300);
}

TEST_F(QelGameSuccessFormTest, ShowsWhatWasWonBesidesGold)
{
    const std::string row = "Contain/InfoNode/OtherRewards/";
    // The second number of the pair is the amount, shown as x15.
    Game().GameSuccessData.OtherRewards = {{20006, 15}};
    Win(5, 100);
    EXPECT_EQ(Shown(row + "Reward0/mTxt_Time"), "x15");
    EXPECT_FALSE(Part(row + "Reward1")->IsActive());
}

TEST_F(QelGameSuccessFormTest, AVideoPaysAlsoWhenTheFormIsGone)
{
    Win(5, 100);
    Frame::RunFor(1);
    // The video ends after 3 seconds, but the form is closed after 2, so the payment has to arrive
    // without it.
    phone->NextVideo().After(3);
    Press(Video);
    Frame::RunFor(2);
    mForm->Close();
    Frame::RunFor(5);
    EXPECT_EQ(Player().GetGold(), 1300);
}

TEST_F(QelGameSuccessFormTest, ShowsWhatTheLevelReached)
{
    struct Case
    {
        int code;
        std::size_t photos; // of the chapter
        const char* slots;
    };
    // The same code can show less in a short chapter: code 5 fills all three slots with 4
    // photographs, but only the first with 2.
    for (const Case& c : {Case{0, 4, ""}, Case{1, 4, "1"}, Case{2, 4, "1"}, Case{3, 4, "23"}, Case{4, 4, "1"},
                          Case{5, 4, "123"}, Case{6, 4, "23"}, Case{5, 2, "1"}}) {
        Win(c.code, 50, GameRestartType::None, c.photos);
        EXPECT_EQ(Photos(), c.slots) << c.code;
        mForm->Close();
        Frame::RunFor(0.1f);
    }
}

TEST_F(QelGameSuccessFormTest, LeavesOnceAfterTheCoinsHaveLanded)
{
    Win(5, 100);
    // Pressed before a single frame has run, this must open nothing during the next second. The
    // press after that second counts, and the video pressed behind it is ignored.
    Press(Home);
    Frame::RunFor(1);
    EXPECT_TRUE(forms.empty());
    Press(Home);
    Press(Video);
    Frame::RunFor(3);
    EXPECT_EQ(Opened(UIFormId::CommonTransitionForm), 1);
    EXPECT_EQ(Opened(UIFormId::CommonAdsForm), 0);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Game().GameStatus(), Status::None);
}

TEST_F(QelGameSuccessFormTest, AfterALossTheLevelMayBePlayedAgain)
{
    // A reason for restarting marks the level as lost before, and then Continue leads to the same
    // level made ready.
    Win(3, 50, GameRestartType::Rivive);
    Frame::RunFor(0.6f);
    Press(Continue);
    Frame::RunFor(2);
    EXPECT_TRUE(Game().IsReady());
}

TEST_F(QelGameSuccessFormTest, TheFirstHalfWinExplainsBetterGoods)
{
    for (const bool isGuided : {true, false}) { // once ever
        Win(1, 50);
        Frame::RunFor(1);
        // The guide may be asked for more than once, so only its presence is compared.
        EXPECT_EQ(Opened(UIFormId::NewGuideForm) > 0, isGuided);
        mForm->Close();
        Frame::RunFor(0.1f);
        OpenDialog("GameFailForm", LevelType::NORMAL);
        forms.clear();
        Frame::RunFor(1);
        EXPECT_EQ(Opened(UIFormId::NewGuideForm), 0);
        // Both buttons lead away, but pressing one after the other may start only one transition.
        Press("CommonDialog/Content/BtnUpgrade");
        Press("CommonDialog/Content/BtnHome");
        Frame::RunFor(1);
        EXPECT_EQ(Opened(UIFormId::CommonTransitionForm), 1);
    }
}

TEST_F(QelGameSuccessFormTest, WhoeverHasChosenIsNotGuidedAnyMore)
{
    Win(1, 50);
    Frame::RunFor(0.6f);
    // The choice is made before the guide is due. The guide must then stay away without being used
    // up, as the second win shows.
    Press(Home);
    Frame::RunFor(3);
    EXPECT_EQ(Opened(UIFormId::NewGuideForm), 0);
    mForm->Close();
    Win(1, 50);
    Frame::RunFor(1);
    EXPECT_GT(Opened(UIFormId::NewGuideForm), 0) << "the next time, then";
}

TEST_F(QelGameSuccessFormTest, NoOfferOpensOverWhatThePlayerHasChosen)
{
    while (Player().GetLevel() < 27)
        Player().LevelUp();
    QelNewGuideService::Instance().SetIsShowGameFailGuided(false);
    for (const bool hasChosen : {true, false}) {
        Win(1, 50);
        // The press at 1.4 seconds comes just before the offer, which has appeared by 1.7 seconds
        // if nothing was chosen.
        Frame::RunFor(1.4f);
        if (hasChosen)
            Press(Home);
        Frame::RunFor(0.3f);
        EXPECT_EQ(Opened(UIFormId::GoldGiftForm), !hasChosen);
        mForm->Close();
    }
}

TEST_F(QelGameSuccessFormTest, ADefeatNamesAnotherPlaceWhereOneIsOpen)
{
    const auto isNamed = [this](LevelType level) {
        OpenDialog("GameFailForm", level);
        const bool isShown = Part("CommonDialog/Content/OtherPlace")->IsActive();
        mForm->Close();
        return isShown;
    };
    EXPECT_FALSE(isNamed(LevelType::NORMAL));
    // Four levels more are enough for another place to be open; the daily challenge still names
    // none.
    for (int level = 1; level < 5; ++level)
        Player().LevelUp();
    EXPECT_TRUE(isNamed(LevelType::NORMAL));
    EXPECT_FALSE(isNamed(LevelType::DAILY_CHALLENGE));
}
