#pragma once

namespace Bench {

// Starts the real game without a display, goes to a level and prints how long that took and what the game holds by
// then.
void PlayGame();

}
