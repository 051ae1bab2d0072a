#pragma once

namespace Lumara {

// The forms that may lie over a level, and have to go when something greater happens in it.
class LevelDialogs
{
public:
    static void Close(bool withGuide);
};

}
