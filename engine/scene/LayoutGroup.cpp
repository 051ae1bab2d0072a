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
    for (const bool leads : {true, false}) {
        for (std::size_t i = 0; i < node.Components().size(); ++i) {
            LayoutGroup* group = GroupIn(node.Components()[i]);
            if (group && group->IsEnabled() && group->Leads() == leads)
                group->Arrange();
        }
    }
}

}
