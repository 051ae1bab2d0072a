#pragma once

#include "engine/base/Alignment.h"
#include "engine/scene/LayoutGroup.h"
#include "engine/scene/Node.h"

#include <vector>

namespace Engine {

// What all arrangements of children share. Only active children take part. Each is hung on the upper left corner of the
// group, so its anchored position counts from there; when the group is switched off, it stays where it is.
class ChildGroup : public LayoutGroup, public Sized
{
public:
    const Edges& Padding() const { return mPadding; }
    void SetPadding(const Edges& padding);
    // Where the children stand in the room that they don't fill.
    Alignment Align() const { return mAlign; }
    void SetAlign(Alignment align);

    // A group that was given no size in its layout is as large as its children need.
    bool HasOwnSize() const { return mHasOwnSize; }
    void SetHasOwnSize(bool hasOwnSize) override { Change(mHasOwnSize, hasOwnSize); }

    // Whether it gives its children their width or height; a child doesn't fit itself in that direction then.
    virtual bool GivesWidth() const = 0;
    virtual bool GivesHeight() const = 0;

    void Arrange() final;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("padding", &ChildGroup::Padding, &ChildGroup::SetPadding);
        d.Property("childAlign", &ChildGroup::Align, &ChildGroup::SetAlign);
        d.Property("ownSize", &ChildGroup::HasOwnSize, &ChildGroup::SetHasOwnSize);
    }

protected:
    explicit ChildGroup(Alignment align) : mAlign(align) {}

    virtual void ArrangeChildren() = 0;

    std::vector<Node*> Arranged() const;
    Vec2 PaddingSize() const { return {mPadding.left + mPadding.right, mPadding.bottom + mPadding.top}; }
    Vec2 Room() const { return GetNode()->Size() - PaddingSize(); }
    // `corner` is the way from the group's upper left corner to the child's, y downwards.
    static void Place(Node& child, Vec2 corner, Vec2 size);

    template <class T>
    void Change(T& field, const T& value)
    {
        if (field == value)
            return;
        field = value;
        GetNode()->MarkLayout();
    }

private:
    Edges mPadding;
    Alignment mAlign;
    bool mHasOwnSize = false;
};

}
