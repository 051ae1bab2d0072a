/*
 * Ties layout groups to their node, runs them in two passes when Node::ResolveLayouts asks, and
 * gathers the size wishes of a node's components.
 */
#include "engine/scene/LayoutGroup.h"

#include "engine/scene/Node.h"

namespace Engine {

namespace {

LayoutGroup* GroupIn(Component* component)
{
    return component->IsAlive() ? dynamic_cast<LayoutGroup*>(component) : nullptr;
}

}

void LayoutGroup::OnCreated()
{
    GetNode()->SetLayout(this);
}

void LayoutGroup::OnEnabled()
{
    GetNode()->MarkLayout();
}

// Hands the node to another living group on it, the last in the list if there are several, or to
// none.
void LayoutGroup::OnDestroyed()
{
    LayoutGroup* left = nullptr;
    for (Component* component : GetNode()->Components()) {
        if (component != this && GroupIn(component))
            left = GroupIn(component);
    }
    GetNode()->SetLayout(left);
}

void LayoutGroup::ArrangeAll(Node& node)
{
    // Leading groups settle the node's size first, as the others measure it.
    for (const bool leads : {true, false}) {
        for (std::size_t i = 0; i < node.Components().size(); ++i) {
            LayoutGroup* group = GroupIn(node.Components()[i]);
            if (group && group->IsEnabled() && group->Leads() == leads)
                group->Arrange();
        }
    }
}

std::optional<Vec2> Sized::WishOf(const Node& node)
{
    std::optional<Vec2> wish;
    for (Component* component : node.Components()) {
        const auto* sized = dynamic_cast<const Sized*>(component);
        if (!sized || !component->IsEnabled())
            continue;
        // The larger on each axis: 80 by 20 and 50 by 40 give 80 by 40.
        const Vec2 size = sized->PreferredSize(), before = wish.value_or(Vec2());
        wish = {std::max(before.x, size.x), std::max(before.y, size.y)};
    }
    return wish;
}

}
