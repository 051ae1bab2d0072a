#pragma once

#include <array>

#include "tools/sounds/Samples.h"

namespace Sounds {

// A friendly room: sixteen echoes that feed each other, the highs dying first.
class Reverb
{
public:
    // Seconds until the sound of the room is gone.
    explicit Reverb(double seconds);

    struct Ears
    {
        float left;
        float right;
    };
    Ears Push(float left, float right);

private:
    static constexpr std::size_t kLines = 16;

    struct Delay
    {
        Samples samples;
        std::size_t at = 0;

        float& Now() { return samples[at]; }
        void Step() { at = at + 1 == samples.size() ? 0 : at + 1; }
    };

    // Smears a click before it reaches the echoes.
    static float Spread(Delay& delay, float sample);

    std::array<Delay, 8> mSpreaders;
    std::array<Delay, kLines> mLines;
    std::array<float, kLines> mGains{};
    std::array<float, kLines> mDamped{};
    std::array<float, 2> mRumble{};
    float mDamping;
};

}
