#pragma once

#include "engine/layout/ChildGroup.h"

namespace Engine {

// Children one after another. They keep their own size unless the group is told to give it: `fit` gives them what they
// would like to have, `fill` shares out all the room there is.
class LineGroup : public ChildGroup
{
public:
    float Spacing() const { return mSpacing; }
    void SetSpacing(float spacing) { Change(mSpacing, spacing); }

    bool FitsWidth() const { return mFitsWidth; }
    void SetFitsWidth(bool fits) { Change(mFitsWidth, fits); }
    bool FitsHeight() const { return mFitsHeight; }
    void SetFitsHeight(bool fits) { Change(mFitsHeight, fits); }
    bool FillsWidth() const { return mFillsWidth; }
    void SetFillsWidth(bool fills) { Change(mFillsWidth, fills); }
    bool FillsHeight() const { return mFillsHeight; }
    void SetFillsHeight(bool fills) { Change(mFillsHeight, fills); }

    bool GivesWidth() const override { return mFitsWidth || mFillsWidth; }
    bool GivesHeight() const override { return mFitsHeight || mFillsHeight; }

    Vec2 PreferredSize() const override;

    static void Describe(auto& d)
    {
        d.template Base<ChildGroup>();
        d.Property("spacing", &LineGroup::Spacing, &LineGroup::SetSpacing);
        d.Property("fitWidth", &LineGroup::FitsWidth, &LineGroup::SetFitsWidth);
        d.Property("fitHeight", &LineGroup::FitsHeight, &LineGroup::SetFitsHeight);
        d.Property("fillWidth", &LineGroup::FillsWidth, &LineGroup::SetFillsWidth);
        d.Property("fillHeight", &LineGroup::FillsHeight, &LineGroup::SetFillsHeight);
    }

protected:
    LineGroup(bool isVertical, Alignment align) : ChildGroup(align), mIsVertical(isVertical) {}
    void ArrangeChildren() override;

private:
    Vec2 SizeOf(const Node& child) const;
    void GiveWidths(const std::vector<Node*>& children) const;
    // The size of all children in a line, without padding.
    Vec2 LineSize(const std::vector<Node*>& children) const;

    bool mIsVertical;
    float mSpacing = 0;
    bool mFitsWidth = false, mFitsHeight = false, mFillsWidth = false, mFillsHeight = false;
};

// From left to right, in the middle of its height.
class HorizontalGroup : public LineGroup
{
public:
    HorizontalGroup() : LineGroup(false, Alignment::Left) {}
};

// From top to bottom, in the middle of its width.
class VerticalGroup : public LineGroup
{
public:
    VerticalGroup() : LineGroup(true, Alignment::Top) {}
};

}
