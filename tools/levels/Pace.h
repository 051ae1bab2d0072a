#pragma once

#include "tools/levels/Player.h"

namespace Levels {

// How long a calm grown-up takes for a game, in seconds: a move every two, looking included, as the clock waits for the
// first touch. Merges and rows that come forward run meanwhile. What travels is harder to catch, and a disguised good
// is often carried to a wrong shelf and back. Others are as calm, and need more or less for a move.
float CalmSeconds(const Lumara::LevelConfig& level, const Game& game, float move = 2);

// The clock for whoever needs four seconds for a move: most of his games end with a cleared board.
int SecondsForSlowHands(const Lumara::LevelConfig& level);

// Plays a level until somebody clears it in its time. Not cleared: the last game of all tries.
struct Proof
{
    Game game;
    float seconds = 0;
    bool inTime = false;
};
Proof Prove(const Lumara::LevelConfig& level, int tries = 40);

}
