#include "engine/layout/ChildGroup.h"

#include "engine/layout/SizeFitter.h"

#include <algorithm>

namespace Engine {

void ChildGroup::SetPadding(const Edges& padding)
{
    Change(mPadding, padding);
}

void ChildGroup::SetAlign(ChildAlign align)
{
    Change(mAlign, align);
}

void ChildGroup::Arrange()
{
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

Vec2 ChildGroup::WishOf(const Node& child)
{
    Vec2 wish;
    bool hasWish = false;
    for (Component* component : child.Components()) {
        const auto* sized = dynamic_cast<const Sized*>(component);
        if (!sized || !component->IsEnabled())
            continue;
        const Vec2 size = sized->PreferredSize();
        wish = {std::max(wish.x, size.x), std::max(wish.y, size.y)};
        hasWish = true;
    }
    return hasWish ? wish : child.Size();
}

Vec2 ChildGroup::Lead() const
{
    return {float(int(mAlign) % 3) / 2, float(int(mAlign) / 3) / 2};
}

void ChildGroup::Place(Node& child, Vec2 corner, Vec2 size)
{
    const Vec2 pivot = child.Pivot();
    child.SetAnchors({0, 1}, {0, 1});
    child.SetSizeDelta(size);
    child.SetAnchoredPosition({corner.x + pivot.x * size.x, -corner.y - (1 - pivot.y) * size.y});
}

}
