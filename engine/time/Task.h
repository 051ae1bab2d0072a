#pragma once

#include "engine/base/Delegate.h"

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

template <class T>
class Task;
class RoutineState;

// Thrown into a routine whose wait was cancelled. It ends the routine quietly; only failures are logged.
class Cancelled : public std::exception
{
public:
    const char* what() const noexcept override { return "cancelled"; }
};

// A place in a list of waiting routines. It lives inside the waiting routine and leaves the list with it, so that a
// stopped routine is never resumed.
class Wait
{
public:
    Wait() = default;
    Wait(const Wait&) = delete;
    Wait& operator=(const Wait&) = delete;
    ~Wait() { Leave(); }

    void Leave();

private:
    friend class WaitList;

    Wait* mBefore = nullptr;
    Wait* mAfter = nullptr;
    std::coroutine_handle<> mHandle;
    RoutineState* mRoutine = nullptr;
    double mUntil = 0;
    int mNotInFrame = -1;
};

class WaitList
{
public:
    WaitList();
    ~WaitList();
    WaitList(const WaitList&) = delete;

    void Join(Wait& wait, std::coroutine_handle<> handle, RoutineState* routine, double until = 0, int notInFrame = -1);
    bool IsEmpty() const { return mEnds.mAfter == &mEnds; }

    // Resumes, in the order of arrival, who waits for `now` or earlier and didn't begin to in this frame. Routines that
    // begin to wait meanwhile are left for the next call.
    void Resume(double now = 0, int frame = 0);

private:
    void Append(Wait& wait);

    Wait mEnds;
};

struct TaskPromiseBase
{
    RoutineState* routine = nullptr;
    std::coroutine_handle<> continuation;
    std::exception_ptr failure;

    // A finished routine hands over to the one that awaited it.
    struct Final
    {
        bool await_ready() noexcept { return false; }
        template <class P>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<P> handle) noexcept
        {
            const std::coroutine_handle<> next = handle.promise().continuation;
            return next ? next : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };

    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { failure = std::current_exception(); }
};

template <class T>
struct TaskPromise : TaskPromiseBase
{
    Task<T> get_return_object();
    template <class U>
    void return_value(U&& value)
    {
        result.emplace(std::forward<U>(value));
    }
    T Take() { return std::move(*result); }

    std::optional<T> result;
};

template <>
struct TaskPromise<void> : TaskPromiseBase
{
    Task<void> get_return_object();
    void return_void() {}
    void Take() {}
};

// Something that takes several frames, written top to bottom:
//
//     Task<> RocketForm::Launch()
//     {
//         co_await Seconds(0.3f);
//         co_await MoveTo(mRocket, target, 0.5f);
//         mTrail->SetActive(false);
//     }
//
// A task does nothing until it is awaited or started: Component::StartRoutine ends it when the component's node is
// switched off, RunTask lets it live as long as its owner. Pass parameters by value.
template <class T = void>
class [[nodiscard]] Task
{
public:
    using promise_type = TaskPromise<T>;
    using Handle = std::coroutine_handle<promise_type>;

    Task() = default;
    explicit Task(Handle handle) : mHandle(handle) {}
    Task(Task&& other) noexcept : mHandle(std::exchange(other.mHandle, {})) {}
    Task& operator=(Task&& other) noexcept
    {
        std::swap(mHandle, other.mHandle);
        return *this;
    }
    ~Task()
    {
        if (mHandle)
            mHandle.destroy();
    }

    bool await_ready() const noexcept { return !mHandle || mHandle.done(); }
    template <class P>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<P> awaiting) noexcept
    {
        mHandle.promise().continuation = awaiting;
        mHandle.promise().routine = awaiting.promise().routine;
        return mHandle;
    }
    T await_resume()
    {
        if (mHandle && mHandle.promise().failure)
            std::rethrow_exception(mHandle.promise().failure);
        return mHandle.promise().Take();
    }

private:
    friend class RoutineState;

    Handle mHandle;
};

template <class T>
Task<T> TaskPromise<T>::get_return_object()
{
    return Task<T>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}
inline Task<void> TaskPromise<void>::get_return_object()
{
    return Task<void>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}

// Awaits a place in a list of waiting routines; the base of every wait there is.
class WaitInList
{
public:
    explicit WaitInList(WaitList& list, double until = 0, int notInFrame = -1)
        : mList(list), mUntil(until), mNotInFrame(notInFrame)
    {
    }
    bool await_ready() const noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> handle)
    {
        mList.Join(mWait, handle, handle.promise().routine, mUntil, mNotInFrame);
    }
    void await_resume() const noexcept {}

