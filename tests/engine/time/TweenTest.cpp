/*
 * Moves, scales, fades and shakes a node through tweens and sequences and checks values and
 * callbacks at chosen moments. The fixture owns the node, a scope that all noted actions hang on,
 * and notes, where each callback leaves a word. Frames are run by hand, so a test can stop in the
 * middle of a movement and see which words have come and in what order. Several tests set tweens
 * beside timers and routines, to show how they share the clock and how each of them ends.
 */
#include "engine/motion/NodeTweens.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "engine/time/Timer.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Engine;
using Kit::Frame;

namespace {

class TweenTest : public testing::Test
{
public:
    TweenTest() : node(Node::Create("Star")) { Frame::RunFor(1 / 60.0f); }
    ~TweenTest() override
    {
        // The time scale holds for the whole program, so a test that stopped time must not leave
        // it so.
        Clock::SetTimeScale(1);
        // Ends before the frame below runs. Actions still waiting may refer to locals of a test
        // that is already over, and they must not be called any more.
        scope.End();
        // A test may have destroyed the node itself, and then the reference is empty.
        if (node)
            node->Destroy();
        Frame::RunFor(1 / 60.0f);
    }

    // Writes a word into the protocol.
    Action Note(std::string word)
    {
        return {&scope, [this, word] { notes += word + " "; }};
    }
    std::string Notes() { return std::exchange(notes, {}); }

    Scope scope;
    Ref<Node> node;
    std::string notes;
};

}

TEST_F(TweenTest, StartsFromTheValueFoundAfterTheDelay)
{
    MoveTo(node, {100, 0}, 0.5f).SetEase(Ease::Linear).SetDelay(0.5f).OnStart(Note("start")).OnComplete(Note("end"));
    Frame::RunFor(0.4f);
    node->SetPosition({50, 20});
    EXPECT_EQ(Notes(), "");
    Frame::RunFor(0.35f);
    // The tween began at 0.5 s from (50, 20), where the node was by then. At 0.75 s it is halfway
    // to (100, 0), at (75, 10).
    EXPECT_NEAR(node->Position().x, 75, 0.1f);
    EXPECT_NEAR(node->Position().y, 10, 0.1f);
    EXPECT_EQ(Notes(), "start ");
    Frame::RunFor(0.25f);
    EXPECT_EQ(node->Position(), (Vec2{100, 0}));
    EXPECT_EQ(Notes(), "end ");
}

TEST_F(TweenTest, AKillStopsWhereItStandsWithoutCompletion)
{
    auto* group = node->Add<CanvasGroup>();
    Tween move = MoveTo(node, {100, 0}, 1).SetEase(Ease::Linear).OnComplete(Note("moved")).OnKill(Note("killed"));
    FadeTo(group, 0, 1).OnComplete(Note("faded"));
    Frame::RunFor(0.5f);
    Tween::KillAll(node);
    EXPECT_FALSE(move.IsRunning());
    // Killing it a second time has no effect, so the word appears once in the notes.
    move.Kill();
    Frame::RunFor(0.5f);
    EXPECT_NEAR(node->Position().x, 50, 0.1f);
    EXPECT_EQ(Notes(), "killed faded ") << "the group is a target of its own";

    // Destroying the target counts as a kill too: OnKill is called and OnComplete is not.
    MoveTo(node, {0, 0}, 1).OnComplete(Note("moved")).OnKill(Note("killed"));
    node->Destroy();
    Frame::RunFor(2);
    EXPECT_EQ(Notes(), "killed ");
}

TEST_F(TweenTest, SequencesRunInOrderThereAndBack)
{
    Sequence sequence(node);
    // The turn starts together with the move at 0, the call comes at 0.2 + 0.1 = 0.3 s, and the
    // scaling runs from 0.3 to 0.5 s. It outlasts the second move, so one way takes 0.5 s and both
    // take 1 s.
    sequence.InsertCallback(0, Note("go"))
        .Append(LocalMoveTo(node, {100, 0}, 0.2f).SetEase(Ease::Linear).OnComplete(Note("moved")))
        .Join(TurnBy(node, 90, 0.1f).OnComplete(Note("turned")))
        .AppendInterval(0.1f)
        .AppendCallback(Note("call"))
        .Append(LocalMoveTo(node, {100, 50}, 0.1f).SetEase(Ease::Linear))
        .Insert(0.3f, ScaleTo(node, 2, 0.2f).SetEase(Ease::Linear));
    sequence.SetLoops(2, LoopMode::BackAndForth).OnComplete(Note("end"));

    Frame::RunFor(1 / 60.0f);
    EXPECT_EQ(Notes(), "go ");
    Frame::RunFor(0.35f);
    EXPECT_EQ(Notes(), "turned moved call ");
    EXPECT_EQ(node->Turn(), 90);
    Frame::RunFor(0.15f); // at 0.5 s: the end of the way out
    EXPECT_NEAR(node->LocalPosition().y, 50, 0.1f);
    Frame::RunFor(28 / 60.0f);
    // Callbacks inside the sequence are for the way out and aren't called again on the way back.
    EXPECT_EQ(Notes(), "");
    EXPECT_TRUE(sequence.IsRunning());
    // The 60th frame since the start, which completes the full second.
    Frame::RunFor(1 / 60.0f);
    EXPECT_EQ(Notes(), "end ");
    EXPECT_EQ(node->LocalPosition(), Vec2());
    EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
    EXPECT_EQ(node->Turn(), 0);
}

