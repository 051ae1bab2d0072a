#pragma once

#include "host/Options.h"

namespace Host {

// Brings the game to life on this machine: folders, kit modules, the phone's side, the first procedure.
class Game
{
public:
    explicit Game(const Options& options);
    ~Game();
    Game(const Game&) = delete;

    bool IsRunning() const; // until it has shut itself down
};

}
