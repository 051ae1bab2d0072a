#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Node.h"

namespace Engine {

enum class PointerKind : std::uint8_t
{
    Down,
    Up,
    Click,
    BeginDrag,
    Drag,
    EndDrag,
    Enter,
    Exit,
    Wheel
};
ENUM_NAMES(PointerKind, Down, Up, Click, BeginDrag, Drag, EndDrag, Enter, Exit, Wheel)

// What a finger, or the mouse in its place, has just done.
struct PointerEvent
{
    PointerKind kind = PointerKind::Down;
    Vec2 position;      // on the screen, in canvas units from its lower left corner
    Vec2 worldPoint;    // the same point in the world
    Vec2 delta;         // the way since the last event
    Vec2 pressPosition; // where the finger went down
    Vec2 wheel;         // steps of the mouse wheel, y upwards
    Ref<Node> pressed;  // the node that took the press, none once a drag has taken the finger from it
    Ref<Node> hit;      // the topmost node under the finger
};

// Components derive from these to hear of a finger on their node or on anything below it. The nearest node upwards from
// the one that was hit gets the event, in all its components that listen.
//
// The node that took a press keeps it to the end, wherever it moves in the tree; it always hears of the end, also when
// it was hidden meanwhile. A release comes as up, click, end of drag.
class PressHandler
{
public:
    virtual ~PressHandler() = default;
    virtual bool TakesPresses() const { return true; }
    // Its size now by its usual one, while it gives under a finger or springs back.
    virtual Vec2 GivenSize() const { return {1, 1}; }

    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    // The finger went up where it had gone down, and no drag of another node came between.
    virtual void OnPointerClick(const PointerEvent&) {}
};

class DragHandler
{
public:
    virtual ~DragHandler() = default;
    virtual bool TakesDrags() const { return true; }

    // A finger went down where it may begin a drag: time to stop what glides.
    virtual void OnDragPossible(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
};

// A finger that is down came over the node, or left it.
class HoverHandler
{
public:
    virtual ~HoverHandler() = default;
    virtual bool TakesHovers() const { return true; }

    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
};

class WheelHandler
{
public:
    virtual ~WheelHandler() = default;

    virtual void OnWheel(const PointerEvent&) {}
};

}
