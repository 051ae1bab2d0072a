/*
 * Fills cells of one size row by row and tells how large the whole grid is. PreferredSize and
 * ArrangeChildren both ask ColumnsFor first, so they agree on the columns for the same room.
 */
#include "engine/layout/GridGroup.h"

#include <algorithm>

namespace Engine {

static const RegisteredComponent<GridGroup> sRegistered("GridGroup");

int GridGroup::ColumnsFor(int children) const
{
    if (mColumns > 0)
        return std::min(mColumns, std::max(children, 1));
    const float room = Room().x;
    const float step = std::max(mCell.x + mSpacing.x, 1.0f);
    // The last column has no spacing after it, so one is added to the room: cells of 100 with 10
    // between them fit 3 times into 320, as 330 / 110 is 3.
    return std::clamp(int((room + mSpacing.x + 0.01f) / step), 1, std::max(children, 1));
}

Vec2 GridGroup::GridSize(int children, int columns) const
{
    if (children == 0)
        return {};
    // Rounded up: 7 children in 3 columns take 3 rows.
    const int rows = (children + columns - 1) / columns;
    return (mCell + mSpacing) * Vec2{float(columns), float(rows)} - mSpacing;
}

Vec2 GridGroup::PreferredSize() const
{
    const int count = int(Arranged().size());
    return GridSize(count, ColumnsFor(count)) + PaddingSize();
}

void GridGroup::ArrangeChildren()
{
    const std::vector<Node*> children = Arranged();
    const int columns = ColumnsFor(int(children.size()));
    const Edges& padding = Padding();
    const Vec2 room = Room();
    const Vec2 corner =
        Vec2{padding.left, padding.top} + (room - GridSize(int(children.size()), columns)) * Lead(Align());
    for (int i = 0; i < int(children.size()); ++i) {
        const Vec2 place{float(i % columns), float(i / columns)};
        Place(*children[std::size_t(i)], corner + place * (mCell + mSpacing), mCell);
    }
}

}
