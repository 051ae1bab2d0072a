/*
 * Follows the transition form from its opening to the moment it gives way to the next form. The
 * form has to fill its bar, announce that loading is over, open what it was given and close,
 * whether the photo files exist or not. What it tells is gathered in one string, so order and
 * repetition are checked together. The steps depend on time, and the waits are chosen to fall just
 * before or after each of them.
 */
#include "game/Modules/UI/Common/View/QelCommonTransitionForm.h"

#include "engine/input/Slider.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Home/Data/MainFormData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/Modules/UI/Common/View/PhotoFiles.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using Qel::QelNotification;

namespace {

class QelCommonTransitionFormTest : public ViewTest
{
protected:
    void Open(Engine::Value next, int photoId)
    {
        QelPhotoData* photo = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, photoId);
        QelGameService::Instance().mPhotoData = photo;
        QelGameService::Instance().mGameData.mIsGuide = false;
        // One listener serves both events: a QelEventArgs is noted with its type and data, other
        // arguments as "CloseLoading".
        const auto hear = [this](Engine::Object*, Kit::EventArgs& e) {
            if (const auto* event = dynamic_cast<Qel::QelEventArgs*>(&e))
                heard += event->EventType + " " + event->UserData.ToText();
            else
                heard += "CloseLoading ";
        };
        // Both listeners are in place before the form opens, so nothing it tells while opening is
        // missed.
        QelNotification::AddNotification(Game_EventId, {&mEar, hear});
        QelNotification::AddNotification(UpdateResourceEventArgs::EventId(), {&mEar, hear});
        ASSERT_TRUE(ViewTest::Open("CommonTransitionForm", std::move(next)));
    }
    float Bar() { return Part("LoadSlider")->Get<Engine::Slider>()->Value(); }

    std::string heard;

private:
    Engine::Scope mEar;
};

}

TEST_F(QelCommonTransitionFormTest, LeavesOnceTheLevelIsReadyAndTheBarIsFull)
{
    const auto* photo = QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, 101);
    // The whole chapter gets files, not just photo 101, so that nothing is left to wait for.
    for (const QelPhotoData* other : photo->GetPhotoMainData()->GetPhotoDataList())
        MakePhotoFiles(*other);
    Open(UIFormId::GameForm, 101);
    Kit::Frame::RunFor(0.9f);
    // Sent only this once, while the bar is still filling. It must not close the form now, yet the
    // form has to close by itself later.
    QelNotification::Push(nullptr, Transition_EventId, "TransitionForm_Close"); // too early
    Kit::Frame::RunFor(0.05f);
    EXPECT_NEAR(Bar(), 0.86f, 0.05f) << "a chapter that is here takes a second";
    EXPECT_EQ(heard, "CloseLoading ");

    Kit::Frame::RunFor(0.65f);
    EXPECT_EQ(Bar(), 1);
    EXPECT_EQ(heard, "CloseLoading Game_Start False");
    ASSERT_FALSE(forms.empty());
    EXPECT_EQ(forms.back(), UIFormId::GameForm);
    // The next form is opened while this one still covers it; the closing follows within the next
    // second.
    EXPECT_TRUE(IsOpen());
    Kit::Frame::RunFor(1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(QelCommonTransitionFormTest, GoesOnWithoutVideosThatDontCome)
{
    // The value handed over picks the next form: an id opens that form, a MainFormData leads to
    // MainForm. It is passed by address and has to live as long as the test uses the form.
    MainFormData main;
    Open(&main, 202);
    Kit::Frame::RunFor(5.3f); // 1 or 2 s of filling, and 4.5 s of patience
    // The wait ends between 1 + 4.5 = 5.5 s and 2 + 4.5 = 6.5 s. At 5.3 s the bar must still stand
    // at 0.9, and at 5.3 + 1.4 = 6.7 s it must be full.
    EXPECT_FLOAT_EQ(Bar(), 0.9f);
    EXPECT_TRUE(forms.empty());
    EXPECT_EQ(heard, "CloseLoading ") << "also when the picture can't be loaded";
    Kit::Frame::RunFor(1.4f);
    EXPECT_EQ(Bar(), 1);
    EXPECT_EQ(forms, std::vector{UIFormId::MainForm});
    Kit::Frame::RunFor(2);
    EXPECT_TRUE(IsOpen()) << "until the main frame can be seen";
    QelNotification::Push(nullptr, Transition_EventId, "TransitionForm_Close");
    Kit::Frame::RunFor(1);
    EXPECT_FALSE(IsOpen());
}
