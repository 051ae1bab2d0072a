#pragma once

namespace Lumara {

// The forms that may lie over a level.
class LevelDialogs
{
public:
    // Those that have to go when something greater happens in it.
    static void Close(bool withGuide);
    // The player has asked for a video, which may change everything. Until it covers the screen nothing can be touched,
    // so neither may time run out nor room be missed.
    static bool IsVideoComing();
    // Something is explained that lies over the board.
    static bool IsExplaining();
};

}
