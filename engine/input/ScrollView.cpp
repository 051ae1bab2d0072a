#include "engine/input/ScrollView.h"

#include "engine/input/Pointer.h"
#include "engine/time/Clock.h"
#include "engine/time/Spring.h"

#include <algorithm>
#include <cmath>

namespace Engine {

static const RegisteredComponent<ScrollView> sRegistered("ScrollView");

namespace {

// The feel of it. Gliding loses this part of its speed in a second, e to the power of minus it.
constexpr float Friction = 2;
// How fast the content comes home from beyond an end.
constexpr float SpringRate = 13;
// The part of the finger's way that the content follows beyond an end, at first.
constexpr float Give = 0.55f;
// A touch on content that glides faster only stops it.
constexpr float FastGlide = 200;
constexpr float Standstill = 8;
constexpr float TopSpeed = 12000;
// Only the end of a swipe counts for its speed; a finger that rested this long before it let go has none.
constexpr double SwipeTime = 0.1, RestTime = 0.06;
constexpr float WheelStep = 140;

float& Part(Vec2& vector, int axis)
{
    return axis == 0 ? vector.x : vector.y;
}

float Part(const Vec2& vector, int axis)
{
    return axis == 0 ? vector.x : vector.y;
}

// Both give the way for a stretch of time, worked out exactly, so that they are the same at any frame rate.
float Slide(float& velocity, float seconds)
{
    const float rest = std::exp(-Friction * seconds), way = velocity * (1 - rest) / Friction;
    velocity = std::abs(velocity * rest) < Standstill ? 0 : velocity * rest;
    return way;
}

float Return(float& velocity, float beyond, float seconds)
{
    const float now = DrawnHome(beyond, velocity, SpringRate, seconds);
    if (std::abs(now) > 0.5f || std::abs(velocity) > Standstill)
        return now - beyond;
    velocity = 0;
    return -beyond;
}

// Pulled ever further, the content comes ever nearer to one window's length beyond its end. And the way back.
float Stretched(float way, float window)
{
    const float pull = std::abs(way) * Give / window;
    return std::copysign(window * pull / (pull + 1), way);
}

float Unstretched(float way, float window)
{
    const float part = std::min(std::abs(way) / window, 0.99f);
    return std::copysign(window / Give * part / (1 - part), way);
}

}

// --- Where things are

ScrollView::View ScrollView::Look() const
{
    const Node& window = *Viewport();
    const Rect own = mContent->GetRect();
    const Affine toWindow = window.ToWorld().Inverse() * mContent->ToWorld();
    const Vec2 low = toWindow({own.x, own.y}), high = toWindow({own.Right(), own.Top()});
    return {window.GetRect(), {low.x, low.y, high.x - low.x, high.y - low.y}};
}

Vec2 ScrollView::WayHome(const View& view) const
{
    const Vec2 pivot = mContent->Pivot();
    Vec2 way;
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(axis))
            continue;
        const float spare = Part(view.window.Size(), axis) - Part(view.content.Size(), axis);
        const float low = axis == 0 ? view.window.x - view.content.x : view.window.y - view.content.y;
        // Short content rests by its pivot: hung on its upper edge, it stays at the top.
        const float home = spare >= 0 ? low + spare * Part(pivot, axis) : std::clamp(0.0f, low + spare, low);
        if (std::abs(home) > 0.01f) // less is rounding
            Part(way, axis) = home;
    }
    return way;
}

Vec2 ScrollView::Offset() const
{
    return mContent ? mContent->AnchoredPosition() : Vec2();
}

void ScrollView::SetOffset(Vec2 offset)
{
    if (mContent)
        mContent->SetAnchoredPosition(offset);
}

Vec2 ScrollView::NormalisedPosition() const
{
    Vec2 position{0, 1};
    if (!mContent)
        return position;
    const View view = Look();
    const Vec2 hidden = view.content.Size() - view.window.Size();
    if (hidden.x > 0)
        position.x = (view.window.x - view.content.x) / hidden.x;
    if (hidden.y > 0)
        position.y = (view.window.y - view.content.y) / hidden.y;
    return position;
}

void ScrollView::SetNormalisedPosition(Vec2 position)
{
    if (!mContent)
        return;
    const View view = Look();
    const Vec2 hidden = view.content.Size() - view.window.Size();
    Vec2 way;
    if (hidden.x > 0 && std::isfinite(position.x))
        way.x = view.window.x - position.x * hidden.x - view.content.x;
    if (hidden.y > 0 && std::isfinite(position.y))
        way.y = view.window.y - position.y * hidden.y - view.content.y;
    SetOffset(Offset() + way);
}

// --- Under the finger

void ScrollView::OnDragPossible(const PointerEvent&)
{
    if (Length(mVelocity) > FastGlide)
        Pointer::DropClick();
    mVelocity = {};
    mIsHeld = true;
}

