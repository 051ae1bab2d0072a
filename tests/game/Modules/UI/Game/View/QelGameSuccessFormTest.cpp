#include "tests/game/Modules/UI/Game/View/LevelDialogTest.h"

using namespace Lumara;
using Kit::Frame;

namespace {

class QelGameSuccessFormTest : public LevelDialogTest
{
protected:
    static constexpr const char *Video = "Contain/InfoNode/BtnAd", *Home = "Contain/InfoNode/BtnGroup/BtnMain",
                                *Continue = "Contain/InfoNode/BtnGroup/BtnContinue";

    void Win(int code, int gold, GameRestartType restart = GameRestartType::None, std::size_t photos = 4)
    {
        QelGameSuccessData& data = Game().GameSuccessData;
        data.GameRestartType = restart;
        data.RewardProgressType = RewardProgressType(code);
        data.PhotoDatas = Photo()->GetPhotoMainData()->GetPhotoDataList();
        data.PhotoDatas.resize(photos);
        data.GameRewards = {{20005, gold}};
        data.GamePiggyGold = 40;
        OpenDialog("GameSuccessForm", &data);
        forms.clear();
    }
    // The slots with a photograph.
    std::string Photos() const
    {
        std::string slots;
        for (const char* slot : {"1", "2", "3"})
            slots += Part(std::string("Contain/InfoNode/RewardImage") + slot)->IsActive() ? slot : "";
        return slots;
    }
    static int Piggy() { return Player().GetProp(PropEnumType::PiggyGold); }
};

}

TEST_F(QelGameSuccessFormTest, ALevelPaysOnceAndAVideoMultipliesIt)
{
    Win(5, 100);
    Frame::RunFor(1);
    EXPECT_EQ(Player().GetGold(), 1100);
    EXPECT_EQ(Piggy(), 40);
    EXPECT_FALSE(Part("Contain/InfoNode/PiggyBtnCell/RedPoint")->IsActive()) << "there is too little to take out";
    Press(Video);
    Press(Video);
    Frame::RunFor(5);
    EXPECT_EQ(Player().GetGold(), 1300); // three times as much in all
    EXPECT_EQ(Piggy(), 40);
}

TEST_F(QelGameSuccessFormTest, NoLevelPaysMoreThanItsMost)
{
    Win(5, 5000);
    Frame::RunFor(0.2f);
    EXPECT_EQ(Player().GetGold(), 1141);
}

TEST_F(QelGameSuccessFormTest, WhatIsEarnedIsPaidAlsoWhenTheFormIsGone)
{
    Win(5, 100);
    mDialog->Close();
    Frame::RunFor(0.05f);
    EXPECT_EQ(Player().GetGold(), 1100);

    Win(5, 100);
    Frame::RunFor(1);
    phone->NextVideo().After(3);
    Press(Video);
    Frame::RunFor(2);
    mDialog->Close();
    Frame::RunFor(5);
    EXPECT_EQ(Player().GetGold(), 1400);
}

TEST_F(QelGameSuccessFormTest, ShowsWhatTheLevelReached)
{
    struct Case
    {
        int code;
        std::size_t photos; // of the chapter
        const char* slots;
    };
    for (const Case& c : {Case{0, 4, ""}, Case{1, 4, "1"}, Case{2, 4, "1"}, Case{3, 4, "23"}, Case{4, 4, "1"},
                          Case{5, 4, "123"}, Case{6, 4, "23"}, Case{5, 2, "1"}}) {
        Win(c.code, 50, GameRestartType::None, c.photos);
        EXPECT_EQ(Photos(), c.slots) << c.code;
        mDialog->Close();
        Frame::RunFor(0.1f);
    }
}

TEST_F(QelGameSuccessFormTest, LeavesOnceAfterTheCoinsHaveLanded)
{
    Win(5, 100);
    Frame::RunFor(1);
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
    Win(3, 50, GameRestartType::Rivive);
    Press(Continue);
    Frame::RunFor(2);
    EXPECT_TRUE(Game().IsReady());
}

TEST_F(QelGameSuccessFormTest, TheFirstHalfWinExplainsBetterGoods)
{
    for (const int guides : {1, 0}) { // once ever
        Win(1, 50);
        Frame::RunFor(1);
        EXPECT_EQ(Opened(UIFormId::NewGuideForm), guides);
        mDialog->Close();
        Frame::RunFor(0.1f);
        OpenDialog("GameFailForm", LevelType::NORMAL);
        forms.clear();
        Frame::RunFor(1);
        EXPECT_EQ(Opened(UIFormId::NewGuideForm), 0);
        Press("CommonDialog/Content/BtnUpgrade");
        Press("CommonDialog/Content/BtnHome");
        Frame::RunFor(1);
        EXPECT_EQ(Opened(UIFormId::CommonTransitionForm), 1);
    }
}
