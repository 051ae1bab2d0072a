#include "bench/Stage.h"

#include "engine/base/Files.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Sprite.h"
#include "engine/time/Clock.h"
#include "kit/Frame.h"

#include <stdexcept>

namespace Bench {

using namespace Engine;

Stage& Stage::Instance()
{
    static Stage stage;
    return stage;
}

Stage::Stage() : mWindow("Bench", 4, 7, true)
{
    Clock::Simulate(true);
    const std::string modules = std::string(PROJECT_FOLDER) + "/build/content/Assets/GameMain/CResources/Modules/";
    Atlases::SetLoader([modules](const std::string& name, const Atlases::Answer& answer) {
        answer(Atlas::Load(modules + name.substr(0, name.find('_')) + "/Atlas/" + name + ".json"));
    });
    Clear();
}

void Stage::Clear()
{
    if (mCanvas)
        mCanvas->Destroy();
    mCanvas = Node::Create("Canvas");
    mCanvas->Stretch();
    mCanvas->Add<Engine::Canvas>();
    Frame();
}

void Stage::Frame()
{
    Kit::Frame::Run(1 / 60.0f, [this] { mWindow.Draw(); });
}

}
