/*
 * Does the part of arranging that is the same for every pattern: picks the active children,
 * settles the group's own size and hangs a child at a corner.
 */
#include "engine/layout/ChildGroup.h"

#include "engine/layout/SizeFitter.h"

#include <algorithm>

namespace Engine {

void ChildGroup::SetPadding(const Edges& padding)
{
    Change(mPadding, padding);
}

void ChildGroup::SetAlign(Alignment align)
{
    Change(mAlign, align);
}

void ChildGroup::Arrange()
{
    // Has to come first, as the children are placed in the room that this size leaves.
    if (mHasOwnSize)
        SizeFitter::Fit(*GetNode(), true, true);
    ArrangeChildren();
}

std::vector<Node*> ChildGroup::Arranged() const
{
    std::vector<Node*> children;
    std::copy_if(GetNode()->Children().begin(), GetNode()->Children().end(), std::back_inserter(children),
                 [](const Node* child) { return child->IsActive(); });
    return children;
}

void ChildGroup::Place(Node& child, Vec2 corner, Vec2 size)
{
    const Vec2 pivot = child.Pivot();
    child.SetAnchors({0, 1}, {0, 1});
    child.SetSizeDelta(size);
    // A child of 100 by 50 with its pivot in the middle and its corner at (10, 20) gets (60, -45).
    child.SetAnchoredPosition({corner.x + pivot.x * size.x, -corner.y - (1 - pivot.y) * size.y});
}

}
