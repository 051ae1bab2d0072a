#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// What a level is doing.
enum class GameEnumStatus : int
{
    None = 0,
    GameReady = 1, // the board is there, the first touch starts the clock
    GamePlaying = 2,
    GamePause = 3,
    GameTransition = 4, // a stage video shows
    GameWin = 5,
    GameFail = 6,
    GameLose = 7 // lost, unless the player revives it
};
ENUM_NAMES(GameEnumStatus, None, GameReady, GamePlaying, GamePause, GameTransition, GameWin, GameFail, GameLose)

}
