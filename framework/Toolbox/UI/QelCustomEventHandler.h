/*
 * Passes each pointer event of its node straight to the delegate of that kind and keeps nothing
 * between events. TakesDrags() looks at the two drag delegates, so what is assigned also decides
 * who gets a drag.
 */
#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"

namespace Qel {

// Hands what a finger does on its node to one listener each.
class QelCustomEventHandler : public Engine::Component,
                              public Engine::PressHandler,
                              public Engine::DragHandler,
                              public Engine::HoverHandler
{
public:
    using Action = Engine::Delegate<void(const Engine::PointerEvent&)>;

    // Setting ActionDrag or ActionEndDrag claims drags for this node, and a list around it no
    // longer gets them. One of the two is enough. The other five have no such effect.
    Action ActionDrag, ActionEndDrag, ActionPointerClick, ActionPointerDown, ActionPointerUp, ActionPointerEnter,
        ActionPointerExit;

    // Drags that nobody listens for go on to the list around.
    bool TakesDrags() const override { return ActionDrag || ActionEndDrag; }

    void OnDrag(const Engine::PointerEvent& event) override { ActionDrag(event); }
    void OnEndDrag(const Engine::PointerEvent& event) override { ActionEndDrag(event); }
    void OnPointerClick(const Engine::PointerEvent& event) override { ActionPointerClick(event); }
    void OnPointerDown(const Engine::PointerEvent& event) override { ActionPointerDown(event); }
    void OnPointerUp(const Engine::PointerEvent& event) override { ActionPointerUp(event); }
    void OnPointerEnter(const Engine::PointerEvent& event) override { ActionPointerEnter(event); }
    void OnPointerExit(const Engine::PointerEvent& event) override { ActionPointerExit(event); }
};

}
