/*
 * Checks how a finger's presses, moves and releases become events, and which node gets them.
 * Listener hooks callbacks to a node that append "Node.Kind " to a log, and Heard hands that log
 * over and empties it, so an expectation covers just what came since the last one. TouchTest's
 * helpers run a frame after each input while Pointer keeps its state between calls, so the order
 * of steps and the frames waited are part of the test.
 */
#include "engine/input/Pointer.h"
#include "engine/input/Button.h"
#include "engine/input/PointerTrigger.h"
#include "tests/engine/input/Touch.h"

#include <gtest/gtest.h>

namespace Engine {

namespace {

// Writes down what its node hears.
class Listener
{
public:
    // The object may go as soon as it is built: what stays are the callbacks in the node's
    // trigger, which hold a reference to the log.
    Listener(Node* node, std::initializer_list<PointerKind> kinds, std::string& log)
    {
        auto* trigger = node->GetOrAdd<PointerTrigger>();
        for (const PointerKind kind : kinds) {
            trigger->Add(kind, PointerTrigger::Entry::Unowned([&log, node](const PointerEvent& event) {
                             log += node->Name() + "." + std::string(NameOf(event.kind)) + " ";
                         }));
        }
    }
};

using enum PointerKind;

class PointerTest : public TouchTest
{
protected:
    std::string Heard() { return std::exchange(mLog, {}); }
    void Listen(Node* node, std::initializer_list<PointerKind> kinds) { Listener(node, kinds, mLog); }

    std::string mLog;
};

TEST_F(PointerTest, ReleaseComesAsUpClickEndOfDrag)
{
    Node* page = Area("Page", {0, 0, 400, 400});
    Listen(page, {Down, Up, Click, BeginDrag, Drag, EndDrag});

    Tap({0, 0});
    EXPECT_EQ(Heard(), "Page.Down Page.Up Page.Click ");

    // Ten units are too little for a drag and sixty are enough; one move then brings both
    // BeginDrag and Drag. The dragged node is also the pressed one, so it still gets its Click.
    Press({0, 0});
    Move({10, 0});
    EXPECT_EQ(Heard(), "Page.Down ") << "an unsteady hand drags nothing";
    Move({60, 0});
    Release({60, 0});
    EXPECT_EQ(Heard(), "Page.BeginDrag Page.Drag Page.Up Page.Click Page.EndDrag ");
}

TEST_F(PointerTest, SwipeBegunOnButtonReachesThePageAndClicksNothing)
{
    Node* page = Area("Page", {0, 0, 400, 400});
    Listen(page, {Down, Up, BeginDrag, Drag, EndDrag});
    Node* button = Area("Button", {0, 0, 200, 200}, page);
    Listen(button, {Down, Up, Click});

    // The button takes no drags, so its parent gets this one, and the button hears Up before the
    // drag begins. Coming back to the start doesn't win the Click back.
    Press({0, 0});
    Move({50, 0});
    Move({0, 0});
    Release({0, 0});
    EXPECT_EQ(Heard(), "Button.Down Button.Up Page.BeginDrag Page.Drag Page.Drag Page.EndDrag ");
}

TEST_F(PointerTest, PressedNodeKeepsTheGesture)
{
    Node* shelf = Area("Shelf", {0, 0, 400, 400});
    Node* hand = Area("Hand", {300, 300, 10, 10});
    Node* good = Area("Good", {0, 0, 100, 100}, shelf);
    Listen(good, {Down, Up, BeginDrag, Drag, EndDrag});

    Press({0, 0});
    // Moved elsewhere, closed to rays and left far behind by the finger, the node still gets the
    // rest: events go by the press, not by a new search under the finger.
    good->SetParent(hand, Node::Keep::World);
    good->GetOrAdd<CanvasGroup>()->SetBlocksRays(false);
    Move({0, 500});
    Release({0, 500});
    EXPECT_EQ(Heard(), "Good.Down Good.BeginDrag Good.Drag Good.Up Good.EndDrag ");
}

TEST_F(PointerTest, HiddenNodeAndLostFocusEndTheGestureWithoutClick)
{
    Node* good = Area("Good", {0, 0, 100, 100});
    Listen(good, {Down, Up, Click, BeginDrag, EndDrag});
    const auto begin = [&] {
        Press({0, 0});
        Move({30, 0});
        Heard();
    };

    begin();
    good->SetActive(false);
    Update();
    EXPECT_EQ(Heard(), "Good.Up Good.EndDrag ");
    good->SetActive(true);
    Release({30, 0});
    EXPECT_EQ(Heard(), "");

    begin();
    Pointer::LoseFocus();
    Update();
    EXPECT_EQ(Heard(), "Good.Up Good.EndDrag ");
    EXPECT_FALSE(Pointer::IsPressed());
}

TEST_F(PointerTest, ATapIsForWhatCouldBeSeen)
{
    Listen(Area("Below", {0, 0, 400, 400}), {Click});
    // It has no parent, so it brings a canvas of its own to lie above the fixture's. The fixture's
    // clean-up doesn't reach it, hence the Destroy at the end.
    Node* dialog = Node::Create("Dialog");
    dialog->SetActive(false);
    dialog->Add<Canvas>()->SetSortingOrder(1);
    dialog->Add<Raycaster>();
    auto* look = dialog->Add<CanvasGroup>();
    Listen(Area("Offer", {0, 0, 100, 100}, dialog), {Click});

    look->SetAlpha(0); // it fades in
    dialog->SetActive(true);
    // Half a second in one step, then sixteen frames of taps: time alone doesn't make an unseen
    // dialog count as seen.
    Clock::Step(0.5f); // a phone that stumbles over it
    for (int taps = 0; taps < 8; ++taps)
        Tap({0, 0});
    EXPECT_EQ(Heard(), "") << "neither for what comes, nor for what it covers";
    look->SetAlpha(1);
    Frames(5);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "Offer.Click ");

