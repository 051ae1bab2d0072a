/*
 * Checks that a component of which a scene has one is found where it was placed and refused on a
 * second node.
 */
#include "framework/Factory/QelSceneSingleton.h"

#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

using Engine::Node;

namespace {

class Gardener : public Qel::QelSceneSingleton<Gardener>
{
public:
    static constexpr const char* NodeName = "Garden";
};

const Engine::RegisteredComponent<Gardener> sRegistered("Gardener");

}

TEST(QelSceneSingletonTest, TheSceneHasOneAtATime)
{
    Node* shed = Node::Create("Shed");
    const auto* placed = shed->Add<Gardener>();
    EXPECT_EQ(&Gardener::Instance(), placed) << "none is made where one stands already";

    Node* second = Node::Create("Second");
    second->Add<Gardener>();
    EXPECT_FALSE(second->Get<Gardener>());
    EXPECT_EQ(&Gardener::Instance(), placed);

    // With the placed one gone, the next Instance() makes its own node, named by NodeName.
    shed->Destroy();
    EXPECT_EQ(Gardener::Instance().GetNode()->Name(), "Garden");
    Gardener::Instance().GetNode()->Destroy();
    second->Destroy();
    Engine::Scene::Purge();
}
