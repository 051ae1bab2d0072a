/*
 * Opens the guide over a real button and taps through the engine's pointer, to see whether the
 * form closes, whether the button beneath hears the tap and whether the teacher is called. Steps
 * go to the form by way of QelNewGuideService: it is handed a function that returns them, and then
 * the form is opened. Because that function can be asked again, the holes follow a button that
 * moves or a canvas that changes. Places are in world units, with zero in the middle of the
 * screen, so the button reaches from -100 to 100 and from -50 to 50.
 */
#include "game/Modules/UI/NewGuide/View/QelNewGuideForm.h"

#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

#include <optional>

using namespace Lumara;
using Engine::Vec2;

namespace {

// A guide over a button in the middle of the screen.
class QelNewGuideFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        button = Show("<QelGraphicRect name='Below' w='200' h='100' with='Button'/>")->GetNode()->Find("Below");
        button->Get<Engine::Button>()->onClick.Add(button, [this] { ++clicksBelow; });
    }

    static NewGuideData Step(GuideIntensity intensity, std::vector<HoleData> holes = {{{0, 0}, {200, 100}}})
    {
        NewGuideData step;
        step.holeDatas = std::move(holes);
        step.txtKey = "NewGuide_Base1";
        step.guideIntensity = intensity;
        return step;
    }
    // The function reads the member each time it is asked, so a test can change the steps while
    // the guide is open.
    void Guide(std::vector<NewGuideData> shown)
    {
        steps = std::move(shown);
        Teach([this] { return steps; });
    }
    // A new scope replaces that of an earlier guide and must be there before its address is handed
    // on below. The service has to know the steps before the form opens, and the form gets 0.4
    // seconds to settle.
    void Teach(const std::function<std::vector<NewGuideData>()>& shown)
    {
        teacher.emplace();
        const auto tell = [this, shown] { return NGStepsData{shown(), {&*teacher, [this] { ++calls; }}}; };
        QelNewGuideService::Instance().ShowNewGuide({&*teacher, tell});
        Open("NewGuideForm", {}, "NewGuide");
        Kit::Frame::RunFor(0.4f);
    }
    // Works out the hole anew at each question, from where the button stands by then; the holes
    // made by Step keep the place they were given.
    void PointAtButton(GuideIntensity intensity)
    {
        Teach([this, intensity] {
            return std::vector{QelNewGuideService::PointAt(button, "NewGuide_Base1", intensity)};
        });
    }
    bool IsLit(Vec2 world) const
    {
        return Part("MaskImage")->Get<QelNewGuideClick>()->IsClickInHole(Engine::Screen::FromWorld(world));
    }
    static void Tap(Vec2 world)
    {
        const Vec2 point = Engine::Screen::FromWorld(world);
        Engine::Pointer::Press(point);
        Kit::Frame::RunFor(0.05f);
        Engine::Pointer::Release(point);
        Kit::Frame::RunFor(0.2f);
    }

    Engine::Node* button = nullptr;
    std::vector<NewGuideData> steps;
    std::optional<Engine::Scope> teacher;
    int clicksBelow = 0, calls = 0;
};

}

TEST_F(QelNewGuideFormTest, ATapMeansWhatTheStepSays)
{
    struct Case
    {
        const char* name;
        GuideIntensity intensity;
        Vec2 tap;
        bool staysOpen;
        int clicks, calls;
    };
    // A weak step ends at any tap, tells the teacher and keeps the tap from the button. A strong
    // one ignores taps outside and lets those in the hole through, but stays open. With And, a tap
    // outside ends the step and tells the teacher, while one in the hole goes to the button and
    // ends the step without telling.
    for (const Case& c : {Case{"weak", GuideIntensity::weak, {0, 0}, false, 0, 1},
                          Case{"strong, outside", GuideIntensity::strong, {0, 300}, true, 0, 0},
                          Case{"strong, in the hole", GuideIntensity::strong, {0, 0}, true, 1, 0},
                          Case{"and, outside", GuideIntensity::And, {0, 300}, false, 0, 1},
                          Case{"and, in the hole", GuideIntensity::And, {0, 0}, false, 1, 0}}) {
        clicksBelow = calls = 0;
        Guide({Step(c.intensity)});
        Tap(c.tap);
        EXPECT_EQ(IsOpen(), c.staysOpen) << c.name;
        EXPECT_EQ(clicksBelow, c.clicks) << c.name;
        EXPECT_EQ(calls, c.calls) << c.name;
        if (IsOpen())
            mForm->Close(true);
        Kit::Frame::RunFor(0.1f);
    }
}

