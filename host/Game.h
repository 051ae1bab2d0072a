#pragma once

#include "host/Options.h"

#include <memory>

namespace Qel {
class Phone;
}

namespace Host {

class OnlyGame;
class PriceList;

// Brings the game to life on this machine: folders, kit modules, the phone's side, and the start scene, in which
// everything else begins.
class Game
{
public:
    explicit Game(const Options& options);
    ~Game();
    Game(const Game&) = delete;

    bool IsRunning() const; // until it has shut itself down
    // After each frame: begins anew where the game asked for that, and answers whether it still runs.
    bool GoesOn();

private:
    void Start();
    void End(); // nothing of the game may go on without its modules

    Options mOptions;
    std::unique_ptr<OnlyGame> mOnly;
    std::unique_ptr<Qel::Phone> mPhone;
    std::unique_ptr<PriceList> mPrices;
};

}
