#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Geometry.h"

namespace Engine {

class Node;

// The screen as players see it, in canvas units from its lower left corner. Window pixels exist only in the host, which
// hands over everything through FromWindow. The world's origin is the middle of the same screen.
class Screen
{
public:
    static Vec2 Size();
    // It has another size: two programs share the phone, or it was unfolded. Who has placed something by numbers does
    // so again.
    static Signal<>& Resized();

    // The part that no notch, rounded corner or system bar covers.
    static Rect SafeArea();
    static void SetSafeInsets(const Edges& insets);

    static Vec2 ToWorld(Vec2 point) { return point - Size() * 0.5f; }
    static Vec2 FromWorld(Vec2 worldPoint) { return worldPoint + Size() * 0.5f; }
    // As seen from the pivot of a node.
    static Vec2 ToLocal(const Node& node, Vec2 point);
    // From (0, 0) at the lower left to (1, 1); whatever lies beyond can't be seen.
    static Vec2 ToViewport(Vec2 worldPoint);
    static bool Shows(Vec2 worldPoint);

    // From a point in the window, counted from its upper left.
    static Vec2 FromWindow(Vec2 pixel, Vec2 windowSize);
};

}