void ScrollView::OnBeginDrag(const PointerEvent& event)
{
    mIsDragging = true;
    mVelocity = {};
    // From here on, not from where the finger went down: the content sets off without a jump.
    mLastPoint = Viewport()->ToLocal(event.worldPoint);
    mSampleCount = 0;
    NoteDrag();
}

void ScrollView::OnDrag(const PointerEvent& event)
{
    if (!mIsDragging)
        return;
    const Vec2 point = Viewport()->ToLocal(event.worldPoint);
    const Vec2 way = point - mLastPoint;
    mLastPoint = point;
    NoteDrag();
    if (mContent && way != Vec2())
        Pull(Look(), way);
}

// Step by step, so that directions may be switched, and the content be moved or refilled, in the middle of a drag.
void ScrollView::Pull(const View& view, Vec2 way)
{
    const Vec2 home = WayHome(view);
    Vec2 offset = Offset();
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(axis))
            continue;
        const float window = std::max(Part(view.window.Size(), axis), 1.0f);
        // The way home is counted from the content, what is stretched from the end.
        const float beyond = -Part(home, axis);
        Vec2 moved;
        Part(moved, axis) = Part(way, axis) + Unstretched(beyond, window) - beyond;
        const Rect& content = view.content;
        const View pulled{view.window, {content.x + moved.x, content.y + moved.y, content.width, content.height}};
        const float now = -Part(WayHome(pulled), axis);
        Part(offset, axis) += Part(moved, axis) - now + (mIsElastic ? Stretched(now, window) : 0);
    }
    SetOffset(offset);
}

void ScrollView::OnEndDrag(const PointerEvent&)
{
    if (!mIsDragging)
        return;
    mIsDragging = false;
    mVelocity = mHasInertia ? DragVelocity() : Vec2();
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(axis))
            Part(mVelocity, axis) = 0;
    }
}

void ScrollView::NoteDrag()
{
    std::copy_backward(mSamples.begin(), mSamples.end() - 1, mSamples.end());
    mSamples[0] = {Clock::RealTime(), mLastPoint};
    mSampleCount = std::min(mSampleCount + 1, int(mSamples.size()));
}

Vec2 ScrollView::DragVelocity() const
{
    const double now = Clock::RealTime();
    int oldest = mSampleCount - 1;
    while (oldest > 0 && now - mSamples[std::size_t(oldest)].time > SwipeTime)
        --oldest;
    if (oldest <= 0 || now - mSamples[0].time > RestTime)
        return {};
    const Sample& first = mSamples[std::size_t(oldest)];
    const float seconds = float(mSamples[0].time - first.time);
    if (seconds <= 0)
        return {};
    const Vec2 velocity = (mSamples[0].point - first.point) / seconds;
    return velocity * std::min(1.0f, TopSpeed / std::max(Length(velocity), 1.0f));
}

void ScrollView::OnWheel(const PointerEvent& event)
{
    if (!mContent || (!mIsHorizontal && !mIsVertical))
        return;
    mVelocity = {};
    // Most wheels know one direction only; it moves a horizontal list too.
    const Vec2 steps = event.wheel;
    const Vec2 way = mIsVertical ? Vec2{0, -steps.y} : Vec2{steps.y - steps.x, 0};
    SetOffset(Offset() + way * WheelStep);
    SetOffset(Offset() + WayHome(Look()));
}

// --- On its own

void ScrollView::OnLateFrame()
{
    if (!mContent)
        return;
    mIsHeld = mIsHeld && Pointer::IsPressed();
    View view = Look();
    if (!mIsDragging && !mIsHeld && Glide(view, Clock::RealDeltaTime()))
        view = Look();
    if (mIsSeen && view == mSeen)
        return;
    mIsSeen = true;
    mSeen = view;
    onChange(NormalisedPosition());
}

bool ScrollView::Glide(const View& view, float seconds)
{
    const Vec2 home = WayHome(view);
    if (mVelocity == Vec2() && home == Vec2())
        return false;
    Vec2 offset = Offset();
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(axis))
            continue;
        const float beyond = -Part(home, axis);
        Part(offset, axis) +=
            beyond == 0 ? Slide(Part(mVelocity, axis), seconds) : Return(Part(mVelocity, axis), beyond, seconds);
    }
    SetOffset(offset);
    if (!mIsElastic)
        StopAtEnds();
    return true;
}

void ScrollView::StopAtEnds()
{
    const Vec2 home = WayHome(Look());
    SetOffset(Offset() + home);
    mVelocity = {home.x == 0 ? mVelocity.x : 0, home.y == 0 ? mVelocity.y : 0};
}

void ScrollView::OnDisabled()
{
    mIsDragging = mIsHeld = false;
    mVelocity = {};
}

}
