#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>

namespace Host {

// What the player or a script asked for on the command line.
struct Options
{
    bool isHeadless = false;
    bool isDeveloper = false; // with the developers' tools
    int frames = 0;           // 0: until somebody ends it
    std::filesystem::path shot, data, script;
    std::filesystem::path tables; // those that lie there count instead of the game's own
    std::string layout;        // shown instead of the game
    std::string server;        // where newer resources come from, in place of the scene's setting
    int width = 0, height = 0; // 0: what suits the screen
    int notch = 0;             // canvas units at the upper edge that a phone's camera would cover
    std::optional<std::uint64_t> seed;

    // As fast as the machine can, on a clock of its own; otherwise time is real.
    bool IsSimulated() const { return isHeadless || frames > 0; }

    // Throws with a line for the player when a word is unknown or its value is missing.
    static Options Parse(int count, char** words);
    static const char* Help();
};

}