TEST_F(QelNewGuideFormTest, StepsFollowByTapAndByEventButNeverPastTheLast)
{
    Guide({Step(GuideIntensity::weak), Step(GuideIntensity::strong)});
    Tap({0, 300});
    EXPECT_TRUE(IsOpen());
    // The second step is the last, so the three events must neither close the form nor call the
    // teacher; the tap after them still finds that step's hole.
    for (int i = 0; i < 3; ++i)
        Qel::QelNotification::PushNow(nullptr, Guide_EventId, "Guide_RefreshData");
    Tap({0, 0});
    EXPECT_EQ(clicksBelow, 1); // the second step lets it through
    EXPECT_EQ(calls, 0);

    mForm->Close(true);
    Guide({});
    EXPECT_FALSE(IsOpen());
}

TEST_F(QelNewGuideFormTest, ADialogEndsItButNotAWordInPassing)
{
    Guide({Step(GuideIntensity::strong)});
    const Engine::Node* guide = mForm->GetNode();
    for (const auto& [form, stays] :
         {std::pair(UIFormId::MsgTip, true), std::pair(UIFormId::SevenDaysTaskBubbleForm, true),
          std::pair(UIFormId::RateForm, false)}) {
        Show("<Node/>")->Uiformid = int(form);
        Kit::Frame::RunFor(0.3f);
        EXPECT_EQ(guide->IsActiveInTree(), stays) << int(form);
    }
}

TEST_F(QelNewGuideFormTest, FollowsWhatItShowsWhenThePhoneIsUnfolded)
{
    Guide({Step(GuideIntensity::strong)});
    const Vec2 before = Engine::Scene::CanvasSize();
    // Nothing tells the form of this change. It has to ask for the steps again when the canvas
    // gets another size.
    steps.front().holeDatas.front().position.x = 500; // where it stands on a wide screen
    Engine::Scene::SetCanvasSize({1440, 1920});
    Kit::Frame::RunFor(0.1f);
    EXPECT_TRUE(IsLit({500, 0}));
    EXPECT_FALSE(IsLit({0, 0}));
    Engine::Scene::SetCanvasSize(before);
}

// A page that slides in, a list that glides on: neither has to wait, or to tell.
TEST_F(QelNewGuideFormTest, TheLightFollowsWhatItShows)
{
    PointAtButton(GuideIntensity::strong);
    Engine::AnchoredMoveTo(button, {300, 500}, 0.3f);
    for (int frame = 0; frame < 20; ++frame) {
        Kit::Frame::Run(1 / 60.0f);
        const Engine::Rect place = button->WorldRect();
        // Looks one unit inside two opposite corners, so a light that lags behind by a frame shows
        // up. The 20 frames last a third of a second, a little longer than the move of 0.3.
        EXPECT_TRUE(IsLit({place.x + 1, place.y + 1}) && IsLit({place.Right() - 1, place.Top() - 1})) << frame;
        EXPECT_TRUE(place.Has(Part("Finger_Img")->Position())) << frame;
    }
    EXPECT_FALSE(IsLit({0, 0}));
    Tap({300, 500});
    EXPECT_EQ(clicksBelow, 1);
}

TEST_F(QelNewGuideFormTest, NobodyIsHeldByALightThatHeCannotReach)
{
    for (const bool isStrong : {true, false}) {
        PointAtButton(isStrong ? GuideIntensity::strong : GuideIntensity::weak);
        ASSERT_TRUE(IsOpen());
        button->SetAnchoredPosition({0, 3000}); // a list has glided on
        Kit::Frame::RunFor(0.4f);
        // A strong step can be left through its hole alone, so it has to close when the hole is
        // out of reach. A weak one may stay.
        EXPECT_EQ(IsOpen(), !isStrong) << "a tap anywhere leads on";
        button->SetAnchoredPosition({0, 0});
        if (IsOpen())
            mForm->Close(true);
        Kit::Frame::RunFor(0.1f);
    }
}

TEST_F(QelNewGuideFormTest, AButtonThatGivesIsTappedToItsEdge)
{
    PointAtButton(GuideIntensity::strong);
    Tap({99, 49});
    EXPECT_EQ(clicksBelow, 1);
    Engine::Pointer::Press(Engine::Screen::FromWorld({99, 49}));
    Kit::Frame::RunFor(0.05f);
    // The button ends at 100, so a finger lifted at 160 has left it, and the count stays at the
    // one click of the tap before.
    Engine::Pointer::Release(Engine::Screen::FromWorld({160, 49})); // not meant any more
    Kit::Frame::RunFor(0.2f);
    EXPECT_EQ(clicksBelow, 1);
}

TEST_F(QelNewGuideFormTest, NobodyIsHeldOnceWhoeverBeganItIsGone)
{
    Guide({Step(GuideIntensity::strong)});
    teacher.reset();
    Kit::Frame::RunFor(0.3f);
    EXPECT_FALSE(IsOpen());
}

