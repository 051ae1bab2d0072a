#pragma once

namespace Bench {

// Starts the real game without a display, goes to a level and prints how long that took, what the screens cost while
// nobody touches them, and what the game holds by then.
void PlayGame();

// Plays all scripts of the tests and prints the longest frame of the game's own work.
void FindLongestFrame();

}
