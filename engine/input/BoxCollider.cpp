/*
 * Answers whether a point lies in a box by taking the point into the node's own space, where the
 * box is upright.
 */
#include "engine/input/BoxCollider.h"

#include "engine/scene/Node.h"

namespace Engine {

static const RegisteredComponent<BoxCollider> sRegistered("BoxCollider");

bool BoxCollider::Has(Vec2 worldPoint) const
{
    if (!IsLive())
        return false;
    const Node& node = *GetNode();
    // mOffset is the middle: offset 10 and size 4 reach from 8 to 12.
    const Rect box =
        mSize == Vec2() ? node.GetRect() : Rect{mOffset.x - mSize.x / 2, mOffset.y - mSize.y / 2, mSize.x, mSize.y};
    return box.Has(node.ToLocal(worldPoint));
}

}
