#include "engine/layout/LineGroup.h"

#include <algorithm>

namespace Engine {

static const RegisteredComponent<HorizontalGroup> sHorizontal("HorizontalGroup");
static const RegisteredComponent<VerticalGroup> sVertical("VerticalGroup");

Vec2 LineGroup::SizeOf(const Node& child) const
{
    if (!GivesWidth() && !GivesHeight())
        return child.Size();
    const Vec2 size = child.Size(), wish = Sized::WishOf(child).value_or(size);
    return {GivesWidth() ? wish.x : size.x, GivesHeight() ? wish.y : size.y};
}

// Texts are as high as their width makes them, so that comes first.
void LineGroup::GiveWidths(const std::vector<Node*>& children) const
{
    if (!mIsVertical || !mFillsWidth || !GivesHeight())
        return;
    for (Node* child : children) {
        const float height = child->Size().y;
        child->SetAnchors({0, 1}, {0, 1});
        child->SetSizeDelta({Room().x, height});
    }
}

Vec2 LineGroup::LineSize(const std::vector<Node*>& children) const
{
    Vec2 line;
    for (const Node* child : children) {
        const Vec2 size = SizeOf(*child);
        line = mIsVertical ? Vec2{std::max(line.x, size.x), line.y + size.y}
                           : Vec2{line.x + size.x, std::max(line.y, size.y)};
    }
    const float gaps = mSpacing * float(std::max(int(children.size()) - 1, 0));
    return line + (mIsVertical ? Vec2{0, gaps} : Vec2{gaps, 0});
}

Vec2 LineGroup::PreferredSize() const
{
    const std::vector<Node*> children = Arranged();
    GiveWidths(children);
    return LineSize(children) + PaddingSize();
}

void LineGroup::ArrangeChildren()
{
    const std::vector<Node*> children = Arranged();
    if (children.empty())
        return;
    GiveWidths(children);
    const Edges& padding = Padding();
    const Vec2 room = Room();
    const Vec2 spare = room - LineSize(children);
    // Along the line the spare room is shared by all, across it each child has its own.
    const bool fillsAlong = mIsVertical ? mFillsHeight : mFillsWidth;
    const float extra = fillsAlong ? (mIsVertical ? spare.y : spare.x) / float(children.size()) : 0;
    const Vec2 lead = Lead(Align());
    Vec2 corner{padding.left, padding.top};
    if (!fillsAlong)
        corner += mIsVertical ? Vec2{0, spare.y * lead.y} : Vec2{spare.x * lead.x, 0};
    for (Node* child : children) {
        Vec2 size = SizeOf(*child), place = corner;
        if (mIsVertical) {
            size = {mFillsWidth ? room.x : size.x, size.y + extra};
            place.x += (room.x - size.x) * lead.x;
            corner.y += size.y + mSpacing;
        } else {
            size = {size.x + extra, mFillsHeight ? room.y : size.y};
            place.y += (room.y - size.y) * lead.y;
            corner.x += size.x + mSpacing;
        }
        Place(*child, place, size);
    }
}

}
