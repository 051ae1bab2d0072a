#pragma once

#include <filesystem>

namespace Host {

// Holds the player's folder as long as a game runs. Two games at once would write over each other's progress, so a
// second one says that Lumara is open already, and ends.
class OnlyGame
{
public:
    explicit OnlyGame(const std::filesystem::path& folder); // throws, in the player's language, where one runs
    ~OnlyGame();
    OnlyGame(const OnlyGame&) = delete;

private:
    int mFolder = -1;
};

}
