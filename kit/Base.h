#pragma once

#include "kit/Module.h"

#include <string>

namespace Kit {

// The game as a whole: its name and version, and how fast it runs.
class Base : public Module
{
public:
    Base(std::string productName, std::string version)
        : mProductName(std::move(productName)), mVersion(std::move(version))
    {
    }

    const std::string& ProductName() const { return mProductName; }
    const std::string& Version() const { return mVersion; }

    // Game time against real time: 1 is normal, 0 stands still.
    float GameSpeed() const;
    void SetGameSpeed(float speed);
    bool IsPaused() const { return GameSpeed() <= 0; }
    void Pause();
    // Back to the speed before the pause.
    void Resume();
    void Shutdown() override { SetGameSpeed(1); } // a game that begins anew isn't held by the one before

    // Updates a second at most, whatever the screen could do. The main loop keeps to it.
    int FrameRate() const { return mFrameRate; }
    void SetFrameRate(int frames) { mFrameRate = frames; }

private:
    std::string mProductName, mVersion;
    int mFrameRate = 60;
    float mSpeedBeforePause = 1;
};

}