    look->SetAlpha(0.6f);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "Offer.Click ");
    // The limit of being seen lies between 0.6 and 0.4. Just after fading, a tap reaches nobody;
    // twenty frames later it reaches what lies below.
    look->SetAlpha(0.4f);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "");
    Frames(20);
    look->SetAlpha(0);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "Below.Click ") << "it left when it was pale, though it is still there";
    dialog->Destroy();
}

TEST_F(PointerTest, TheSecondOfTwoQuickTapsIsForTheSame)
{
    Node* below = Area("Below", {0, 0, 400, 400});
    Node* cross = Area("Cross", {0, 0, 50, 50});
    Node* next = Area("Next", {55, 0, 50, 50});
    for (Node* node : {below, cross, next})
        Listen(node, {Click});

    for (const Vec2 place : {Vec2{0, 0}, Vec2{0, 0}, Vec2{55, 0}, Vec2{0, 0}})
        Tap(place);
    EXPECT_EQ(Heard(), "Cross.Click Cross.Click Next.Click Cross.Click ") << "all is still there";

    // Half a second makes the earlier taps old. The next one is refused because Cross was there a
    // moment ago; the one at 150 passes because Cross never covered that place.
    Frames(30);
    cross->SetActive(false);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "") << "what lay below it wasn't meant";
    Tap({150, 0});
    EXPECT_EQ(Heard(), "Below.Click ") << "somewhere else";
    cross->SetActive(true);
    Tap({0, 0});
    Node* page = Area("Page", {0, 0, 400, 400});
    Listen(page, {Click});
    Tap({0, 0});
    EXPECT_EQ(Heard(), "Cross.Click ") << "nor what has come over it";
    Frames(20);
    Tap({0, 0});
    EXPECT_EQ(Heard(), "Page.Click ");
}

// Buttons are smaller while they give and spring back.
TEST_F(PointerTest, TheEdgeOfAButtonIsAsGoodAsItsMiddle)
{
    Listen(Area("Below", {0, 0, 400, 400}), {Click});
    Node* button = Area("Button", {0, 0, 200, 200});
    Listen(button, {Click});
    button->Add<Button>();
    const auto tap = [this] {
        // The button ends at 100. At a scale of 0.95 it would end at 95 and leave the finger at 98
        // beside it.
        Press({98, 0});
        Frames(5);
        Release({98, 0});
    };
    tap();
    tap();
    EXPECT_EQ(Heard(), "Button.Click Button.Click ");
    Frames(30);
    button->SetActive(false);
    Tap({98, 0});
    EXPECT_EQ(Heard(), "") << "what lay below it wasn't meant";
}

TEST_F(PointerTest, SecondFingerIsIgnored)
{
    Listen(Area("Left", {-200, 0, 100, 100}), {Down, Up, Click});
    Listen(Area("Right", {200, 0, 100, 100}), {Down, Up, Click});

    // Four inputs reach Pointer before a single frame runs. Finger 1 holds the gesture, so neither
    // press nor release of finger 2 touches it.
    Pointer::Press(Screen::FromWorld({-200, 0}), 1);
    Pointer::Press(Screen::FromWorld({200, 0}), 2);
    Pointer::Release(Screen::FromWorld({200, 0}), 2);
    Pointer::Release(Screen::FromWorld({-200, 0}), 1);
    Update();
    EXPECT_EQ(Heard(), "Left.Down Left.Up Left.Click ");
}

