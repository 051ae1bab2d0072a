#pragma once

#include "engine/draw/Renderer.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <memory>

// A renderer without a screen, for tests that look at pixels.
class OffscreenTest : public testing::Test
{
protected:
    void SetUp() override
    {
        // One context for all tests, left to the end of the program: drivers don't like to be unloaded.
        static const bool hasContext = [] {
            SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
                return false;
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
            static SDL_Window* const window = SDL_CreateWindow("", 0, 0, 540, 960, SDL_WINDOW_OPENGL);
            return window && SDL_GL_CreateContext(window);
        }();
        ASSERT_TRUE(hasContext) << SDL_GetError();
        renderer = std::make_unique<Engine::Renderer>();
    }

    std::unique_ptr<Engine::Renderer> renderer;
};
