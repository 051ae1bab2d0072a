#pragma once

#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace Engine {

// Anything that others may point to while its owner is free to destroy it: nodes, components, services, scopes.
// Main thread only.
class Object
{
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // Tells objects apart for good: a number is never used again. Key maps with it, never with an address.
    std::uint64_t Id() const { return std::uint64_t(mGeneration) << 32 | mSlot; }

    // False from the moment of destroy, although the memory stays until the end of the frame.
    bool IsAlive() const { return IsCurrent(mSlot, mGeneration); }

    static bool IsCurrent(std::uint32_t slot, std::uint32_t generation) { return sGenerations[slot] == generation; }

protected:
    // From now on every Ref to this object reads as none.
    void Expire();

private:
    template <class T>
    friend class Ref;

    static std::uint32_t* sGenerations;

    std::uint32_t mSlot;
    std::uint32_t mGeneration;
};

// A pointer that reads as none once its object is destroyed.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : mObject(object)
    {
        if (const Object* base = object) {
            mSlot = base->mSlot;
            mGeneration = base->mGeneration;
        }
    }
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : Ref(static_cast<T*>(other.Get()))
    {
    }

    T* Get() const { return mObject && Object::IsCurrent(mSlot, mGeneration) ? mObject : nullptr; }
    operator T*() const { return Get(); }
    T& operator*() const { return *operator->(); }
    T* operator->() const
    {
        if (T* object = Get())
            return object;
        throw std::logic_error(mObject ? "use of a destroyed object" : "use of an object that was never set");
    }

    // Whether both were made for the same object, also when it is gone by now.
    bool IsSame(const Ref& other) const { return mSlot == other.mSlot && mGeneration == other.mGeneration; }

private:
    T* mObject = nullptr;
    std::uint32_t mSlot = 0;
    std::uint32_t mGeneration = 0;
};

// The owner of callbacks that belong to a stretch of time rather than to a thing: one opening of a form, one binding
// of a list cell, one build of the board. What names a scope as its owner is dropped when the scope ends.
class Scope : public Object
{
public:
    void End() { Expire(); }
};

}
