#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Node;

// What arranges the children of its node or fits the node to them. It is asked when a rectangle below is read after
// something changed, so nobody ever sees an old arrangement, on hidden nodes either. Switched off, it leaves everything
// where it is.
class LayoutGroup : public Component
{
public:
    virtual void Arrange() = 0;
    // Whether it comes before the others on its node: the size of the node before what fills it.
    virtual bool Leads() const { return false; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

    static void ArrangeAll(Node& node);
};

// Anything that knows how large it would like to be: texts, images, layout groups.
class Sized
{
public:
    virtual ~Sized() = default;
    virtual Vec2 PreferredSize() const = 0;
    // The largest that anything on a node would like to have; nothing where nobody minds.
    static std::optional<Vec2> WishOf(const Node& node);

    // Whether it gives its node the size that it prefers, as layouts want it where they name none.
    virtual void SetHasOwnSize(bool hasOwnSize) { (void)hasOwnSize; }
};

}
