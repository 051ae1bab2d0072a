#include "tests/game/Modules/UI/Common/View/ViewTest.h"

#include "engine/draw/Sprite.h"
#include "engine/input/Button.h"
#include "engine/motion/MotionFile.h"
#include "engine/scene/Scene.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"

#include <stdexcept>

namespace {

class ViewForm : public Lumara::UGuiForm
{
};
const Engine::RegisteredComponent<ViewForm> sViewForm("ViewForm");

}

void ViewTest::SetUp()
{
    PlayedGame::SetUp();
    Engine::Atlases::SetLoader([](const std::string&, const Engine::Atlases::Answer&) {}); // art isn't baked for tests
    for (const char* color : {"cream", "paper", "rose", "lilac", "gold", "scrim", "sky", "leaf", "coral"})
        Engine::DefineColor(color, {});
    Engine::MotionFile::SetModulesFolder("Assets/GameMain/CResources/Modules/");
    Engine::Templates::SetPartsFolder("Assets/GameMain/CResources/Modules/Common/Parts");
    mLoader = Engine::Node::Create("ResourceLoader");
    Qel::QelGameEntryBase::ResourceLoader = mLoader->Add<Qel::QelResourceLoaderComponent>();
    Qel::QelGameEntryBase::UI = mForms = Kit::Modules::Add<Kit::Forms>();
    mForms->SetRoot(&Engine::Scene::Root());
    mForms->SetGroupHelper("QelUGuiGroupHelper");
    mForms->AddGroup("Top", 4);
}

void ViewTest::TearDown()
{
    mLoader->Destroy();
    Engine::Atlases::SetLoader({});
    PlayedGame::TearDown();
}

void ViewTest::Press(const std::string& button) const
{
    const Engine::Node* node = Part(button);
    auto* found = node ? node->Get<Engine::Button>() : nullptr;
    if (!found)
        throw std::runtime_error(mForm->GetNode()->Name() + " has no button " + button);
    found->Click();
}
