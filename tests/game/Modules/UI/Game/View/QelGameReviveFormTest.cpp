/*
 * Checks the dialog that offers to go on with a lost level for gold, for a video or not at all.
 * Lose brings the level into that state, presses give the answers, and status, purse and remaining
 * time show which one counted. How the next video ends is arranged on phone before the button is
 * pressed.
 */
#include "engine/draw/Image.h"
#include "framework/Util/Control/QelImageList.h"
#include "tests/game/Modules/UI/Game/View/LevelDialogTest.h"

using namespace Lumara;
using Kit::Frame;

namespace {

class QelGameReviveFormTest : public LevelDialogTest
{
protected:
    static constexpr const char *Gold = "CommonDialog/Content/BtnGold", *Video = "CommonDialog/Content/BtnAd",
                                *Refuse = "CommonDialog/mBtn_Close";

    void Lose(GameRestartType reason = GameRestartType::Rivive)
    {
        // The time and the status are set before the dialog opens, with the same reason given to
        // both. Reach has to be called earlier still.
        Game().mSurplusTime = 0;
        Game().ChangeGameStatus(Status::GameLose, reason);
        OpenDialog("GameReviveForm", reason);
    }
    // The first star, or none.
    static void Reach(float power) { Game().SetCurrentPower(power * Game().LevelPower()); }
};

}

TEST_F(QelGameReviveFormTest, OnlyTheFirstAnswerCounts)
{
    Lose();
    // All four answers come within one frame. Only one payment may go through: 1000 - 150 = 850,
    // where two would leave 700.
    for (const char* answer : {Gold, Gold, Video, Refuse})
        Press(answer);
    EXPECT_EQ(Player().GetGold(), 850);
    EXPECT_EQ(Game().mSurplusTime, 60);
    Frame::RunFor(5);
    EXPECT_TRUE(Game().IsPlaying());
    EXPECT_FALSE(IsOpen());
}

TEST_F(QelGameReviveFormTest, WhatWasRefusedStaysLost)
{
    // The share of the level's power decides how a refusal ends: 0 is a defeat, 0.6 is enough for
    // a win.
    const std::pair<float, Status> cases[] = {{0, Status::GameFail}, {0.6f, Status::GameWin}};
    for (const auto& [power, end] : cases) {
        Reach(power);
        Lose();
        phone->NextVideo().After(0.2f);
        Press(Video);
        Press(Refuse); // while the video is on its way
        Press(Gold);
        Frame::RunFor(5);
        EXPECT_EQ(Game().GameStatus(), end) << power;
        // The purse is not reset between the passes, so the second check also needs the defeat
        // before it to have paid nothing.
        EXPECT_EQ(Player().GetGold(), 1000 + Game().GameSuccessData.Gold);
        Game().RestartGame();
        Game().ChangeGameStatus(Status::GamePlaying);

        Lose();
        Press(Video);
        // No frame has run since the press, so play has to go on without waiting for another
        // video.
        EXPECT_TRUE(Game().IsPlaying()) << "he has watched one already";
        Frame::RunFor(2);
    }
}

TEST_F(QelGameReviveFormTest, MembersHaveSomeForNothing)
{
    // One free revival is set. The button shows image 1 while it lasts and image 0 after the first
    // loss has used it up.
    Game().SetCurrentReviveCount(1);
    Lose(GameRestartType::OutSpace);
    const auto* look = Part(Video)->Get<Qel::QelImageList>();
    EXPECT_EQ(look->Index(), 1);
    Press(Video);
    EXPECT_TRUE(Game().IsPlaying());
    Frame::RunFor(2);

    Lose(GameRestartType::OutSpace);
    EXPECT_EQ(Part(Video)->Get<Qel::QelImageList>()->Index(), 0);
    // A refused video leaves the level lost and the dialog usable, so the second press can still
    // revive.
    phone->NextVideo().Refused();
    Press(Video);
    Frame::RunFor(3);
    EXPECT_EQ(Game().GameStatus(), Status::GameLose);
    Press(Video);
    Frame::RunFor(3);
    EXPECT_TRUE(Game().IsPlaying());
}

TEST_F(QelGameReviveFormTest, TooLittleGoldIsNotSpent)
{
    // One coin less than the price of 150; the coin added below closes the gap, and the button
    // must lose its grey without being opened anew.
    SetGold(149);
    Lose();
    Press(Gold);
    EXPECT_EQ(Opened(UIFormId::ShopInsufficientPropForm), 1);
    EXPECT_EQ(Player().GetGold(), 149);
    EXPECT_EQ(Game().GameStatus(), Status::GameLose);
    const auto isGrey = [this] { return Part(Gold)->Get<Engine::Image>()->GetMaterial() != nullptr; };
    EXPECT_TRUE(isGrey());
    Player().AddProp(PropEnumType::Gold, 1); // from the shop, to which the purse leads
    Frame::RunFor(0.1f);
    EXPECT_FALSE(isGrey());
}
