#pragma once

#include <string>
#include <vector>

namespace Host {

// The steps of a script that take its player straight to what is to be seen: see Options::Help().
class Shortcuts
{
public:
    static bool Has(const std::string& verb);
    // Most need the game, which is there once the loading screen has gone.
    static bool CanDo(const std::string& verb);
    // Throws with the reason why it can't be done.
    static void Do(const std::string& verb, const std::vector<std::string>& words);
    static int Done(); // how many so far: a frame in which a player gains ten levels at once tells nothing about the game
};

}
