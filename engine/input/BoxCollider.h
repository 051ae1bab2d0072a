#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

namespace Engine {

// A rectangle that can be asked whether a point of the world lies in it. It moves, turns and grows with its node.
class BoxCollider : public Component
{
public:
    // Its size and its middle as seen from the pivot; without a size it is the node's own rectangle.
    Vec2 Size() const { return mSize; }
    void SetSize(Vec2 size) { mSize = size; }
    Vec2 Offset() const { return mOffset; }
    void SetOffset(Vec2 offset) { mOffset = offset; }

    // Never while it is switched off or hidden.
    bool Has(Vec2 worldPoint) const;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("boxSize", &BoxCollider::Size, &BoxCollider::SetSize);
        d.Property("boxOffset", &BoxCollider::Offset, &BoxCollider::SetOffset);
    }

private:
    Vec2 mSize, mOffset;
};

}
