/*
 * Tells for which groups of pointer events a trigger listens, by looking for entries in a stretch
 * of its array of signals. This relies on the order of PointerKind, where the kinds of one group
 * stand side by side.
 */
#include "engine/input/PointerTrigger.h"

namespace Engine {

static const RegisteredComponent<PointerTrigger> sRegistered("PointerTrigger");

void PointerTrigger::Clear()
{
    for (auto& entries : mEntries)
        entries.Clear();
}

bool PointerTrigger::TakesPresses() const
{
    // An entry for Click alone is enough to take the press, without which no click would come.
    return HasAny(PointerKind::Down, PointerKind::Click);
}

bool PointerTrigger::TakesDrags() const
{
    return HasAny(PointerKind::BeginDrag, PointerKind::EndDrag);
}

bool PointerTrigger::TakesHovers() const
{
    return HasAny(PointerKind::Enter, PointerKind::Exit);
}

bool PointerTrigger::HasAny(PointerKind first, PointerKind last) const
{
    for (std::size_t kind = std::size_t(first); kind <= std::size_t(last); ++kind) {
        if (!mEntries[kind].IsEmpty())
            return true;
    }
    return false;
}

}
