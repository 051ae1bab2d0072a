#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Renderer.h"

#include <memory>
#include <string>

struct SDL_Window;

namespace Host {

// The window, or the picture in memory that stands for it, with its graphics context.
class Window
{
public:
    // Without a size, a phone's shape that fits the screen.
    Window(const std::string& title, int width, int height, bool isHeadless);
    ~Window();
    Window(const Window&) = delete;

    // Passes touches, keys and changes of the window on to the game; false once it should end.
    bool HandleEvents();

    void Draw();
    void Say(const std::string& message) const; // and waits until it was read, unless nobody looks
    Engine::Picture Capture();
    const Engine::Renderer& GetRenderer() const { return *mRenderer; }

private:
    void OnChange(int kind); // of the window itself: its size, its focus
    void FitCanvas();
    Engine::Vec2 ToCanvas(int x, int y) const;

    bool mIsHeadless;
    SDL_Window* mWindow = nullptr;
    void* mContext = nullptr;
    std::unique_ptr<Engine::Renderer> mRenderer;
    int mDrawn = 0;
};

}
