#pragma once

namespace Lumara {

class QelGameService;

// What a level that was won brings. Writes it down in the game's records, and in GameSuccessData for the win form,
// which shows it and pays the gold.
class LevelEarnings
{
public:
    static void OfChallenge(QelGameService& game);
    static bool OfLevel(QelGameService& game); // true when it was won in full

private:
    static void Record(QelGameService& game, bool isFull);
};

}