TEST_F(TweenTest, ARestartedSequenceBeginsWithTheFirstPicture)
{
    node->SetScale(0.5f);
    Sequence sequence(node);
    // The first step takes no time and sets the scale to 1, so each round begins there and not at
    // the 0.5 the node had. A round lasts 0.2 s, or 12 frames.
    sequence.Append(ScaleTo(node, 1, 0)).Append(ScaleTo(node, 1.2f, 0.1f)).Append(ScaleTo(node, 1, 0.1f));
    sequence.AppendCallback(Note("pop")).SetLoops(3);
    Frame::RunFor(6 / 60.0f);
    EXPECT_NEAR(node->Scale().x, 1.2f, 0.001f);
    // One round further, so the same peak in the second round.
    Frame::RunFor(12 / 60.0f);
    EXPECT_NEAR(node->Scale().x, 1.2f, 0.001f);
    Frame::RunFor(30 / 60.0f);
    EXPECT_EQ(Notes(), "pop pop pop ");
    EXPECT_EQ(node->Scale().x, 1);
    EXPECT_FALSE(sequence.IsRunning());
}

TEST_F(TweenTest, AFinishedPartLeavesItsTargetToOthers)
{
    auto* group = node->Add<CanvasGroup>();
    Sequence(node).Append(FadeTo(group, 0, 0.1f)).AppendInterval(1);
    Frame::RunFor(0.2f);
    // The fade ended at 0.1 s but its sequence runs until 1.1 s. It must not go on writing its
    // last value, or the 0.7 would be lost.
    group->SetAlpha(0.7f);
    Frame::RunFor(0.2f);
    EXPECT_EQ(group->Alpha(), 0.7f);
}

TEST_F(TweenTest, OnlyRealTimeRunsAtTimeScaleZero)
{
    static constexpr auto Wait = [](TweenTest* test) -> Task<> {
        co_await RealSeconds(0.1f);
        test->notes += "real-routine ";
        co_await Seconds(0.1f);
        test->notes += "routine ";
    };
    Clock::SetTimeScale(0);
    MoveTo(node, {100, 0}, 0.1f).OnComplete(Note("tween"));
    ScaleTo(node, 2, 0.1f).SetReal().OnComplete(Note("real-tween"));
    Timer::After(0.1f, Note("timer"));
    Timer::AfterReal(0.1f, Note("real-timer"));
    RunTask(&scope, Wait(this));
    Frame::RunFor(1);
    // The routine was started last and is noted first, so the order within a frame isn't that of
    // starting. At time scale 0 its second wait makes no progress.
    EXPECT_EQ(Notes(), "real-routine real-tween real-timer ");
    Clock::SetTimeScale(1);
    Frame::RunFor(0.1f);
    EXPECT_EQ(Notes(), "routine tween timer ");
}

namespace {

class Blinker : public Component
{
public:
    Task<> Blink()
    {
        for (;;) {
            co_await Seconds(0.1f);
            ++count;
        }
    }
    int count = 0;
};
const RegisteredComponent<Blinker> sBlinker("TestBlinker");

}

TEST_F(TweenTest, HidingANodeEndsItsRoutinesButNotItsTweens)
{
    Node* child = Node::Create("Child", node);
    auto* blinker = child->Add<Blinker>();
    blinker->StartRoutine(blinker->Blink());
    MoveTo(child, {100, 0}, 0.5f).OnComplete(Note("moved"));
    Timer::After(0.5f, Note("timer"));
    Frame::RunFor(0.2f);
    EXPECT_EQ(blinker->count, 2);
    // Hiding the parent is enough to end the child's routine, and showing it again doesn't take
    // the routine up. The tween still has 0.3 s to go and finishes while nobody sees it.
    node->SetActive(false);
    Frame::RunFor(0.5f);
    node->SetActive(true);
    Frame::RunFor(0.5f);
    EXPECT_EQ(blinker->count, 2);
    EXPECT_EQ(Notes(), "moved timer ");
    EXPECT_EQ(child->Position(), (Vec2{100, 0}));
}

