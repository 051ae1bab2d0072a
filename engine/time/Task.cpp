/*
 * Runs coroutines from the main loop. A routine that waits has a Wait linked into one of three
 * lists; Update and EndOfFrame walk these and resume whoever is due through its RoutineState. That
 * counts nested resumes, notices when the outermost task is done or stopped, and ends it. Nothing
 * here locks, so it all belongs on one thread.
 */
#include "engine/time/Task.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Engine {

namespace {

struct Waits
{
    WaitList scaled, real, endOfFrame;
};

// Never destroyed: routines of static objects may still wait when the program ends.
Waits& AllWaits()
{
    static Waits& waits = *new Waits;
    return waits;
}

}

void Wait::Leave()
{
    // The list is a ring through mEnds, so a linked wait has both neighbours, and null means it is
    // in no list. Leaving twice does no harm.
    if (!mAfter)
        return;
    mBefore->mAfter = mAfter;
    mAfter->mBefore = mBefore;
    mBefore = mAfter = nullptr;
}

WaitList::WaitList()
{
    mEnds.mBefore = mEnds.mAfter = &mEnds;
}

WaitList::~WaitList()
{
    // Unlinks whoever still waits without resuming them, so that their own Leave doesn't reach
    // into a list that is gone.
    while (!IsEmpty())
        mEnds.mAfter->Leave();
    mEnds.mAfter = nullptr;
}

void WaitList::Append(Wait& wait)
{
    wait.mBefore = mEnds.mBefore;
    wait.mAfter = &mEnds;
    wait.mBefore->mAfter = &wait;
    mEnds.mBefore = &wait;
}

void WaitList::Join(Wait& wait, std::coroutine_handle<> handle, RoutineState* routine, double until, int notInFrame)
{
    wait.Leave();
    wait.mHandle = handle;
    wait.mRoutine = routine;
    wait.mUntil = until;
    wait.mNotInFrame = notInFrame;
    Append(wait);
}

void WaitList::Resume(double now, int frame)
{
    if (IsEmpty())
        return;
    // Whoever isn't due moves behind the mark, so that the walk survives any coming and going during it.
    Wait mark;
    Append(mark);
    while (mEnds.mAfter != &mark) {
        Wait& wait = *mEnds.mAfter;
        // Taken out before it is resumed, because the routine may destroy this wait or join a list
        // with it again. After Resume it must not be touched.
        wait.Leave();
        if (wait.mUntil > now || wait.mNotInFrame == frame)
            Append(wait);
        else
            wait.mRoutine->Resume(wait.mHandle);
    }
}

WaitInList Seconds(float seconds)
{
    return WaitInList(AllWaits().scaled, Clock::Time() + double(seconds), Clock::FrameCount());
}

WaitInList RealSeconds(float seconds)
{
    return WaitInList(AllWaits().real, Clock::RealTime() + double(seconds), Clock::FrameCount());
}

WaitInList NextFrame()
{
    // A time of 0 is due at once, so the frame number alone holds it back: begun in frame 7, it
    // goes on in frame 8.
    return WaitInList(AllWaits().real, 0, Clock::FrameCount());
}

WaitInList EndOfFrame()
{
    return WaitInList(AllWaits().endOfFrame);
}

void Routines::Update()
{
    // Call this after Clock::Step, or waits begun since the last step still count as this frame's.
    // A routine resumed here that awaits NextFrame joins the second list, but stays there until
    // the next frame.
    AllWaits().scaled.Resume(Clock::Time() + Clock::Grace, Clock::FrameCount());
    AllWaits().real.Resume(Clock::RealTime() + Clock::Grace, Clock::FrameCount());
}

void Routines::EndOfFrame()
{
    AllWaits().endOfFrame.Resume();
}

RoutineState::RoutineState(Object* owner, Task<> task) : mOwner(owner), mTask(std::move(task)) {}

RoutineState::~RoutineState() = default;

