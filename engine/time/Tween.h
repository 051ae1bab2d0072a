#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Geometry.h"
#include "engine/time/Ease.h"
#include "engine/time/Task.h"

#include <functional>

namespace Engine {

enum class LoopMode
{
    Restart,
    BackAndForth
};

// A handle to a value on its way. The value is read when the tween begins to run, not when it is made, and goes on also
// while its node is hidden. Losing the handle changes nothing; a destroyed target kills it.
//
//     ScaleTo(mStar, 1.2f, 0.15f).SetEase(Ease::OutBack).SetDelay(0.1f).OnComplete({this, &StarBar::Sparkle});
//     co_await MoveTo(good, home, 0.2f);
class Tween
{
public:
    using Getter = std::function<Vec4()>;
    using Setter = std::function<void(const Vec4&)>;

    Tween() = default;

    // The ground of all tweens: what moves belongs to `target`, by which it can be killed. Ready-made ones for nodes
    // and graphics are in engine/motion/NodeTweens.h. Getter and setter are called only while the target lives.
    static Tween To(Object* target, Getter get, Setter set, const Vec4& end, float seconds);
    // Adds to the value found at the start.
    static Tween By(Object* target, Getter get, Setter set, const Vec4& way, float seconds);
    // The same for a single number: `get` answers it, `set` takes it.
    template <class G, class S>
    static Tween FloatTo(Object* target, G get, S set, float end, float seconds)
    {
        return To(
            target,
            [get] {
                return Vec4{get(), 0, 0, 0};
            },
            [set](const Vec4& value) { set(value.x); }, {end, 0, 0, 0}, seconds);
    }

    Tween& SetEase(Ease ease, float overshoot = DefaultOvershoot);
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, LoopMode mode = LoopMode::Restart); // -1: endless
    Tween& SetReal();                                              // runs on real time, whatever the time scale
    Tween& OnStart(Action action);                                 // after the delay
    Tween& OnStep(Action action);
    Tween& OnComplete(Action action); // not after a kill
    Tween& OnKill(Action action);     // after the completion too

    bool IsRunning() const;
    // Stops where it stands. Does nothing to one that has ended.
    void Kill();
    // Jumps to the end, and completes.
    void Complete();

    // Goes on when the tween has completed or was killed.
    WaitInList operator co_await() const;

    // Kills all that moves this very object: a node, a group, an image, a text and a material are targets apart.
    static void KillAll(Object* target);

    // The main loop's part.
    static void Update();

private:
    friend class Sequence;

    Ref<Object> mState; // none once it has ended
};

// Tweens and calls one after another, side by side, or at given times.
class Sequence : public Tween
{
public:
    explicit Sequence(Object* target);

    Sequence& Append(Tween tween);
    Sequence& Join(Tween tween); // together with the one appended last
    Sequence& Insert(float time, Tween tween);
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(Action action);
    Sequence& InsertCallback(float time, Action action);
};

}
