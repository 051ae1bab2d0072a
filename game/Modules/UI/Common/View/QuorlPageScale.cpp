/*
 * Glides a scroll view to a page and keeps the pages' looks in step with the movement. Glides
 * begin in GlideTo, which sets the target and restarts the clock; OnFrame then moves the content
 * by a spring until the time is up. mTurn chooses how the looks are found: at 0 ShowWay derives
 * them from the position, otherwise they follow the time since a button was pressed.
 */
#include "game/Modules/UI/Common/View/QuorlPageScale.h"

#include "engine/time/Clock.h"
#include "engine/time/Spring.h"

#include <algorithm>
#include <cmath>

namespace Lumara {

static const Engine::RegisteredComponent<QuorlPageScale> sRegistered("QuorlPageScale");

// The spring is stiffer at the end, so that the page doesn't creep to its place.
constexpr float StiffAfter = 0.7f, GlideSeconds = 1, Stiffer = 4;

void QuorlPageScale::OnEnabled()
{
    ReadPages();
    isAutoMove = isDrag = false;
    mTurn = 0;
    // Brings each page to the same starting looks; ShowWay then corrects the nearest page and its
    // neighbours.
    for (int page = 0; page < GetPageCount(); ++page)
        RefreshCell(page, false, 0);
    ShowWay();
}

// --- Where to

void QuorlPageScale::SetPageIndex(int index)
{
    currentPageIndex = index;
    OnPageChanged(index);
}

void QuorlPageScale::pageTo(int index)
{
    if (index >= 0 && index < GetPageCount())
        GlideTo(index);
}

void QuorlPageScale::Turn(int direction)
{
    // A negative index means that no page was chosen yet, so the nearest one counts. Without
    // pages, -1 stays and the range check below returns for either direction.
    const int from = currentPageIndex < 0 && GetPageCount() > 0 ? NearestTo(Position()) : currentPageIndex;
    const int to = from + direction;
    if (to < 0 || to >= GetPageCount())
        return;
    GlideTo(to);
    // Set after GlideTo, which clears it.
    mTurn = direction;
    mStartIndex = from;
}

void QuorlPageScale::GlideTo(int page)
{
    // xVelocity isn't reset, so a glide that interrupts another goes on from its speed.
    targethorizontal = PositionOf(page);
    startTime = 0;
    isAutoMove = true;
    mTurn = 0;
    SetPageIndex(page);
}

// --- Under the finger

void QuorlPageScale::OnBeginDrag(const Engine::PointerEvent& event)
{
    PagesInScrollView::OnBeginDrag(event);
    isAutoMove = false;
    mTurn = 0;
}

void QuorlPageScale::OnDrag(const Engine::PointerEvent&)
{
    ShowWay();
}

void QuorlPageScale::OnEndDrag(const Engine::PointerEvent&)
{
    isDrag = false;
    if (GetPageCount() == 0)
        return;
    const float speed = SwipeSpeed();
    GlideTo(GetIndex());
    // It goes on as fast as the finger went, but not beyond the page.
    const float way = targethorizontal - Position(), fastest = way * SpringRate();
    // With smoothTime 0.3 the rate is about 6.7, so 0.25 still to go allows at most about 1.67: a
    // speed of 3 becomes 1.67, and one of -1, away from the page, becomes 0. The min and max keep
    // the bounds in order when the way is negative.
    xVelocity = std::clamp(speed, std::min(fastest, 0.0f), std::max(fastest, 0.0f));
}

// --- On its way

void QuorlPageScale::OnFrame()
{
    if (!isAutoMove || isDrag)
        return;
    const float seconds = Engine::Clock::DeltaTime();
    startTime += seconds;
    const float rate = SpringRate() * (startTime < StiffAfter ? 1 : Stiffer);
    const float rest = Engine::DrawnHome(Position() - targethorizontal, xVelocity, rate, seconds);
    isAutoMove = startTime < GlideSeconds;
    // The last step goes exactly to the target, whatever distance the spring has left.
    MoveTo(isAutoMove ? targethorizontal + rest : targethorizontal);
    if (mTurn == 0)
        ShowWay();
    else
        ShowChange(mStartIndex, mTurn, std::min(startTime / changeTime, 1.0f));
}

void QuorlPageScale::ShowWay() const
{
    if (GetPageCount() == 0)
        return;
    const float position = Position();
    const int page = NearestTo(position);
    // Turns the distance into a part of one page's way: with five pages, 0.05 beyond the nearest
    // one gives 0.05 * 4 = 0.2, so that page is 20% left and the next 20% arrived.
    const float way = (position - PositionOf(page)) * float(GetPageCount() - 1);
    ShowChange(page, way > 0 ? 1 : -1, std::abs(way));
}

void QuorlPageScale::ShowChange(int from, int direction, float percent) const
{
    RefreshCell(from, true, percent);
    RefreshCell(from + direction, false, percent);
    // The page on the far side is put back to 0, so that a quick swipe doesn't leave it half
    // changed. Either neighbour may lie beyond the ends; RefreshCell skips a page without a node.
    RefreshCell(from - direction, false, 0);
}

void QuorlPageScale::RefreshCell(int page, bool small, float percent) const
{
    const Engine::Node* node = PageNode(page);
    if (auto* cell = node ? node->Get<QuorlPageCell>() : nullptr)
        cell->RefreshCellProperty(page, small, percent);
}

}
