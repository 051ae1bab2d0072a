#pragma once

#include "host/Game.h"
#include "host/Options.h"
#include "host/Script.h"
#include "host/Window.h"

#include <filesystem>
#include <functional>

namespace Bench {

// The whole game as its program runs it, without a display and on a clock of its own.
class Program
{
public:
    explicit Program(const std::filesystem::path& data);

    void Frame();
    void RunUntil(const std::function<bool()>& isSo); // throws when it takes longer than a minute
    void Play(const std::filesystem::path& script);
    const Engine::Renderer& GetRenderer() const { return mWindow.GetRenderer(); }
    Engine::Picture Capture() { return mWindow.Capture(); }

private:
    Host::Window mWindow;
    Host::Game mGame;
};

// In a process of its own, as there is only one game in each.
void RunApart(const std::function<void()>& work);

// Where the game of that name keeps its data, with the files of a folder in it.
std::filesystem::path DataFolder(const std::string& name, const std::filesystem::path& files);

}
