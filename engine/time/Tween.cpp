#include "engine/time/Tween.h"

#include "engine/base/Log.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <memory>

namespace Engine {

namespace {

// What a handle leads to as long as the tween runs.
struct State : Object
{
    Ref<Object> target;

    Tween::Getter get;
    Tween::Setter set;
    Vec4 start, end;
    bool isRelative = false;

    float duration = 0, delay = 0;
    double elapsed = 0; // since the delay began
    Ease ease = DefaultEase;
    float overshoot = DefaultOvershoot;
    int loops = 1;
    LoopMode loopMode = LoopMode::Restart;
    bool isReal = false, isBegun = false, isAtEnd = false;

    Action onStart, onStep, onComplete, onKill;
    std::shared_ptr<WaitList> waiting;

    // Of a sequence, sorted by time.
    struct Part
    {
        float time;
        std::unique_ptr<State> state;
    };
    bool isSequence = false;
    std::vector<Part> parts;
    float lastTime = 0; // where the part appended last begins
    int pass = 0;
    float passTime = 0;

    // Of a part of a sequence: a call, and what has happened in this pass.
    bool isCall = false, isInSequence = false, isReached = false, isCompletionTold = false;

    bool IsOver() const { return !IsAlive(); }
    void LetGo() { Expire(); }
    float Length() const { return delay + duration * float(std::max(loops, 1)); }
    bool IsTurned(int loop) const { return loopMode == LoopMode::BackAndForth && loop % 2 == 1; }
};

// Tweens run in the order in which they were made. Ended ones are taken out after the walk; one that moved into a
// sequence leaves an empty place until then.
std::vector<std::unique_ptr<State>> sRunning;

State* Find(const Ref<Object>& handle)
{
    return static_cast<State*>(handle.Get());
}

State& Make(Object* target, float seconds)
{
    State& state = *sRunning.emplace_back(std::make_unique<State>());
    state.target = target;
    state.duration = std::max(seconds, 0.0f);
    return state;
}

void Call(const Action& action)
{
    if (action)
        Guarded("tween", action);
}

void ResumeWaiting(State& state)
{
    if (const auto waiting = std::move(state.waiting))
        waiting->Resume();
}

// Callbacks may kill, complete or make any tween, this one included; its memory stays until the end of the walk.
void End(State& state, bool isCompleted)
{
    if (state.IsOver())
        return;
    state.LetGo();
    if (isCompleted)
        Call(state.onComplete);
    Call(state.onKill);
    for (std::size_t i = 0; i < state.parts.size(); ++i)
        End(*state.parts[i].state, false);
    ResumeWaiting(state);
}

void Begin(State& state)
{
    state.isBegun = true;
    Call(state.onStart);
    if (!state.get || state.IsOver())
        return;
    if (!state.target)
        return End(state, false);
    try {
        state.start = state.get();
    } catch (const std::exception& error) {
        LogException("tween", error);
        return End(state, false);
    }
    if (state.isRelative) {
        state.end = {state.start.x + state.end.x, state.start.y + state.end.y, state.start.z + state.end.z,
                     state.start.w + state.end.w};
    }
}

void Place(State& state, double time);

constexpr double BeforeItsTurn = -1;

// Takes a sequence to a time of its pass. Parts that are where they belong aren't touched, so that others may move the
// same things meanwhile. Calls are due, and completions told, on the way forward only.
void MoveParts(State& sequence, float time)
{
    const bool isBackward = time < sequence.passTime;
    sequence.passTime = time;
    // By index, as a callback may add parts or kill the whole sequence.
    for (std::size_t i = 0; i < sequence.parts.size() && !sequence.IsOver(); ++i) {
        const State::Part& entry = sequence.parts[isBackward ? sequence.parts.size() - 1 - i : i];
        State& part = *entry.state;
        const float local = time - entry.time;
        if (isBackward ? !part.isReached : local < 0)
            continue;
        if (isBackward && local <= 0) {
            part.isReached = false;
            if (!part.isCall)
                Place(part, BeforeItsTurn);
            continue;
        }
        const bool isNew = !std::exchange(part.isReached, true);
        if (part.isCall) {
            if (isNew)
                Call(part.onStart);
        } else if (isNew || !part.isAtEnd || double(local) + Clock::Grace < double(part.Length())) {
            Place(part, double(local));
        }
    }
}

void NextPass(State& sequence)
{
    MoveParts(sequence, sequence.IsTurned(sequence.pass) ? 0 : sequence.duration);
    if (sequence.IsTurned(++sequence.pass) || sequence.IsOver())
        return;
    MoveParts(sequence, 0);
    for (State::Part& part : sequence.parts)
        part.state->isReached = part.state->isCompletionTold = false;
}

void PlaceSequence(State& sequence, int pass, float time)
{
    while (sequence.pass < pass && !sequence.IsOver())
        NextPass(sequence);
    sequence.pass = pass; // a smaller one when a sequence around this one runs back
    MoveParts(sequence, time);
}

void PlaceValue(State& state, float t)
{
    const float way = Eased(state.ease, t, state.overshoot);
    const Vec4 &a = state.start, &b = state.end;
    Guarded("tween", [&] {
        state.set({Lerp(a.x, b.x, way), Lerp(a.y, b.y, way), Lerp(a.z, b.z, way), Lerp(a.w, b.w, way)});
    });
}

// Puts the value where it belongs at a time after the making, and ends the tween when that is past.
void Place(State& state, double time)
{
    if (state.IsOver() || (!state.isBegun && time + Clock::Grace < double(state.delay)))
        return;
    if (!state.target)
        return End(state, false);
    if (!state.isBegun)
        Begin(state);
    if (state.IsOver() || !state.target)
        return End(state, false);

    const double duration = double(state.duration), run = std::max(time - double(state.delay), 0.0);
    state.isAtEnd = state.loops >= 0 && time >= 0 && run + Clock::Grace >= duration * std::max(state.loops, 1);
    const int loop = state.isAtEnd ? std::max(state.loops, 1) - 1 : duration > 0 ? int(run / duration) : 0;
    const float part = state.isAtEnd ? 1 : duration > 0 ? float(run / duration - loop) : 0;
    const float t = state.IsTurned(loop) ? 1 - part : part;
    if (state.isSequence)
        PlaceSequence(state, loop, t * state.duration);
    else
        PlaceValue(state, t);
    if (state.IsOver())
        return;
    Call(state.onStep);
    if (!state.isAtEnd || state.IsOver())
        return;
    if (!state.isInSequence)
        return End(state, true);
    // A part may be needed again by the next pass: its completion is told, its state stays.
    if (!std::exchange(state.isCompletionTold, true)) {
        Call(state.onComplete);
        ResumeWaiting(state);
    }
}

template <class F>
Tween& Change(Tween& tween, const Ref<Object>& handle, F change)
{
    if (State* state = Find(handle))
        change(*state);
    return tween;
}

}

Tween Tween::To(Object* target, Getter get, Setter set, const Vec4& end, float seconds)
{
    State& state = Make(target, seconds);
    state.get = std::move(get);
    state.set = std::move(set);
    state.end = end;
    Tween tween;
    tween.mState = &state;
    return tween;
}

Tween Tween::By(Object* target, Getter get, Setter set, const Vec4& way, float seconds)
{
    Tween tween = To(target, std::move(get), std::move(set), way, seconds);
    Find(tween.mState)->isRelative = true;
    return tween;
}

Tween& Tween::SetEase(Ease ease, float overshoot)
{
    return Change(*this, mState, [&](State& state) {
        state.ease = ease;
        state.overshoot = overshoot;
    });
}

Tween& Tween::SetDelay(float seconds)
{
    return Change(*this, mState, [&](State& state) { state.delay = seconds; });
}

Tween& Tween::SetLoops(int count, LoopMode mode)
{
    return Change(*this, mState, [&](State& state) {
        state.loops = count;
        state.loopMode = mode;
    });
}

Tween& Tween::SetReal()
{
    return Change(*this, mState, [&](State& state) { state.isReal = true; });
}

Tween& Tween::OnStart(Action action)
{
    return Change(*this, mState, [&](State& state) { state.onStart = std::move(action); });
}

Tween& Tween::OnStep(Action action)
{
    return Change(*this, mState, [&](State& state) { state.onStep = std::move(action); });
}

Tween& Tween::OnComplete(Action action)
{
    return Change(*this, mState, [&](State& state) { state.onComplete = std::move(action); });
}

Tween& Tween::OnKill(Action action)
{
    return Change(*this, mState, [&](State& state) { state.onKill = std::move(action); });
}

bool Tween::IsRunning() const
{
    return Find(mState) != nullptr;
}

void Tween::Kill()
{
    if (State* state = Find(mState))
        End(*state, false);
}

void Tween::Complete()
{
    State* state = Find(mState);
    if (!state || state->loops < 0)
        return Kill();
    Place(*state, double(state->Length()));
}

WaitInList Tween::operator co_await() const
{
    State* state = Find(mState);
    if (!state)
        return NextFrame();
    if (!state->waiting)
        state->waiting = std::make_shared<WaitList>();
    return WaitInList(*state->waiting);
}

namespace {

void KillWith(State& state, const Object* target)
{
    if (state.IsOver())
        return;
    if (state.target.Get() == target)
        return End(state, false);
    for (std::size_t i = 0; i < state.parts.size(); ++i)
        KillWith(*state.parts[i].state, target);
}

}

void Tween::KillAll(Object* target)
{
    const std::size_t count = sRunning.size(); // a kill action may start the next one
    for (std::size_t i = 0; i < count && target; ++i) {
        if (sRunning[i])
            KillWith(*sRunning[i], target);
    }
}

void Tween::Update()
{
    const std::size_t count = sRunning.size(); // what a callback makes begins in the next frame
    for (std::size_t i = 0; i < count; ++i) {
        if (!sRunning[i] || sRunning[i]->IsOver())
            continue;
        State& state = *sRunning[i];
        state.elapsed += double(state.isReal ? Clock::RealDeltaTime() : Clock::DeltaTime());
        Place(state, state.elapsed);
        if (!state.IsOver() && !state.target)
            End(state, false); // also during its delay
    }
    std::erase_if(sRunning, [](const auto& state) { return !state || state->IsOver(); });
}

Sequence::Sequence(Object* target)
{
    State& state = Make(target, 0);
    state.isSequence = true;
    state.ease = Ease::Linear;
    mState = &state;
}

namespace {

// Moves a tween from the running ones into a sequence.
void Adopt(State* sequence, float time, State* part)
{
    if (!sequence || !part || sequence == part)
        return;
    // From the end, as it has mostly just been made.
    const auto owned =
        std::find_if(sRunning.rbegin(), sRunning.rend(), [part](const auto& state) { return state.get() == part; });
    if (owned == sRunning.rend())
        return;
    part->isInSequence = true;
    sequence->lastTime = time;
    sequence->duration = std::max(sequence->duration, time + part->Length());
    const auto place = std::upper_bound(sequence->parts.begin(), sequence->parts.end(), time,
                                        [](float t, const State::Part& other) { return t < other.time; });
    sequence->parts.insert(place, {time, std::move(*owned)});
}

}

Sequence& Sequence::Append(Tween tween)
{
    State* state = Find(mState);
    return state ? Insert(state->duration, tween) : *this;
}

Sequence& Sequence::Join(Tween tween)
{
    State* state = Find(mState);
    return state ? Insert(state->lastTime, tween) : *this;
}

Sequence& Sequence::Insert(float time, Tween tween)
{
    Adopt(Find(mState), time, Find(tween.mState));
    return *this;
}

Sequence& Sequence::AppendInterval(float seconds)
{
    if (State* state = Find(mState)) {
        state->lastTime = state->duration;
        state->duration += seconds;
    }
    return *this;
}

Sequence& Sequence::AppendCallback(Action action)
{
    State* state = Find(mState);
    return state ? InsertCallback(state->duration, std::move(action)) : *this;
}

Sequence& Sequence::InsertCallback(float time, Action action)
{
    State* sequence = Find(mState);
    if (!sequence)
        return *this;
    State& part = Make(sequence->target, 0);
    part.isCall = true;
    part.onStart = std::move(action);
    Adopt(sequence, time, &part);
    return *this;
}

}
