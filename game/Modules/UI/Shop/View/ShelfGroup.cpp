/*
 * Lays out a heading and rows of goods below it. PreferredSize and ArrangeChildren both take their
 * rows from Rows, so the height asked for fits what is placed.
 */
#include "game/Modules/UI/Shop/View/ShelfGroup.h"

#include <algorithm>

using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<ShelfGroup> sRegistered("ShelfGroup");

std::vector<ShelfGroup::Row> ShelfGroup::Rows() const
{
    std::vector<Row> rows;
    for (Engine::Node* child : Arranged()) {
        // The heading always has the first row to itself. With three columns, six children make
        // rows of 1, 3 and 2.
        const bool isHeadingAbove = rows.size() == 1;
        if (rows.empty() || isHeadingAbove || int(rows.back().size()) >= mColumns)
            rows.emplace_back();
        rows.back().push_back(child);
    }
    return rows;
}

float ShelfGroup::HeightOf(const Row& row)
{
    float height = 0;
    for (const Engine::Node* child : row)
        height = std::max(height, child->SizeDelta().y);
    return height;
}

Vec2 ShelfGroup::PreferredSize() const
{
    float height = 0;
    for (const Row& row : Rows())
        height += HeightOf(row);
    return Vec2{GetNode()->SizeDelta().x, height} + Vec2{0, PaddingSize().y};
}

void ShelfGroup::ArrangeChildren()
{
    // A room of 1000 with a widest row of 800 leaves 100 free on either side, and a row of two
    // gets 400 for each child.
    const float wide = mWidestRow > 0 ? std::min(mWidestRow, Room().x) : Room().x;
    Vec2 corner{Padding().left + (Room().x - wide) / 2, Padding().top};
    for (const Row& row : Rows()) {
        const float width = wide / float(row.size());
        for (std::size_t i = 0; i < row.size(); ++i)
            Place(*row[i], corner + Vec2{float(i) * width, 0}, {width, row[i]->SizeDelta().y});
        corner.y += HeightOf(row);
    }
}

}
