/*
 * Shows, hides and attaches entities through the Entities module and checks under which node and
 * at which place they end up, then checks how listed components are looked up. The fixture adds
 * the module and the templates for each test and gathers the error messages in one string.
 * Errors() hands that string over and empties it, so each check sees just what was logged since
 * the one before.
 */
#include "framework/Toolbox/Entity/Entity.h"

#include "engine/base/Log.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "framework/Toolbox/Component/QelComponentAutoBindTool.h"
#include "framework/Toolbox/Entity/EntityExtensionBase.h"
#include "framework/Toolbox/Entity/HQelEntityLogic.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;
using namespace Qel;

namespace {

class Hat : public Entity
{
};
// The name under which the <Hat> tag in the templates finds this class.
const RegisteredComponent<Hat> sHat("Hat");

class HatData : public EntityDataAutoId
{
public:
    HatData() : EntityDataAutoId(5) {}
};

class EntityTest : public FreshGame
{
protected:
    void SetUp() override
    {
        FreshGame::SetUp();
        entities = Kit::Modules::Add<Kit::Entities>();
        Templates::Define("Hat", R"(<Hat><Node name="Band"/></Hat>)");
        Templates::Define("Scripted", "<HQelEntityLogic/>");
        // The listener holds this fixture, so TearDown() has to remove it before the fixture goes.
        // The ";" after each message lets a test check their number and order too.
        mListener = AddLogListener([this](LogKind kind, std::string_view message, std::string_view) {
            if (kind == LogKind::Error)
                mErrors += std::string(message) + ";";
        });
    }
    void TearDown() override
    {
        RemoveLogListener(mListener);
        FreshGame::TearDown();
    }

    Entity* Show(HatData& data)
    {
        // Show() takes data of more than one type, even a string further down, so the pointer is
        // handed over as EntityData* and not as HatData*.
        return static_cast<Entity*>(entities->Show(data.Id(), "Hat", "Hats", static_cast<EntityData*>(&data)));
    }
    std::string Errors() { return std::exchange(mErrors, {}); }

    Kit::Entities* entities = nullptr;

private:
    int mListener = 0;
    std::string mErrors;
};

}

TEST_F(EntityTest, StandsWhereItsDataSay)
{
    HatData first, second;
    // Ids are dealt out downwards, and GenerateSerialId() draws from the same row: after first and
    // first - 1 it gives first - 2.
    EXPECT_EQ(second.Id(), first.Id() - 1);
    EXPECT_EQ(EntityExtensionBase::GenerateSerialId(), first.Id() - 2);

    first.SetPosition({3, 4, 0});
    Entity* hat = Show(first);
    EXPECT_EQ(hat->GetNode()->Name(), "[Entity " + std::to_string(first.Id()) + "]");
    EXPECT_EQ(hat->GetNode()->LocalPosition(), (Vec2{3, 4}));
    EXPECT_EQ(EntityExtensionBase::GetGameEntity(*entities, first.Id()), hat);
    entities->Hide(first.Id());
    EXPECT_FALSE(hat->GetNode()->IsActive());
    // Hiding keeps the instance, so the next one shown gets the same object under a new id.
    EXPECT_EQ(Show(second), hat) << "used again";
    EXPECT_EQ(Errors(), "");

    HQelEntityData scripted;
    scripted.Fill(7, 1, "Rabbit", 1);
    scripted.SetPosition({1, 2, 0});
    const auto* logic = entities->Show(7, "Scripted", "Hats", &scripted);
    EXPECT_EQ(logic->GetNode()->LocalPosition(), (Vec2{1, 2}));
    entities->Hide(7);
    // Data of the wrong type are reported as an error, and the node stays at (1, 2) where the last
    // good data put it.
    entities->Show(7, "Scripted", "Hats", "something else");
    EXPECT_EQ(logic->GetNode()->LocalPosition(), (Vec2{1, 2}));
    EXPECT_EQ(Errors(), "Entity data is invalid.;");
}

TEST_F(EntityTest, GoesBackToItsGroupWhenItIsHidden)
{
    HatData data[3];
    Entity* hats[3];
    for (int i = 0; i < 3; ++i)
        hats[i] = Show(data[i]);
    const Node* group = hats[0]->GroupNode();

    EntityExtensionBase::AttachEntity(*entities, *hats[1], hats[0]->Id(), "Band");
    EXPECT_EQ(hats[1]->GetNode()->Parent(), hats[0]->GetNode()->Find("Band"));
    // hats[1] already hangs on hats[0], so the opposite link would close a circle.
    EXPECT_THROW(entities->Attach(hats[0]->Id(), hats[1]->Id(), ""), std::logic_error) << "a ring";
    // HideEntity() goes by the parent named in the data: with an entity there it detaches from it,
    // with a transform it leaves that node, and either way the node is back under its group.
    data[1].SetParentEntityId(hats[0]->Id());
    EntityExtensionBase::HideEntity(*entities, *hats[1]);
    EXPECT_EQ(hats[1]->GetNode()->Parent(), group);

    Node* shelf = Node::Create("Shelf");
    hats[2]->GetNode()->SetParent(shelf);
    data[2].SetParentTransform(shelf);
    EntityExtensionBase::HideEntity(*entities, *hats[2]);
    EXPECT_EQ(hats[2]->GetNode()->Parent(), group);

    // With both parents it only leaves the entity.
    Show(data[2])->GetNode()->SetParent(shelf);
    data[2].SetParentEntityId(hats[0]->Id());
    EntityExtensionBase::HideEntity(*entities, *hats[2]);
    EXPECT_EQ(hats[2]->GetNode()->Parent(), shelf);
    shelf->Destroy();

    // More than one hidden hat is waiting by now, so the pointer is taken anew.
    hats[1] = Show(data[1]);
    entities->Attach(hats[1]->Id(), hats[0]->Id(), "");
    // Hiding a parent hides what is attached to it, though only hats[0] is named.
    entities->Hide(hats[0]->Id());
    EXPECT_FALSE(entities->Has(data[1].Id())) << "it can't be seen any more";
    // No entity has this id, and the call has to put up with that.
    EntityExtensionBase::ForceHideEntity(*entities, 12345);
}

TEST_F(EntityTest, ListedComponentsAreFoundByPlaceAndKind)
{
    // The list holds one component, the Text at index 0. Index 1 is past its end, and a Hat at
    // index 0 is of the wrong kind; both give null and log one error, first for the index, then
    // for the type.
    Templates::Define("Bound", R"(<Node with="QelComponentAutoBindTool" bind="Title"><Text name="Title"/></Node>)");
    Node* node = Templates::Instantiate("Bound", nullptr);
    const auto* tool = node->Get<QelComponentAutoBindTool>();
    EXPECT_EQ(tool->GetBindComponent<Text>(0), node->Find("Title")->Get<Text>());
    EXPECT_EQ(Errors(), "");
    EXPECT_EQ(tool->GetBindComponent<Text>(1), nullptr);
    EXPECT_EQ(tool->GetBindComponent<Hat>(0), nullptr);
    EXPECT_EQ(Errors(), "索引无效;类型无效;");
    node->Destroy();
}
