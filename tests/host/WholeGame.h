#pragma once

#include "host/Game.h"
#include "tests/framework/FileServer.h"

#include <chrono>
#include <filesystem>
#include <gtest/gtest.h>

namespace Engine {
class Node;
}
namespace Qel {
class Phone;
}

// The real game from its first frame on, with the real start scene, a player's folder of its own and the phone that the
// desktop game has. It sees the game's resources through links, which a test may remove or write over.
class WholeGame : public testing::Test
{
protected:
    void SetUp() override;
    void TearDown() override;

    virtual void Start();
    void End();  // as when the player leaves; Start lets the same player come back
    void Kill(); // as when the phone needs the room: the game can't store anything any more
    // Runs frames until this is so; false after a minute of the game's time.
    bool RunUntil(const std::function<bool()>& isSo);
    bool ReachesMain();
    // The dialog of the start-up; none while there isn't one.
    static Engine::Node* Dialog();
    static void Press(const char* button);

    // A file below the root folder of the game's resources.
    std::filesystem::path File(const std::string& path) const;
    std::filesystem::path PlayersFolder() const { return mFolder / "player"; }
    Qel::Phone& Phone() const;

    std::unique_ptr<Host::Game> game;
    // Servers don't follow the game's clock: where there is one, each frame gives it so much time.
    std::chrono::milliseconds serverTime{0};

private:
    void Link(const std::filesystem::path& resources) const;

    std::filesystem::path mFolder;
};
