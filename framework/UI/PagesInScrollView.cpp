/*
 * Turns the pages of a scroll view into normalised positions and works out which page a drag aims
 * at. ReadPages has to run first, as it finds the view and fills the list that the others search;
 * OnBeginDrag records where the drag began, and GetIndex compares that with where the content is
 * now.
 */
#include "framework/UI/PagesInScrollView.h"

#include "engine/input/ScrollView.h"

#include <algorithm>
#include <cmath>

namespace Qel {

using Engine::Node;

void PagesInScrollView::ReadPages()
{
    posList.clear();
    rect = GetNode()->Get<Engine::ScrollView>();
    const Node* content = rect ? rect->Content() : nullptr;
    if (!content)
        return;
    const float window = rect->Viewport()->Size().x;
    mHidden = content->Size().x - window;
    for (const Node* page : content->Children()) {
        const float middle = page->LocalPosition().x + page->GetRect().Center().x - content->GetRect().x;
        // Three pages of 100 in a window of 100 hide 200, so their middles at 50, 150 and 250 give
        // 0, 0.5 and 1.
        posList.push_back(mHidden > 0 ? std::clamp((middle - window / 2) / mHidden, 0.0f, 1.0f) : 0);
    }
}

Node* PagesInScrollView::PageNode(int page) const
{
    return rect && rect->Content() ? rect->Content()->ChildAt(page) : nullptr;
}

float PagesInScrollView::Position() const
{
    return rect ? rect->NormalisedPosition().x : 0;
}

void PagesInScrollView::MoveTo(float position)
{
    if (!rect)
        return;
    rect->StopMovement(); // this glide comes in place of its own
    rect->SetHorizontalPosition(position);
}

int PagesInScrollView::NearestTo(float position) const
{
    const auto isNearer = [position](float a, float b) { return std::abs(a - position) < std::abs(b - position); };
    // Without pages this gives 0, which is then no valid index for PositionOf.
    return int(std::min_element(posList.begin(), posList.end(), isNearer) - posList.begin());
}

int PagesInScrollView::GetIndex() const
{
    const float position = Position();
    const int near = NearestTo(position), from = NearestTo(startDragHorizontal);
    // With pages at 0, 0.5 and 1, a drag from 0 to 0.2 and a sensitivity of 1 aims at 0.4, and so
    // at the second page.
    const int aim = NearestTo(std::clamp(position + (position - startDragHorizontal) * sensitivity, 0.0f, 1.0f));
    return std::clamp(aim, std::min(near, from - 1), std::max(near, from + 1));
}

float PagesInScrollView::SwipeSpeed() const
{
    return rect && mHidden > 0 ? -rect->Velocity().x / mHidden : 0;
}

void PagesInScrollView::OnBeginDrag(const Engine::PointerEvent&)
{
    isDrag = true;
    startDragHorizontal = Position();
}

}
