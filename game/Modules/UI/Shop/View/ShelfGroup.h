#pragma once

#include "engine/layout/ChildGroup.h"

namespace Lumara {

// A heading, and below it goods in rows. Each row shares the whole width, so what is left for the last one has more
// room: there stand the largest packs. On a tablet goods that would stretch keep to the middle.
class ShelfGroup : public Engine::ChildGroup
{
public:
    ShelfGroup() : ChildGroup(Engine::Alignment::Top) {}

    int Columns() const { return mColumns; }
    void SetColumns(int columns) { Change(mColumns, columns); }
    float WidestRow() const { return mWidestRow; } // 0 for any width
    void SetWidestRow(float width) { Change(mWidestRow, width); }

    bool GivesWidth() const override { return true; }
    bool GivesHeight() const override { return false; }

    Engine::Vec2 PreferredSize() const override;

    static void Describe(auto& d)
    {
        d.template Base<ChildGroup>();
        d.Property("columns", &ShelfGroup::Columns, &ShelfGroup::SetColumns);
        d.Property("widestRow", &ShelfGroup::WidestRow, &ShelfGroup::SetWidestRow);
    }

protected:
    void ArrangeChildren() override;

private:
    using Row = std::vector<Engine::Node*>;
    std::vector<Row> Rows() const;
    static float HeightOf(const Row& row);

    int mColumns = 3;
    float mWidestRow = 0;
};

}
