/*
 * Describes a grid by its cell size, spacing and number of columns. Their setters go through
 * Change, so a new value marks the layout and an equal one does nothing; padding and alignment
 * come from ChildGroup.
 */
#pragma once

#include "engine/layout/ChildGroup.h"

namespace Engine {

// Children of one size in rows, from the upper left.
class GridGroup : public ChildGroup
{
public:
    GridGroup() : ChildGroup(Alignment::TopLeft) {}

    Vec2 Cell() const { return mCell; }
    void SetCell(Vec2 size) { Change(mCell, size); }
    Vec2 Spacing() const { return mSpacing; }
    void SetSpacing(Vec2 spacing) { Change(mSpacing, spacing); }
    // 0 for as many as fit.
    int Columns() const { return mColumns; }
    // A number below 0 works like 0.
    void SetColumns(int columns) { Change(mColumns, columns); }

    // Both are true because each child is given the cell as its size.
    bool GivesWidth() const override { return true; }
    bool GivesHeight() const override { return true; }

    Vec2 PreferredSize() const override;

    static void Describe(auto& d)
    {
        d.template Base<ChildGroup>();
        d.Property("cell", &GridGroup::Cell, &GridGroup::SetCell);
        d.Property("spacing", &GridGroup::Spacing, &GridGroup::SetSpacing);
        d.Property("columns", &GridGroup::Columns, &GridGroup::SetColumns);
    }

protected:
    void ArrangeChildren() override;

private:
    // Gives at least 1, even without children, since the rows are found by dividing by it.
    int ColumnsFor(int children) const;
    // Leaves out the padding, which PreferredSize adds.
    Vec2 GridSize(int children, int columns) const;

    Vec2 mCell{100, 100}, mSpacing;
    int mColumns = 0;
};

}
