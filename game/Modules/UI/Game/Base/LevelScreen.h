#pragma once

namespace Lumara {

// What the level's rules ask of the form that shows the level.
class LevelScreen
{
public:
    virtual ~LevelScreen() = default;

    virtual void ResetIceLayer() = 0; // a freeze is cut off
    virtual void CloseAni() = 0;      // fades out and closes
};

}
