#include "tools/sounds/Reverb.h"

#include <cmath>

namespace Sounds {

namespace {

// Lengths without a common measure, so that the echoes never fall together and ring.
constexpr std::array kLengths{1009, 1151, 1283, 1409, 1553, 1693, 1831, 1973,
                              2111, 2251, 2383, 2539, 2677, 2819, 2957, 3109};
constexpr std::array kSpreads{113, 127, 337, 359, 241, 263, 547, 571};

// Mixes all echoes into all others without making anything louder.
void Scatter(std::array<float, 16>& values)
{
    for (std::size_t step = 1; step < values.size(); step *= 2) {
        for (std::size_t i = 0; i < values.size(); ++i) {
            if (i & step)
                continue;
            const float sum = values[i] + values[i + step];
            values[i + step] = values[i] - values[i + step];
            values[i] = sum;
        }
    }
    for (float& value : values)
        value *= 0.25f;
}

}

Reverb::Reverb(double seconds) : mDamping(0.42f)
{
    for (std::size_t i = 0; i < kLines; ++i) {
        mLines[i].samples.resize(static_cast<std::size_t>(kLengths[i]));
        mGains[i] = static_cast<float>(std::pow(10, -3 * kLengths[i] / (seconds * kRate)));
    }
    for (std::size_t i = 0; i < mSpreaders.size(); ++i)
        mSpreaders[i].samples.resize(static_cast<std::size_t>(kSpreads[i]));
}

float Reverb::Spread(Delay& delay, float sample)
{
    const float delayed = delay.Now();
    const float stored = sample + 0.6f * delayed;
    delay.Now() = stored;
    delay.Step();
    return delayed - 0.6f * stored;
}

Reverb::Ears Reverb::Push(float left, float right)
{
    std::array<float, 2> input{left, right};
    for (std::size_t ear = 0; ear < 2; ++ear) {
        // Low tones would only make the room boom.
        mRumble[ear] += 0.03f * (input[ear] - mRumble[ear]);
        input[ear] -= mRumble[ear];
        for (std::size_t i = ear; i < mSpreaders.size(); i += 2)
            input[ear] = Spread(mSpreaders[i], input[ear]);
    }
    std::array<float, kLines> echoes;
    for (std::size_t i = 0; i < kLines; ++i) {
        mDamped[i] += (1 - mDamping) * (mLines[i].Now() - mDamped[i]);
        echoes[i] = mDamped[i] * mGains[i];
    }
    Ears out{0, 0};
    for (std::size_t i = 0; i < kLines; i += 4) {
        out.left += echoes[i] - echoes[i + 2];
        out.right += echoes[i + 1] - echoes[i + 3];
    }
    Scatter(echoes);
    for (std::size_t i = 0; i < kLines; ++i) {
        mLines[i].Now() = echoes[i] + input[i % 2] * (i & 4 ? -0.35f : 0.35f);
        mLines[i].Step();
    }
    return out;
}

}
