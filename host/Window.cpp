/*
 * Opens an SDL window with an OpenGL ES context and ties it to the engine: events become calls to
 * the pointer, the focused text field and the scene, and what the renderer draws is swapped onto
 * the window. Hints and attributes have to be set before the SDL calls that read them, and the
 * renderer may live only as long as the context. Two sizes are in use: the canvas and mouse
 * positions go by window units, drawing and capture by pixels, and these differ on dense displays.
 */
#include "host/Window.h"

#include "engine/input/Pointer.h"
#include "engine/input/TextInput.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "game/Base/AdapterUi.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <epoxy/gl.h>
#include <stdexcept>

namespace Host {

using namespace Engine;

namespace {

[[noreturn]] void Fail(const char* what)
{
    // SDL keeps just the latest error, so this belongs right after the call that failed.
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

}

Window::Window(const std::string& title, int width, int height, bool isHeadless) : mIsHeadless(isHeadless)
{
    if (isHeadless)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        Fail("no display can be used (--headless draws without one)");
    // One missing side replaces both. A usable height of 1000 gives 1000 * 9 / 10 = 900 and a
    // width of 900 * 9 / 16 = 506; headless it stays 1080 by 1920.
    if (width == 0 || height == 0) {
        width = 1080;
        height = 1920;
        SDL_Rect screen;
        if (!isHeadless && SDL_GetDisplayUsableBounds(0, &screen) == 0) {
            height = std::min(1920, screen.h * 9 / 10);
            width = height * 9 / 16;
        }
    }
    // These are read when the window and context are created, so they must come before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0); // older phones have no more, and nothing more is needed
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    mWindow = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!mWindow)
        Fail("no window can be opened");
    mContext = SDL_GL_CreateContext(mWindow);
    if (!mContext)
        Fail("OpenGL ES 3 is missing");
    SDL_GL_SetSwapInterval(isHeadless ? 0 : 1);
    mRenderer = std::make_unique<Renderer>();
    // No size event has been handled yet, so the first canvas is set here.
    FitCanvas();
}

Window::~Window()
{
    // The renderer's GL objects can be freed only while the context exists; left to the member's
    // own destruction, this would come too late.
    mRenderer.reset();
    SDL_GL_DeleteContext(mContext);
    SDL_DestroyWindow(mWindow);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::FitCanvas()
{
    int width = 0, height = 0;
    SDL_GetWindowSize(mWindow, &width, &height);
    Scene::SetCanvasSize(Lumara::AdapterUi::CanvasFor({float(width), float(height)}));
}

Vec2 Window::ToCanvas(int x, int y) const
{
    int width = 0, height = 0;
    // Mouse events count in these same units, so no pixel scale is needed.
    SDL_GetWindowSize(mWindow, &width, &height);
    return Screen::FromWindow({float(x), float(y)}, {float(width), float(height)});
}

namespace {

void PressKey(SDL_Keycode code)
{
    static constexpr std::pair<SDL_Keycode, EditKey> Keys[] = {
        {SDLK_LEFT, EditKey::Left},           {SDLK_RIGHT, EditKey::Right},
        {SDLK_HOME, EditKey::Home},           {SDLK_END, EditKey::End},
        {SDLK_DELETE, EditKey::Delete},       {SDLK_RETURN, EditKey::Enter},
        {SDLK_BACKSPACE, EditKey::Backspace}, {SDLK_ESCAPE, EditKey::Escape},
        {SDLK_KP_ENTER, EditKey::Enter},
    };
    // Letters arrive as SDL_TEXTINPUT instead. A key outside the table, or one pressed without a
    // focused field, does nothing.
    for (const auto& [key, edit] : Keys) {
        if (TextInput* input = key == code ? TextInput::Focused() : nullptr)
            return input->Press(edit);
    }
}

// Phones show their keyboard by it.
void FollowFocus()
{
    const SDL_bool isTyping = TextInput::Focused() ? SDL_TRUE : SDL_FALSE;
    // Compares first, so SDL is called only when the state changes.
    if (isTyping != SDL_IsTextInputActive())
        isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
}

}

bool Window::HandleEvents()
{
    // Focus that changes through the events below reaches SDL at the next call.
    FollowFocus();
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_QUIT:
            return false;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                Pointer::Press(ToCanvas(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                Pointer::Release(ToCanvas(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            Pointer::Move(ToCanvas(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEWHEEL:
            Pointer::Wheel({event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_TEXTINPUT:
            if (TextInput* input = TextInput::Focused())
                input->Type(event.text.text);
            break;
        case SDL_KEYDOWN:
            PressKey(event.key.keysym.sym);
            break;
        case SDL_WINDOWEVENT:
            OnChange(event.window.event);
            break;
        default:
            break;
        }
    }
    return true;
}

void Window::OnChange(int kind)
{
    switch (kind) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        return FitCanvas();
    case SDL_WINDOWEVENT_FOCUS_LOST:
        return Pointer::LoseFocus();
    case SDL_WINDOWEVENT_MINIMIZED:
        return Scene::Pause(true);
    case SDL_WINDOWEVENT_RESTORED:
        return Scene::Pause(false);
    default:
        return;
    }
}

void Window::Draw()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(mWindow, &width, &height);
    // Without a new picture there is nothing to swap, and the frame isn't counted below.
    if (!mRenderer->Draw(width, height))
        return;
    SDL_GL_SwapWindow(mWindow);
    // Only a real window waits for its pictures. What nobody looks at would pile up for gigabytes.
    constexpr int Pile = 32;
    // glFinish blocks until all earlier GL work is done, so the pile is cleared at frames 32, 64
    // and so on.
    if (++mDrawn % Pile == 0)
        glFinish();
}

void Window::Say(const std::string& message) const
{
    if (!mIsHeadless)
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, SDL_GetWindowTitle(mWindow), message.c_str(), mWindow);
}

Picture Window::Capture()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(mWindow, &width, &height);
    return mRenderer->Capture(width, height);
}

}
