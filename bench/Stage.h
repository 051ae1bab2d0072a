#pragma once

#include "engine/scene/Node.h"
#include "host/Window.h"

namespace Bench {

// What every benchmark of the screen stands on: the game's art, a window so small that pixels don't count, and an empty
// canvas to fill.
class Stage
{
public:
    static Stage& Instance();

    Engine::Node* Canvas() const { return mCanvas; }
    void Frame(); // one whole turn of the game, drawing included
    void Draw() { mWindow.Draw(); }
    void Clear();
    const Engine::Renderer::Statistics& LastFrame() const { return mWindow.GetRenderer().LastFrame(); }

private:
    Stage();

    Host::Window mWindow;
    Engine::Node* mCanvas = nullptr;
};

}