TEST_F(QelNewGuideFormTest, HolesEndWhereTheyAreSeenToEnd)
{
    // The circle takes its radius of 100 from its width: 499 lies just below its top at 500, while
    // the point 80 and 80 off its middle is 113 away and dark. The hole without a width lights
    // nothing but still takes up a place, as the fourth is lit and the fifth no longer is.
    Guide({Step(GuideIntensity::strong, {{{0, 0}, {200, 100}},
                                         {{0, 400}, {200, 20}, HoleShape::Circle},
                                         {{300, 0}, {0, 100}},
                                         {{0, -400}, {100, 100}},
                                         {{-300, -400}, {100, 100}}})});
    EXPECT_TRUE(IsLit({100, 50}));
    EXPECT_FALSE(IsLit({101, 0}));
    EXPECT_TRUE(IsLit({0, 499})); // a circle's height doesn't count
    EXPECT_FALSE(IsLit({80, 480}));
    EXPECT_FALSE(IsLit({300, 0})); // without a width
    EXPECT_TRUE(IsLit({0, -400}));
    EXPECT_FALSE(IsLit({-300, -400})); // the fifth
}

TEST_F(QelNewGuideFormTest, TheBubbleStaysOnTheScreen)
{
    Guide({Step(GuideIntensity::weak)});
    const auto* guide = dynamic_cast<QelNewGuideForm*>(mForm.Get());
    // The bubble stands 225 above the middle of the hole: half its height, 50, and 175 more. Where
    // there is no room, it goes as far below, 800 - 225 = 575. To the sides, its middle keeps 400
    // and the safe margin away from the edge.
    EXPECT_EQ(guide->PositionTip({0, 0}, {200, 100}), (Vec2{0, 225}));
    const float edge = Engine::Screen::Size().x / 2 - 400 - guide->safeMargin;
    EXPECT_EQ(guide->PositionTip({-500, 0}, {200, 100}), (Vec2{-edge, 225}));
    EXPECT_EQ(guide->PositionTip({0, 800}, {200, 100}), (Vec2{0, 575})); // below, as there is no room above
}

TEST_F(QelNewGuideFormTest, TheFingerStandsAnEighthOffTheMiddleOfWhatItPointsAt)
{
    struct Case
    {
        TipDir from;
        Vec2 size, place;
        float turn, width;
    };
    const Vec2 hole{}; // of 800 by 400
    for (const Case& c :
         {Case{TipDir::Top, hole, {110, -30}, 0, 1}, Case{TipDir::Bottom, hole, {110, 70}, 90, 1},
          Case{TipDir::Left, hole, {110, 70}, 45, 1}, Case{TipDir::Right, hole, {-90, 70}, -45, -1},
          Case{TipDir::VBottom, hole, {110, 70}, 160, 1}, Case{TipDir::Top, {80, 160}, {20, 0}, 0, 1}}) {
        // The second hole is the one pointed at; the first would give an eighth of 10. An eighth
        // of 800 by 400 is 100 and 50, and the shift of 10 and 20 is added: Top gives 100 + 10 and
        // -50 + 20, Right gives -100 + 10 and 50 + 20. A size of its own replaces that of the
        // hole, so 80 by 160 gives 10 + 10 and -20 + 20.
        NewGuideData step = Step(GuideIntensity::weak, {{{0, 0}, {10, 10}}, {{0, 0}, {800, 400}}});
        step.tipData = GdTipImgData{TipShape::Finger, c.from, 10, 20};
        step.tipData->size = c.size;
        Guide({step});
        const Engine::Node* finger = Part("Finger_Img");
        EXPECT_EQ(finger->Position(), c.place) << int(c.from);
        EXPECT_EQ(finger->Turn(), c.turn) << int(c.from);
        EXPECT_EQ(finger->Scale().x, c.width) << int(c.from);
        mForm->Close(true);
        Kit::Frame::RunFor(0.1f);
    }
}

// Whoever taps where it points must hit.
TEST_F(QelNewGuideFormTest, TheFingerStaysWellInsideASmallButton)
{
    const Engine::Node* button = Show("<QelGraphicRect name='Small' w='150' h='68' with='Button'/>")->GetNode();
    Guide({QelNewGuideService::PointAt(button->Find("Small"), "Rank_Guide_8", GuideIntensity::strong)});
    // Half of 68 is 34, so the finger keeps at least 4 units from the lower edge.
    EXPECT_GT(Part("Finger_Img")->Position().y, -30);
}

TEST_F(QelNewGuideFormTest, WhatWasExplainedStaysExplained)
{
    EXPECT_TRUE(QelNewGuideService::Instance().GetIsShowMainGuide());
    QelNewGuideService::Instance().SetIsShowMainGuide(false);
    Restart();
    EXPECT_FALSE(QelNewGuideService::Instance().GetIsShowMainGuide());
    EXPECT_TRUE(QelNewGuideService::Instance().GetIsShowGameFailGuided());
}