TEST_F(TweenTest, CallbacksMayKillAndStartAnything)
{
    Tween other = ScaleTo(node, 2, 1).OnComplete(Note("scaled"));
    Sequence sequence(node);
    sequence.AppendInterval(0.1f)
        .AppendCallback({&scope,
                         [&] {
                             notes += "kill ";
                             other.Kill();
                             // The sequence kills itself from within its own callback, so the
                             // steps after this one must not come, while a tween started here
                             // still runs.
                             sequence.Kill();
                             LocalMoveTo(node, {10, 0}, 0).OnComplete(Note("moved"));
                         }})
        .AppendCallback(Note("never"));
    Frame::RunFor(2);
    EXPECT_EQ(Notes(), "kill moved ");

    // A delayed call that asks for the next one gets it a frame later, not in an endless round.
    int calls = 0;
    std::function<void()> again = [&] {
        ++calls;
        Timer::After(0, {&scope, again});
    };
    // The first call is made right here and three frames add one each, which makes 4.
    again();
    Frame::RunFor(3 / 60.0f);
    EXPECT_EQ(calls, 4);
}

TEST_F(TweenTest, RoutinesAwaitTweensUntilTheyEndOrAreKilled)
{
    // The test comes in as a parameter, because the coroutine goes on after this lambda's call has
    // returned.
    static constexpr auto Wait = [](TweenTest* test) -> Task<> {
        co_await MoveTo(test->node, {10, 0}, 0.1f);
        test->notes += "moved ";
        Tween inner = ScaleTo(test->node, 2, 0.1f);
        Sequence sequence(test->node);
        sequence.Append(inner).AppendInterval(10);
        // The tween belongs to the sequence now but can still be awaited alone, and it ends long
        // before the 10 s interval does.
        co_await inner;
        test->notes += "scaled ";
        co_await sequence;
        test->notes += "killed ";
    };
    RunTask(&scope, Wait(this));
    Frame::RunFor(1);
    EXPECT_EQ(Notes(), "moved scaled ");
    Tween::KillAll(node);
    // No frame has run since the kill, so the waiting routine was resumed at once. A kill releases
    // it just as completion does.
    EXPECT_EQ(Notes(), "killed ");
}

TEST_F(TweenTest, AShakeEndsWhereItBegan)
{
    node->SetLocalPosition({30, 40});
    Shake(node, {20, 0}, 1);
    float widest = 0;
    // Looks at each frame but the last. The strength across is 20 and upwards 0, so x stays within
    // 30 - 20 and 30 + 20 and y doesn't move.
    for (int i = 0; i < 59; ++i) {
        Frame::RunFor(1 / 60.0f);
        widest = std::max(widest, std::abs(node->LocalPosition().x - 30));
        EXPECT_EQ(node->LocalPosition().y, 40);
    }
    EXPECT_GT(widest, 5);
    EXPECT_LE(widest, 20);
    // The 60th frame ends the second, and the place must be exact, with nothing left of the last
    // swing.
    Frame::RunFor(1 / 60.0f);
    EXPECT_EQ(node->LocalPosition(), (Vec2{30, 40}));
}

TEST_F(TweenTest, OvershootStaysInsideWhatColoursAllow)
{
    auto* image = node->Add<Image>();
    image->SetAlpha(0);
    const auto material = std::make_shared<Material>("Glow", "Interface");
    // OutBack runs past its goal before it settles. An alpha has to stop at 1, while a plain
    // number of a material may go beyond, so both are watched in every frame.
    FadeTo(image, 1, 0.5f).SetEase(Ease::OutBack, 5);
    MaterialTo(material, "_Progress", 1, 0.5f).SetEase(Ease::OutBack, 5);
    float highest = 0, highestValue = 0;
    for (int i = 0; i < 30; ++i) {
        Frame::RunFor(1 / 60.0f);
        highest = std::max(highest, image->GetColor().a);
        highestValue = std::max(highestValue, material->GetFloat("_Progress"));
    }
    EXPECT_EQ(highest, 1);
    EXPECT_GT(highestValue, 1.1f);
    EXPECT_EQ(material->GetFloat("_Progress"), 1);
}
