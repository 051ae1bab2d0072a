#include "tests/game/Modules/UI/Common/View/ViewTest.h"

#include "engine/draw/Sprite.h"
#include "engine/motion/MotionFile.h"
#include "engine/scene/Scene.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"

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