private:
    WaitList& mList;
    double mUntil;
    int mNotInFrame;
    Wait mWait;
};

// Game time, which stands still at time scale 0, and real time. The next wait counts from the frame that ended the last
// one: nothing is caught up.
WaitInList Seconds(float seconds);
WaitInList RealSeconds(float seconds);
WaitInList NextFrame();
// After drawing.
WaitInList EndOfFrame();

enum class TaskOutcome
{
    Running,
    Finished,
    Failed,
    Cancelled
};

// One running task and all that it awaits.
class RoutineState : public std::enable_shared_from_this<RoutineState>
{
public:
    RoutineState(Object* owner, Task<> task);
    ~RoutineState();

    void Start();
    void Resume(std::coroutine_handle<> handle);
    // Never resumes again. A routine may stop itself: it then ends at its next wait.
    void Stop();

    TaskOutcome Outcome() const { return mOutcome; }

    Action onEnd;

private:
    void End(TaskOutcome outcome);

    Ref<Object> mOwner;
    Task<> mTask;
    TaskOutcome mOutcome = TaskOutcome::Running;
    int mDepth = 0;
    bool mIsStopped = false;
};

// A handle to a running task, to ask and to stop it. Losing it changes nothing.
class Routine
{
public:
    Routine() = default;
    explicit Routine(std::shared_ptr<RoutineState> state) : mState(std::move(state)) {}

    bool IsRunning() const { return mState && mState->Outcome() == TaskOutcome::Running; }
    TaskOutcome Outcome() const { return mState ? mState->Outcome() : TaskOutcome::Finished; }
    void Stop()
    {
        if (mState)
            mState->Stop();
    }
    // Called once the task is over, however it ended.
    void OnEnd(Action action);

private:
    std::shared_ptr<RoutineState> mState;
};

// Runs a task up to its first wait at once, then on until it ends or its owner is destroyed.
Routine RunTask(Object* owner, Task<> task);

// Awaits several tasks that run side by side; the first failure is passed on when all have ended.
Task<> All(std::vector<Task<>> tasks);

// What a routine awaits until somebody else answers: a result, a failure, or a cancellation. Copies share one answer.
//
//     Completion<int> mChoice;
//     const int choice = co_await mChoice;      // in the routine
//     mChoice.SetResult(2);                     // in the click handler; the routine goes on inside this call
template <class T = void>
class Completion
{
    struct Nothing
    {
    };
    using Result = std::conditional_t<std::is_void_v<T>, Nothing, T>;

    struct State
    {
        std::optional<Result> result;
        std::exception_ptr failure;
        bool isDone = false;
        WaitList waiting;
    };

public:
    // The first answer counts; false for any later one.
    template <class... R>
    bool SetResult(R&&... result)
    {
        return Answer([&] { mState->result.emplace(std::forward<R>(result)...); });
    }
    bool SetFailure(std::exception_ptr failure)
    {
        return Answer([&] { mState->failure = failure; });
    }
    bool SetFailure(const std::string& message)
    {
        return SetFailure(std::make_exception_ptr(std::runtime_error(message)));
    }
    bool Cancel() { return SetFailure(std::make_exception_ptr(Cancelled())); }

    bool IsDone() const { return mState->isDone; }

    struct Awaiter
    {
        bool await_ready() const noexcept { return state->isDone; }
        template <class P>
        void await_suspend(std::coroutine_handle<P> handle)
        {
            state->waiting.Join(wait, handle, handle.promise().routine);
        }
        T await_resume()
        {
            if (state->failure)
                std::rethrow_exception(state->failure);
            if constexpr (!std::is_void_v<T>)
                return *state->result;
        }

        std::shared_ptr<State> state;
        Wait wait;
    };
    Awaiter operator co_await() const { return Awaiter{mState, {}}; }

private:
    template <class F>
    bool Answer(F fill)
    {
        if (mState->isDone)
            return false;
        fill();
        mState->isDone = true;
        const std::shared_ptr<State> keep = mState;
        keep->waiting.Resume();
        return true;
    }

    std::shared_ptr<State> mState = std::make_shared<State>();
};

// The main loop's part.
class Routines
{
public:
    static void Update();
    static void EndOfFrame();
};

}