void RoutineState::Start()
{
    if (!mTask.mHandle)
        return End(TaskOutcome::Finished);
    // Must be set before the first resume, as every wait and awaited task copies it from the
    // promise.
    mTask.mHandle.promise().routine = this;
    Resume(mTask.mHandle);
}

void RoutineState::Resume(std::coroutine_handle<> handle)
{
    // The resumed code may let go of the last reference to this state.
    const std::shared_ptr<RoutineState> keep = shared_from_this();
    if (!mIsStopped && !mOwner)
        Stop();
    if (mIsStopped)
        return;
    ++mDepth;
    handle.resume();
    --mDepth;
    // Inside a nested resume the outer one is still running in these frames, so ending, which
    // destroys them, is left to it.
    if (mDepth > 0 || mOutcome != TaskOutcome::Running)
        return;
    if (mIsStopped)
        return End(TaskOutcome::Cancelled);
    if (!mTask.mHandle.done())
        return;
    TaskOutcome outcome = TaskOutcome::Finished;
    if (const std::exception_ptr failure = mTask.mHandle.promise().failure) {
        try {
            std::rethrow_exception(failure);
        } catch (const Cancelled&) {
            outcome = TaskOutcome::Cancelled;
        } catch (const std::exception& error) {
            outcome = TaskOutcome::Failed;
            LogException("routine", error);
        }
    }
    End(outcome);
}

void RoutineState::Stop()
{
    if (mIsStopped || mOutcome != TaskOutcome::Running)
        return;
    mIsStopped = true;
    if (mDepth == 0)
        End(TaskOutcome::Cancelled);
}

void RoutineState::End(TaskOutcome outcome)
{
    const std::shared_ptr<RoutineState> keep = weak_from_this().lock();
    mOutcome = outcome;
    // The temporary takes over the old frame and destroys it, which also takes its waits off their
    // lists. The outcome is set before, so a Stop() from a destructor there does nothing.
    mTask = {};
    Guarded("end of a routine", std::exchange(onEnd, {}));
}

void Routine::OnEnd(Action action)
{
    // Called at once if the task is already over. A second action replaces the first.
    if (!mState || mState->Outcome() != TaskOutcome::Running)
        action();
    else
        mState->onEnd = std::move(action);
}

namespace {

// Keeps what RunTask started; each entry goes when its routine is over.
std::vector<std::shared_ptr<RoutineState>>& Running()
{
    static auto& running = *new std::vector<std::shared_ptr<RoutineState>>;
    return running;
}

}

Routine RunTask(Object* owner, Task<> task)
{
    auto& running = Running();
    std::erase_if(running, [](const auto& state) { return state->Outcome() != TaskOutcome::Running; });
    const auto state = std::make_shared<RoutineState>(owner, std::move(task));
    // Stored before the start, which may itself run other tasks and change this list.
    running.push_back(state);
    state->Start();
    return Routine(state);
}

Task<> All(std::vector<Task<>> tasks)
{
    struct Part
    {
        std::exception_ptr failure;
        bool isDone = false;
    };
    static constexpr auto Watch = [](Task<> task, std::shared_ptr<Part> part) -> Task<> {
        try {
            co_await task;
        } catch (...) {
            // Cancellation is caught as well; otherwise isDone would stay false and the loop below
            // would wait forever.
            part->failure = std::current_exception();
        }
        part->isDone = true;
    };

    Scope scope;
    std::vector<std::shared_ptr<Part>> parts;
    std::vector<Routine> routines;
    for (Task<>& task : tasks) {
        parts.push_back(std::make_shared<Part>());
        Task<> watched = Watch(std::move(task), parts.back());
        routines.push_back(RunTask(&scope, std::move(watched)));
    }
    for (const auto& part : parts) {
        while (!part->isDone)
            co_await NextFrame();
    }
    // Goes by the order of the tasks, not by which failed first.
    for (const auto& part : parts) {
        if (part->failure)
            std::rethrow_exception(part->failure);
    }
}

}
