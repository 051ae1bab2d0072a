#pragma once

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace Engine {

template <class Signature>
class Delegate;

// A callback that names its owner and falls silent with it. Two delegates to the same method of the same object are
// equal, so that a list of them can refuse doubles and give one back.
//
//     OnClick = {this, &ShopForm::OnBuyClick};
//     Delay(0.5f, {this, [this] { Sparkle(); }});
template <class R, class... A>
class Delegate<R(A...)>
{
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    // The method may ask for a derived class of what the caller hands out: handlers know which events they subscribed
    // to.
    template <class T, class C, class... P>
    requires(std::is_base_of_v<C, T> && sizeof...(P) == sizeof...(A)) Delegate(T* owner, R (C::*method)(P...))
        : mOwner(owner)
    {
        Bind<T, decltype(method), P...>(method);
    }
    template <class T, class C, class... P>
    requires(std::is_base_of_v<C, T> && sizeof...(P) == sizeof...(A)) Delegate(T* owner, R (C::*method)(P...) const)
        : mOwner(owner)
    {
        Bind<T, decltype(method), P...>(method);
    }

    template <class F>
    requires std::is_invocable_r_v<R, F&, A...> Delegate(Object* owner, F function)
        : mOwner(owner), mFunction(std::make_shared<F>(std::move(function)))
    {
        mInvoke = [](const Delegate& self, A... arguments) -> R {
            return static_cast<R>((*static_cast<F*>(self.mFunction.get()))(std::forward<A>(arguments)...));
        };
    }

    // For rules that live as long as the game (static functions, services): nobody has to be alive for it.
    template <class F>
    requires std::is_invocable_r_v<R, F&, A...>
    static Delegate Unowned(F function)
    {
        Delegate result(nullptr, std::move(function));
        result.mIsUnowned = true;
        return result;
    }

    // True while there is something to call.
    explicit operator bool() const { return mInvoke && (mIsUnowned || mOwner.Get()); }
    Object* Owner() const { return mOwner; }

    R operator()(A... arguments) const
    {
        if (!*this)
            return R();
        const Delegate keep = *this; // the call may replace or clear the very delegate it came from
        return keep.mInvoke(keep, std::forward<A>(arguments)...);
    }

    bool operator==(const Delegate& other) const
    {
        return mInvoke == other.mInvoke && mOwner.IsSame(other.mOwner) && mFunction == other.mFunction &&
               std::memcmp(mMethod, other.mMethod, sizeof mMethod) == 0;
    }

private:
    template <class T, class M, class... P>
    void Bind(M method)
    {
        static_assert(sizeof method <= sizeof mMethod);
        std::memcpy(mMethod, &method, sizeof method);
        mInvoke = [](const Delegate& self, A... arguments) -> R {
            M target;
            std::memcpy(&target, self.mMethod, sizeof target);
            return (static_cast<T*>(self.mOwner.Get())->*target)(static_cast<P>(arguments)...);
        };
    }

    Ref<Object> mOwner;
    R (*mInvoke)(const Delegate&, A...) = nullptr;
    unsigned char mMethod[2 * sizeof(void*)] = {};
    std::shared_ptr<void> mFunction; // of the class that mInvoke knows
    bool mIsUnowned = false;
};

// What most callbacks are.
using Action = Delegate<void()>;

// Several subscribers, called in the order in which they came. They may come and go during the call: a removed one is
// not called any more, a new one waits for the next call. One that fails is logged, and the others still run.
template <class... A>
class Signal
{
public:
    using Handler = Delegate<void(A...)>;

    void Add(Handler handler) { mHandlers.push_back(std::move(handler)); }
    template <class T, class F>
    void Add(T* owner, F function)
    {
        Add(Handler(owner, std::move(function)));
    }

    void Remove(const Handler& handler)
    {
        for (Handler& entry : mHandlers) {
            if (entry == handler) {
                entry = nullptr;
                break;
            }
        }
        if (mDepth == 0)
            Tidy();
    }

    void Clear()
    {
        for (Handler& entry : mHandlers)
            entry = nullptr;
        if (mDepth == 0)
            mHandlers.clear();
    }

    bool Has(const Handler& handler) const
    {
        for (const Handler& entry : mHandlers) {
            if (entry && entry == handler)
                return true;
        }
        return false;
    }
    bool IsEmpty() const
    {
        for (const Handler& entry : mHandlers) {
            if (entry)
                return false;
        }
        return true;
    }

    void operator()(A... arguments)
    {
        struct Depth
        {
            Signal& signal;
            explicit Depth(Signal& s) : signal(s) { ++signal.mDepth; }
            ~Depth()
            {
                if (--signal.mDepth == 0)
                    signal.Tidy();
            }
        } depth(*this);
        const std::size_t count = mHandlers.size();
        for (std::size_t i = 0; i < count; ++i) {
            const Handler handler = mHandlers[i];
            if (handler)
                Guarded("callback", [&] { handler(arguments...); });
        }
    }

private:
    void Tidy()
    {
        std::erase_if(mHandlers, [](const Handler& entry) { return !entry; });
    }

    std::vector<Handler> mHandlers;
    int mDepth = 0;
};

}