TEST_F(PointerTest, WhatCanBeHit)
{
    const auto hits = [](Vec2 point) {
        std::string names;
        for (const Pointer::Hit& hit : Pointer::HitsAt(Screen::FromWorld(point)))
            names += hit.node->Name() + " ";
        return names;
    };
    Node* below = Area("Below", {0, 0, 400, 400});
    Node* above = Area("Above", {0, 0, 400, 400});
    EXPECT_EQ(hits({0, 0}), "Above Below ") << "later siblings lie on top";
    below->Add<Canvas>()->SetSortingOrder(5);
    EXPECT_EQ(hits({0, 0}), "Above ") << "a canvas without raycaster takes no touches";
    below->Add<Raycaster>();
    Scene::MarkOrderChanged();
    EXPECT_EQ(hits({0, 0}), "Below Above ") << "and a higher order comes first with one";

    above->Get<RawImage>()->SetAlpha(0);
    EXPECT_EQ(hits({0, 0}), "Below Above ") << "alpha plays no part";
    below->SetScale(0);
    EXPECT_EQ(hits({0, 0}), "Above ") << "what is shrunk to nothing is nowhere";
    below->SetActive(false);

    Node* inner = Area("Inner", {150, 0, 100, 100}, above);
    // Above now ends at 150 while its child Inner reaches from 100 to 200: 180 hits the overhang
    // and 140 hits both.
    above->SetSize({300, 300});
    EXPECT_EQ(hits({180, 0}), "Inner ");
    above->Add<RectMask>();
    EXPECT_EQ(hits({180, 0}), "") << "what a mask cuts off is out of reach";
    EXPECT_EQ(hits({140, 0}), "Inner Above ");
    inner->Get<RawImage>()->SetIsRayTarget(false);
    EXPECT_EQ(hits({140, 0}), "Above ");
}

// A mask over everything that hands presses on to what lies beneath it, once.
class HandsOn : public Component, public PressHandler
{
public:
    // Goes through the hits from front to back, skips its own node and runs the event on the next
    // one, whether or not that one listens. With nothing else there it does nothing.
    void OnPointerClick(const PointerEvent& event) override
    {
        for (const Pointer::Hit& hit : Pointer::HitsAt(event.position)) {
            if (hit.node != GetNode()) {
                Pointer::Run(event, hit.node);
                return;
            }
        }
    }
};
const RegisteredComponent<HandsOn> sHandsOn("TestHandsOn");

TEST_F(PointerTest, MaskHandsTheClickToExactlyTheNodeBeneath)
{
    Node* form = Area("Form", {0, 0, 400, 400});
    Listen(form, {Click});
    Listen(Area("Button", {0, 0, 100, 100}, form), {Click});
    Node* caption = Area("Caption", {100, 100, 100, 100}, form);
    Node* mask = Area("Mask", {0, 0, 800, 800});
    // Added before HandsOn, the button hears of the click first and destroys HandsOn in the middle
    // of it. This click is still handed on, the next one isn't.
    mask->Add<Button>()->onClick.Add(mask, [mask] {
        if (auto* handsOn = mask->Get<HandsOn>())
            handsOn->Destroy();
    });
    mask->Add<HandsOn>();

    Tap({0, 0});
    EXPECT_EQ(Heard(), "Button.Click ") << "though the first listener removed the one that hands on";
    Tap({0, 0});
    EXPECT_EQ(Heard(), "");

    // Caption has no listener but its parent Form has one. Run asks the given node alone, so it
    // returns false.
    PointerEvent event;
    event.kind = Click;
    EXPECT_FALSE(Pointer::Run(event, caption)) << "the nodes above it are left out";
    EXPECT_EQ(Heard(), "");
}

TEST_F(PointerTest, ButtonGivesAndIsWholeForItsListeners)
{
    Node* node = Area("Button", {0, 0, 200, 200});
    auto* button = node->Add<Button>();
    int clicks = 0;
    button->onClick.Add(node, [&] {
        ++clicks;
        EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
    });

    Press({99, 0});
    Frames(10);
    EXPECT_LT(node->Scale().x, 0.95f);
    Release({99, 0});
    EXPECT_EQ(clicks, 1) << "it must not shrink away from a finger on its edge";
    Frames(30);
    EXPECT_EQ(node->Scale(), (Vec2{1, 1}));

    Press({0, 0});
    Frames(10);
    // Hiding sets the scale back at once, before a frame runs. The press ends while the node is
    // hidden, so the later release adds no click.
    node->SetActive(false);
    EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
    Update();
    node->SetActive(true);
    Release({0, 0});

    node->Parent()->GetOrAdd<CanvasGroup>()->SetIsInteractable(false);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
}

}

}
