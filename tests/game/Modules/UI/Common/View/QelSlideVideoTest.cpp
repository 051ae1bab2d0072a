/*
 * Drives the endless photo carousel with made-up pointer events and checks which photos lie on its
 * three pages, what it announces and what it plays. InitData ties the carousel to the fixture's
 * own list, and Swipe() then moves it. Heard() lets the slide end and returns the indices told
 * since the last call, so Pages() and Strip() are mostly read after it. Other tests change the
 * list, the canvas size or the files while the carousel is in use.
 */
#include "game/Modules/UI/Common/View/QelSlideVideo.h"

#include "engine/draw/Image.h"
#include "engine/input/PointerTrigger.h"
#include "engine/scene/Scene.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/View/QelSlideVideoMask.h"
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/Modules/UI/Common/View/PhotoFiles.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using Engine::PointerKind;

namespace {

// Five photographs on pages that are 1000 units high.
class QelSlideVideoTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        for (const int id : {101, 102, 103, 104, 201})
            mPhotos.push_back(QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, id));
        mForm = Show("<Use part='SlideVideo' anchor='Center' w='1080' h='1000'/>");
        mCarousel = mForm->GetNode()->Find("SlideVideo")->Get<QelSlideVideo>();
        Qel::QelNotification::AddNotification(Photo_EventId, {&mEar, [this](Engine::Object*, Kit::EventArgs& e) {
                                                                  const auto& event =
                                                                      static_cast<Qel::QelEventArgs&>(e);
                                                                  mHeard += event.UserData.ToText() + " ";
                                                              }});
        // Counts taps alone; other states of the trigger add 0.
        mCarousel->mCallback = {&mEar, [this](TriggerStatus status) { mTaps += status == TriggerStatus::ClickUp; }};
    }

    // Plays one whole gesture in the order down, drag, up, end of drag. A way of 0 leaves out both
    // drag events and so makes a tap. A positive way moves the finger up, towards the next photo.
    // No frame runs in here, so several swipes can follow each other within one slide.
    void Swipe(float way)
    {
        auto* trigger = mCarousel->GetNode()->Get<Engine::PointerTrigger>();
        Engine::PointerEvent event;
        event.position = event.pressPosition = {500, 500};
        const auto send = [&](PointerKind kind, auto method) {
            event.kind = kind;
            (trigger->*method)(event);
        };
        send(PointerKind::Down, &Engine::PointerTrigger::OnPointerDown);
        event.position.y += way;
        if (way != 0)
            send(PointerKind::Drag, &Engine::PointerTrigger::OnDrag);
        // Taken while the finger is still down, before the release starts the slide.
        mHeld = Strip();
        send(PointerKind::Up, &Engine::PointerTrigger::OnPointerUp);
        if (way != 0)
            send(PointerKind::EndDrag, &Engine::PointerTrigger::OnEndDrag);
    }
    float Strip() { return mCarousel->GetNode()->Find("Layout")->AnchoredPosition().y; }
    // The ids on the pages as they lie on the screen, from top to bottom.
    std::vector<int> Pages()
    {
        // Sorted by falling height, so the topmost page comes first. Two pages at the same height
        // would share one entry and make the list too short.
        std::map<float, int, std::greater<>> ids;
        for (const auto* page : mCarousel->GetNode()->GetAllInChildren<QelSlideVideoMask>())
            ids[page->GetNode()->Parent()->Position().y] = page->PhotoData()->PhotoInfoId();
        std::vector<int> list;
        for (const auto& [y, id] : ids)
            list.push_back(id);
        return list;
    }
    std::string Heard()
    {
        // Long enough for a slide to end. The notes are emptied with each call, so the next one
        // returns only what is new.
        Kit::Frame::RunFor(0.7f);
        return std::exchange(mHeard, {});
    }

    std::vector<QelPhotoData*> mPhotos;
    UGuiForm* mForm = nullptr;
    QelSlideVideo* mCarousel = nullptr;
    float mHeld = 0;
    int mTaps = 0;

