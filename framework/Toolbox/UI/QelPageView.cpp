/*
 * Keeps a row of nodes around the middle of the view and moves them all through one number,
 * mLeftX. Drags, the glide to the middle and the played swipe of TurnPage() all end in MoveItem(),
 * which sends nodes round, places them and then picks the page in the middle. Slots count from the
 * left; they wrap onto m_Items through mLeftPageId and onto pages through mLeftPageIndex. Until
 * OnStarted() has measured the width, Moves() is false and nothing moves.
 */
#include "framework/Toolbox/UI/QelPageView.h"

#include "engine/input/Pointer.h"
#include "framework/Util/Control/QelGraphicRect.h"

#include <cmath>

namespace Qel {

using Engine::Node;

static const Engine::RegisteredComponent<QelPageView> sRegistered("QelPageView");

constexpr float SecondsPerPage = 0.3f;

// A finger's swipe over a view of that width, frame by frame.
constexpr float Swipe[] = {13, 49.8f, 93.1f, 67.1f, 93.1f, 86.6f, 101.7f, 108.2f, 49.8f, 30.3f};
constexpr float SwipeWidth = 720;

int QelPageView::LoopIndex(int idx, int total)
{
    // The remainder of a negative number is negative in C++, hence the second round: -1 of 7 gives
    // -1 + 7 = 6.
    return total == 0 ? idx : (idx % total + total) % total;
}

int QelPageView::LoopDiff(int center, int target, int total)
{
    // Expects both numbers within 0 and total - 1. From 6 to 0 of 7 way is -6 and other is 1, so
    // it is one step on. At equal length other wins.
    const int way = target - center, other = way < 0 ? way + total : way - total;
    return std::abs(way) < std::abs(other) ? way : other;
}

Node* QelPageView::ItemAt(int slot) const
{
    return m_Items.empty() ? nullptr : m_Items[std::size_t(LoopPageId(mLeftPageId + slot))].Get();
}

int QelPageView::PageAt(int slot) const
{
    return LoopPageIndex(mLeftPageIndex + slot);
}

// --- Life

void QelPageView::OnStarted()
{
    GetNode()->GetOrAdd<QelGraphicRect>(); // takes the finger between the pages too
    mRectWidth = GetNode()->Size().x;
    if (m_Items.empty())
        m_Items.assign(GetNode()->Children().begin(), GetNode()->Children().end());
    onInitViewPage();
    PlaceItems();
}

void QelPageView::OnEnabled()
{
    Engine::Pointer::Released().Add(this, &QelPageView::OnReleased);
    StartToCenter();
}

void QelPageView::OnDisabled()
{
    Engine::Pointer::Released().Remove({this, &QelPageView::OnReleased});
    StopMoving();
    // The release won't be heard any more, so the hold ends here. OnEnabled() brings a page that
    // was left halfway to its place.
    mIsHeld = false;
}

// --- Moving

void QelPageView::MoveItem(float way)
{
    if (!Moves() || way == 0 || !std::isfinite(way))
        return;
    const bool isMovingLeft = way < 0;
    const float half = mRectWidth / 2, border = mRectWidth * m_PivotX;
    mLeftX += way;
    // With a width of 900 and a takeover of 0.5, the left node goes round once mLeftX is below
    // -900, when it is wholly out of sight.
    while (isMovingLeft && mLeftX + half < -border)
        GoRound(1);
    while (!isMovingLeft && PlaceOf(SlotCount() - 1) - half > border)
        GoRound(-1);
    PlaceItems();
    FindCenter(isMovingLeft);
}

// The leftmost node becomes the rightmost one, or the other way round.
void QelPageView::GoRound(int steps)
{
    mLeftX += mRectWidth * float(steps);
    mLeftPageId = LoopPageId(mLeftPageId + steps);
    mLeftPageIndex = LoopPageIndex(mLeftPageIndex + steps);
    // The node in the middle stays the same, only its slot number shifts, so FindCenter() doesn't
    // take this for a new page.
    mCenterSlot -= steps;
    Render(steps > 0 ? SlotCount() - 1 : 0);
}

void QelPageView::PlaceItems()
{
    for (int slot = 0; slot < SlotCount(); ++slot) {
        if (Node* item = ItemAt(slot))
            item->SetLocalPosition({PlaceOf(slot), item->LocalPosition().y});
    }
}

// Where two come near enough, it is the one that is coming.
void QelPageView::FindCenter(bool isMovingLeft)
{
    int found = mCenterSlot;
    for (int i = 0; i < SlotCount(); ++i) {
        // The last match counts, so the search runs towards the side from which nodes come in.
        const int slot = isMovingLeft ? i : SlotCount() - 1 - i;
        if (std::abs(PlaceOf(slot)) < mRectWidth * m_PivotX)
            found = slot;
    }
    if (found == mCenterSlot)
        return;
    mCenterSlot = found;
    mCachePageIndex = PageAt(found);
    Render(found);
}

void QelPageView::Render(int slot)
{
    if (Node* item = ItemAt(slot))
        onItemRender(PageAt(slot), item);
}

// --- Under the finger

void QelPageView::OnDragPossible(const Engine::PointerEvent&)
{
    StopMoving();
    mIsHeld = true;
}

void QelPageView::OnDrag(const Engine::PointerEvent& event)
{
    if (!Moves())
        return;
    StopMoving();
    const float way = GetNode()->ToWorld().Inverse().Direction(event.delta).x;
    // How far the row has gone from page 0. This is clamped rather than the finger's way: on page
    // 0 a pull of 50 to the right gives -50, clamped to 0, and nothing moves.
    const float passed = float(mCachePageIndex) * mRectWidth - PlaceOf(mCenterSlot);
    MoveItem(passed - std::clamp(passed - way, 0.0f, float(TotalPageNum - 1) * mRectWidth));
}

// Also when it was a button on the page that had taken the press.
void QelPageView::OnReleased()
{
    if (std::exchange(mIsHeld, false))
        StartToCenter();
}

// --- By itself

void QelPageView::StopMoving()
{
    mGlide.Kill();
    mTurn.Stop();
    mTurnLeft = 0;
}

void QelPageView::StartToCenter()
{
    const float way = -PlaceOf(mCenterSlot);
    if (!Moves() || way == 0 || mGlide.IsRunning())
        return;
    mGlided = 0;
    // The tween tells the whole way so far, but MoveItem() wants the step since the last call,
    // which mGlided yields. Half a page takes 0.15 seconds.
    mGlide = Engine::Tween::FloatTo(
        this, [] { return 0.0f; }, [this](float glided) { MoveItem(glided - std::exchange(mGlided, glided)); }, way,
        std::abs(way) / mRectWidth * SecondsPerPage);
    mGlide.SetEase(Engine::Ease::OutQuad).OnComplete({this, [this] { MoveItem(-PlaceOf(mCenterSlot)); }});
}

// As a finger would do it. Whoever asks again before it is done isn't held up: the rest is taken in one step.
void QelPageView::TurnPage(float direction)
{
    if (!Moves())
        return;
    // Read before StopMoving(), which sets it to 0.
    const float rest = mTurnLeft;
    StopMoving();
    MoveItem(rest);
    MoveItem(-PlaceOf(mCenterSlot));
    mTurn = StartRoutine(Turn(direction));
}

Engine::Task<> QelPageView::Turn(float direction)
{
    const float scale = direction * mRectWidth / SwipeWidth;
    // The steps add up to 692.7 of 720, about 0.96 of a page, and StartToCenter() does the rest.
    // The sum is noted beforehand so that TurnPage() can finish a turn that it breaks off.
    for (const float step : Swipe)
        mTurnLeft += step * scale;
    for (const float step : Swipe) {
        mTurnLeft -= step * scale;
        MoveItem(step * scale);
        co_await Engine::NextFrame();
    }
    mTurnLeft = 0;
    StartToCenter();
}

}
