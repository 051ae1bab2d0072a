/*
 * Checks that TrySetActive() goes by the node's own flag: a child of an inactive parent already
 * counts as inactive in the tree, yet must still be switched off. A null node is passed over.
 */
#include "framework/Toolbox/Extension/QelEngineExtension.h"

#include <gtest/gtest.h>

using Qel::QelEngineExtension;

TEST(QelEngineExtensionTest, ANodeIsSwitchedByItsOwnStateNotByThatOfTheTree)
{
    Engine::Node* parent = Engine::Node::Create("Parent");
    Engine::Node* child = Engine::Node::Create("Child", parent);
    parent->SetActive(false);
    QelEngineExtension::TrySetActive(child, false);
    EXPECT_FALSE(child->IsActive());
    parent->SetActive(true);
    EXPECT_FALSE(child->IsActiveInTree());
    QelEngineExtension::TrySetActive(static_cast<Engine::Node*>(nullptr), true);
    parent->Destroy();
}