private:
    Engine::Scope mEar;
    std::string mHeard;
};

}

TEST_F(QelSlideVideoTest, GoesRoundInBothDirections)
{
    // Index 4 is the last photo, 201, so the page after it has to be the first one, 101.
    mCarousel->InitData(mPhotos, mForm, 4, 0.1f);
    Swipe(400);
    EXPECT_EQ(Heard(), "") << "the pages have no places yet";
    EXPECT_EQ(Pages(), (std::vector{104, 201, 101}));

    // 199 units spring back and 200 turn the page, on pages that are 1000 high.
    Swipe(199);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(Strip(), 0);
    Swipe(0);
    // The two drags before didn't count as taps.
    EXPECT_EQ(mTaps, 1);
    Swipe(200);
    EXPECT_EQ(Heard(), "0 ");
    EXPECT_EQ(Pages(), (std::vector{201, 101, 102}));
    // The index goes from 4 to 0, but the strip moves on to 1000 and isn't set back. The pages are
    // placed around it instead.
    EXPECT_EQ(Strip(), 1000);

    // From 1000 this would lead to -700, but the strip is held at 0, one page away.
    Swipe(-1700);
    EXPECT_EQ(mHeld, 0) << "one page at a time";
    // The swipe before slides to 0, these two on to -1000 and -2000. Each begins before the last
    // slide has ended, so the strip must not lag more than one page behind its new goal.
    for (const float rest : {-1000.f, -2000.f}) { // while the strip still slides
        Swipe(-300);
        EXPECT_LE(std::abs(Strip() - rest), 1000) << "there are no pages farther away";
    }
    EXPECT_EQ(Heard(), "4 3 2 ");
    EXPECT_EQ(Pages(), (std::vector{102, 103, 104}));

    QelPhotoService::Instance().HomeSelectPhotoIndex = 1;
    // The event makes the carousel go to the index in the service, here 1, which is photo 102.
    Qel::QelNotification::Push(nullptr, Home_EventId, "Home_Refresh_SelectPhoto");
    EXPECT_EQ(Heard(), "1 ");
    EXPECT_EQ(Pages(), (std::vector{101, 102, 103}));
}

TEST_F(QelSlideVideoTest, FollowsItsListWhenASeriesIsBought)
{
    mCarousel->InitData(mPhotos, mForm, 3, 0.1f);
    EXPECT_EQ(Heard(), "");
    // No call tells the carousel of this; it watches the vector that InitData was given, which
    // therefore has to outlive its use. Photo 104 moves from index 3 to 4, so the new index is
    // announced though the same photo stays in view.
    mPhotos.insert(mPhotos.begin() + 3, QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, 202));
    EXPECT_EQ(Heard(), "4 ");
    EXPECT_EQ(Pages(), (std::vector{202, 104, 201})) << "what is in view stays";

    // All was done; now there is something to play again.
    mForm->Uiformid = int(UIFormId::HomeForm);
    QelPhotoService::Instance().HomeSelectPhotoIndex = 1;
    // Photo 104 is gone from the list, so its place can't be kept and the carousel goes to index 1
    // of the service. With two photos, the pages above and below 102 both show 101.
    mPhotos = {mPhotos[0], mPhotos[1]};
    EXPECT_EQ(Heard(), "1 ");
    EXPECT_EQ(Pages(), (std::vector{101, 102, 101}));
}

