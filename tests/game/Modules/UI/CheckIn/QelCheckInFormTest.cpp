/*
 * Presses the button that doubles the daily reward for a video, and looks at how the open form
 * takes midnight. The phone's hasVideos decides whether there is a video to show; the material of
 * the button's image tells whether it is grey.
 */
#include "game/Modules/UI/CheckIn/View/QelCheckInForm.h"

#include "engine/draw/Image.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

using QelCheckInFormTest = ViewTest;

TEST_F(QelCheckInFormTest, TheVideosButtonIsGreyAsLongAsThereIsNone)
{
    const char* button = "Contain/Btn/Btn_Double";
    const auto isGrey = [&] { return Part(button)->Get<Engine::Image>()->GetMaterial() != nullptr; };
    ASSERT_TRUE(Open("CheckInForm", {}, "CheckIn"));
    EXPECT_FALSE(isGrey());
    phone->hasVideos = false;
    Press(button);
    // A press without a video must leave the reward to be taken later.
    EXPECT_TRUE(isGrey());
    EXPECT_TRUE(QelCheckInService::Instance().HasReward());

    phone->hasVideos = true;
    Kit::Frame::RunFor(1.5f); // no two taps at once
    Press(button);
    EXPECT_FALSE(isGrey());
    Kit::Frame::RunFor(3);
    EXPECT_FALSE(QelCheckInService::Instance().HasReward());
}

// Another row would keep the weekly tasks from him that are there by now.
TEST_F(QelCheckInFormTest, WhoeverLooksAtTheSeventhRewardPastMidnightBeginsNoOtherRow)
{
    Engine::Node::Create("Clock")->Add<QelCommonTimeManager>();
    QelCheckInService& checkIn = QelCheckInService::Instance();
    for (int day = 1; day <= QelCheckInService::Days; ++day) {
        PassHours(24);
        Kit::Frame::RunFor(1.1f);
        checkIn.Receive();
    }
    Kit::Frame::RunFor(1);
    ASSERT_TRUE(Open("CheckInForm", {}, "CheckIn"));
    // Seven rewards are taken, so one more day makes IsNewWeek true, and the form must close by
    // itself rather than show the new row.
    PassHours(24);
    Kit::Frame::RunFor(1.1f);
    ASSERT_TRUE(checkIn.IsNewWeek());
    Kit::Frame::RunFor(1);
    EXPECT_FALSE(IsOpen());
}
