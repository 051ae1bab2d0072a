#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"

#include <cstdint>
#include <vector>

namespace Engine {

// The one finger that counts (or the mouse), and who hears of it. What the window reports is kept until Update(), so
// that handlers run at one place in the frame; a test feeds it the same way.
//
//     Pointer::Press({540, 300});
//     Pointer::Release({540, 300});
//     Pointer::Update();
//
// A tap is for what could be seen: it doesn't click on a canvas that has only just come or is still more than half
// transparent, nor on what has just taken the place of the thing that was clicked last.
class Pointer
{
public:
    // --- The window's part. Positions are canvas units from the lower left corner of the screen, see
    // Screen::FromWindow. While one finger is down all others are ignored.
    static void Press(Vec2 position, std::int64_t finger = 0);
    static void Move(Vec2 position, std::int64_t finger = 0);
    static void Release(Vec2 position, std::int64_t finger = 0);
    static void Wheel(Vec2 steps);
    static void LoseFocus(); // the finger counts as lifted, without a click

    static void Update();

    // --- To ask at any time
    static Vec2 Position();
    static Vec2 WorldPoint();
    static bool IsPressed();

    struct Hit
    {
        Node* node;
        Node* raycaster; // the node of the canvas that let the touch through
        bool isSeen;     // long and well enough to click
    };
    // Everything that takes touches at a point of the screen, the topmost first.
    static std::vector<Hit> HitsAt(Vec2 position);

    // Gives an event to exactly this node, not to those above it. False where nothing on it listens.
    static bool Run(const PointerEvent& event, Node* node);

    // The press under way will not click: it only stopped something that was moving.
    static void DropClick();

    // Called when a finger has gone up, whoever heard of it.
    static Signal<>& Released();

    // How far a finger goes before it drags: less is a tap by an unsteady hand.
    static constexpr float DragStart = 20;
};

}
