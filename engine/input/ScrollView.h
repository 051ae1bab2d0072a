#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"

#include <array>

namespace Engine {

// Content that is larger than the window on it and moves under the finger: it glides on when let go, gives way beyond
// its ends and returns. What listens for drags on the same node hears of them too.
class ScrollView : public Component, public DragHandler, public WheelHandler
{
public:
    // Once a frame in which the content moved or changed its size, whoever did it. Lists refill themselves by it.
    // Gets the normalised position.
    Signal<Vec2> onChange;

    Node* Content() const { return mContent; }
    void SetContent(Node* content) { mContent = content; }
    // The window; this node itself where none is named.
    Node* Viewport() const { return mViewport ? mViewport.Get() : GetNode(); }
    void SetViewport(Node* viewport) { mViewport = viewport; }

    // The directions in which a finger moves the content. They may be switched in the middle of a drag.
    bool IsHorizontal() const { return mIsHorizontal; }
    void SetIsHorizontal(bool isHorizontal) { mIsHorizontal = isHorizontal; }
    bool IsVertical() const { return mIsVertical; }
    void SetIsVertical(bool isVertical) { mIsVertical = isVertical; }

    // Whether it glides on when the finger lets go, and whether it can be pulled beyond its ends.
    bool HasInertia() const { return mHasInertia; }
    void SetHasInertia(bool hasInertia) { mHasInertia = hasInertia; }
    bool IsElastic() const { return mIsElastic; }
    void SetIsElastic(bool isElastic) { mIsElastic = isElastic; }

    // The content's anchored position.
    Vec2 Offset() const;
    void SetOffset(Vec2 offset);

    // From (0, 0), the left and lower end, to (1, 1), the right and upper one. Content that fits the window can't be
    // moved by it and is at its beginning: (0, 1).
    Vec2 NormalisedPosition() const;
    void SetNormalisedPosition(Vec2 position);
    void SetHorizontalPosition(float x) { SetNormalisedPosition({x, NormalisedPosition().y}); }
    void SetVerticalPosition(float y) { SetNormalisedPosition({NormalisedPosition().x, y}); }

    // Units a second.
    Vec2 Velocity() const { return mVelocity; }
    void SetVelocity(Vec2 velocity) { mVelocity = velocity; }
    void StopMovement() { mVelocity = {}; }
    bool IsDragging() const { return mIsDragging; }

    void OnDragPossible(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;
    void OnLateFrame() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("horizontal", &ScrollView::IsHorizontal, &ScrollView::SetIsHorizontal);
        d.Property("vertical", &ScrollView::IsVertical, &ScrollView::SetIsVertical);
        d.Property("inertia", &ScrollView::HasInertia, &ScrollView::SetHasInertia);
        d.Property("elastic", &ScrollView::IsElastic, &ScrollView::SetIsElastic);
        d.Stored("content", &ScrollView::mContent);
        d.Stored("viewport", &ScrollView::mViewport);
    }

private:
    // The content and the window on it, both as the window sees them.
    struct View
    {
        Rect window, content;
        friend bool operator==(const View&, const View&) = default;
    };
    View Look() const;
    // How far the content has to move to lie where it may rest.
    Vec2 WayHome(const View& view) const;
    bool Scrolls(int axis) const { return axis == 0 ? mIsHorizontal : mIsVertical; }

    void Pull(const View& view, Vec2 way);
    bool Glide(const View& view, float seconds); // false when all is at rest
    void StopAtEnds();
    void NoteDrag();
    Vec2 DragVelocity() const;

    Ref<Node> mContent, mViewport;
    bool mIsHorizontal = false, mIsVertical = true, mHasInertia = true, mIsElastic = true;

    bool mIsDragging = false;
    bool mIsHeld = false; // a finger rests on it and may begin to drag
    Vec2 mVelocity;
    Vec2 mLastPoint; // of the drag, as the window sees it

    struct Sample
    {
        double time;
        Vec2 point;
    };
    std::array<Sample, 8> mSamples{}; // where the finger was lately, the last one first
    int mSampleCount = 0;

    View mSeen; // at the last onChange
    bool mIsSeen = false;
};

}
