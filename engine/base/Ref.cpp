/*
 * Gives each object a slot and the slot's current generation, which a Ref compares to learn
 * whether its object still lives.
 */
#include "engine/base/Ref.h"

#include <vector>

namespace Engine {

namespace {

struct Slots
{
    // Slot 0 is taken from the start, so no object shares the zeros of an empty Ref.
    std::vector<std::uint32_t> generations{0};
    std::vector<std::uint32_t> free;
};

// Never destroyed, as objects with static life use it to the very end.
Slots& AllSlots()
{
    static Slots& slots = *new Slots;
    return slots;
}

}

std::uint32_t* Object::sGenerations = AllSlots().generations.data();

Object::Object()
{
    Slots& slots = AllSlots();
    if (slots.free.empty()) {
        mSlot = std::uint32_t(slots.generations.size());
        slots.generations.push_back(1);
        // Growing may have moved the array.
        sGenerations = slots.generations.data();
    } else {
        mSlot = slots.free.back();
        slots.free.pop_back();
    }
    mGeneration = slots.generations[mSlot];
}

Object::~Object()
{
    Expire();
    AllSlots().free.push_back(mSlot);
}

void Object::Expire()
{
    // Destroying may expire an object before its destructor does; the generation must rise just
    // once.
    if (IsAlive())
        ++AllSlots().generations[mSlot];
}

}
