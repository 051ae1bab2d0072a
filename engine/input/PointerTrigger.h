#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"

#include <array>

namespace Engine {

// Hears pointer events for code that has no component of its own on the node. It takes part only in what it has entries
// for: without a drag entry a drag goes on to the node above.
//
//     trigger->Add(PointerKind::Drag, {this, &PhotoCarousel::OnDrag});
class PointerTrigger : public Component, public PressHandler, public DragHandler, public HoverHandler
{
public:
    using Entry = Delegate<void(const PointerEvent&)>;

    void Add(PointerKind kind, Entry entry) { EntriesFor(kind).Add(std::move(entry)); }
    void Remove(PointerKind kind, const Entry& entry) { EntriesFor(kind).Remove(entry); }
    void Clear();

    bool TakesPresses() const override;
    bool TakesDrags() const override;
    bool TakesHovers() const override;

    void OnPointerDown(const PointerEvent& event) override { Call(event); }
    void OnPointerUp(const PointerEvent& event) override { Call(event); }
    void OnPointerClick(const PointerEvent& event) override { Call(event); }
    void OnBeginDrag(const PointerEvent& event) override { Call(event); }
    void OnDrag(const PointerEvent& event) override { Call(event); }
    void OnEndDrag(const PointerEvent& event) override { Call(event); }
    void OnPointerEnter(const PointerEvent& event) override { Call(event); }
    void OnPointerExit(const PointerEvent& event) override { Call(event); }

private:
    bool HasAny(PointerKind first, PointerKind last) const;
    void Call(const PointerEvent& event) { EntriesFor(event.kind)(event); }
    Signal<const PointerEvent&>& EntriesFor(PointerKind kind) { return mEntries[std::size_t(kind)]; }

    std::array<Signal<const PointerEvent&>, std::size_t(PointerKind::Wheel)> mEntries;
};

}