TEST_F(QelSlideVideoTest, ThePageInViewFitsTheScreenWhateverBecomesOfIt)
{
    // The canvas size is shared by the whole program and has to be put back at the end.
    const Engine::Vec2 before = Engine::Scene::CanvasSize();
    mForm = Show("<Use part='SlideVideo'/>");
    mCarousel = mForm->GetNode()->Find("SlideVideo")->Get<QelSlideVideo>();
    mCarousel->InitData(mPhotos, mForm, 0, 0.1f);
    Heard();
    // Leaves the strip one page away from 0. Only then does a new page height also call for a new
    // place of the strip.
    Swipe(900);
    Heard();
    for (const float height : {2400.f, 1920.f, 2100.f}) { // two programs share the phone, or it is unfolded
        Engine::Scene::SetCanvasSize({1080, height});
        Kit::Frame::RunFor(0.1f);
        // The second child of Layout is the page in view, after a swipe as well.
        const Engine::Node* picture = mCarousel->GetNode()->Find("Layout")->ChildAt(1)->Find("Mask/mImg_Girl");
        EXPECT_NEAR(picture->WorldRect().Center().y, 0, 1) << height;
        EXPECT_NEAR(picture->WorldRect().height, height, 1);
        // Even at 1920 this asks for 1344, more than the 1080 of the canvas.
        EXPECT_GE(picture->WorldRect().width, height * 0.7f) << "it covers the screen's width, too";
    }
    Swipe(900);
    EXPECT_EQ(Heard(), "2 ");
    // A swipe after the changes must slide by the new height, or the page would stop off the
    // middle.
    EXPECT_NEAR(mCarousel->GetNode()->Find("Layout")->ChildAt(1)->WorldRect().Center().y, 0, 1);
    Engine::Scene::SetCanvasSize(before);
}

TEST_F(QelSlideVideoTest, OnlyThePageInViewPlaysAndNeverShowsBlack)
{
    for (const QelPhotoData* photo : mPhotos)
        MakePhotoFiles(*photo);
    mCarousel->InitData(mPhotos, mForm, 0, 0.1f);
    const auto videos = mCarousel->GetNode()->GetAllInChildren<QelVideoPlayerControl>();
    // Of the three players the second belongs to the page in view.
    const auto* picture = videos[1]->GetNode()->Get<Engine::RawImage>();
    bool isEverBlack = false;
    for (int i = 0; i < 60; ++i) {
        Kit::Frame::RunFor(1 / 60.f);
        // Looked at in every frame, because a visible picture without a texture might last for
        // just one of them.
        isEverBlack |= picture->GetColor().a > 0 && !picture->GetTexture();
    }
    EXPECT_FALSE(isEverBlack);
    EXPECT_EQ(picture->GetColor().a, 1);
    EXPECT_EQ(videos[1]->State(), VideoState::Playing);
    EXPECT_EQ(videos[0]->State(), VideoState::Stop);

    // Hidden before its file was there, it doesn't begin behind the player's back.
    Swipe(300);
    // No frame runs after the swipe, so the video is still being fetched when the carousel is
    // hidden. Its arrival must not start a player.
    mCarousel->GetNode()->SetActive(false);
    Kit::Frame::RunFor(0.5f);
    for (const QelVideoPlayerControl* video : videos)
        EXPECT_FALSE(video->IsPlaying());
}

// But the frame that waits for it.
TEST_F(QelSlideVideoTest, ADamagedPhotographLeavesNoWhitePage)
{
    MakePhotoFiles(*mPhotos[0]);
    const std::string path = "Assets/GameMain/CResources/Modules/" + mPhotos[0]->GetImageUrl();
    // The file has to exist first, as Find looks it up. It can then be found but not decoded,
    // which is a different case from a missing file.
    Engine::Files::Write(*Engine::AssetRoots::Find(path), "no picture");
    mCarousel->InitData(mPhotos, mForm, 0, 0.1f);
    Kit::Frame::RunFor(1);
    const Engine::Node* picture = mCarousel->GetNode()->Find("Layout")->ChildAt(1)->Find("Mask/mImg_Girl");
    // An image without a picture would be drawn as a plain white area, so it has to stay
    // transparent.
    EXPECT_EQ(picture->Get<Engine::Image>()->GetColor().a, 0);
}
