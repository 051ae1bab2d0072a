/*
 * Ends coroutine tasks in various ways and checks what the routine reports, who is told and how
 * often. The tests start a task with RunTask, hang a listener on its end, bring that end about and
 * run a frame. Take and WaitForNextFrame are the tasks they wait on.
 */
#include "engine/time/Task.h"

#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

Task<> Take(Completion<int> answer, int* taken)
{
    // Only a real answer gets past this line, so a failure or a cancelling leaves taken as it was.
    const int value = co_await answer;
    *taken = value;
}

Task<> WaitForNextFrame()
{
    co_await NextFrame();
}

}

TEST(TaskTest, WhoFailsOnHearingOfAnEndHoldsNobodyUp)
{
    Object owner;
    int ends = 0;
    const auto fail = [&ends] {
        ++ends;
        throw std::runtime_error("expected in this test");
    };
    // All three end in the same frame, so the first exception would silence the other two if it
    // got through.
    for (int i = 0; i < 3; ++i)
        RunTask(&owner, WaitForNextFrame()).OnEnd({&owner, fail});
    EXPECT_NO_THROW(Kit::Frame::Run(0.1f));
    EXPECT_EQ(ends, 3);
}

TEST(TaskTest, TellsHowItEnded)
{
    using End = void (*)(Completion<int> & answer, Routine & routine, std::unique_ptr<Object> & owner);
    const struct
    {
        const char* name;
        End end;
        TaskOutcome outcome;
    } cases[] = {
        {"answered", [](auto& answer, auto&, auto&) { answer.SetResult(7); }, TaskOutcome::Finished},
        {"failed", [](auto& answer, auto&, auto&) { answer.SetFailure("no answer today"); }, TaskOutcome::Failed},
        {"cancelled", [](auto& answer, auto&, auto&) { answer.Cancel(); }, TaskOutcome::Cancelled},
        {"stopped", [](auto&, auto& routine, auto&) { routine.Stop(); }, TaskOutcome::Cancelled},
        {"owner gone", [](auto&, auto&, auto& owner) { owner = nullptr; }, TaskOutcome::Cancelled},
    };
    for (const auto& way : cases) {
        SCOPED_TRACE(way.name);
        auto owner = std::make_unique<Object>();
        // The listener is apart from the owner, so it still hears of the end when the owner is
        // gone.
        Scope listener;
        Completion<int> answer;
        int taken = 0, ends = 0;
        Routine routine = RunTask(owner.get(), Take(answer, &taken));
        routine.OnEnd({&listener, [&ends] { ++ends; }});
        EXPECT_TRUE(routine.IsRunning());

        way.end(answer, routine, owner);
        Kit::Frame::Run(0.1f);
        // The task got its own copy of answer, yet both stand for the same one. An outcome once
        // set must hold: taken stays 7 or 0 and the listener isn't called again.
        answer.SetResult(8); // too late for all of them
        EXPECT_EQ(routine.Outcome(), way.outcome);
        EXPECT_EQ(taken, way.outcome == TaskOutcome::Finished ? 7 : 0);
        EXPECT_EQ(ends, 1);
    }
}
