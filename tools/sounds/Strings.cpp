#include "tools/sounds/Strings.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "tools/sounds/Tones.h"

namespace Sounds {

using std::numbers::pi;

namespace {

struct Plucking
{
    // Seconds to fall by 60 decibels at 220 Hz.
    double decay;
    // How fast the upper tones go, from 0 to 0.5.
    double softness;
    // Where the finger pulls, as a share of the string.
    double place;
    // What the finger lets through, in Hz.
    double touch;
};

struct Resonance
{
    double frequency;
    double width;
    double level;
};

// The shape of the string when the finger lets go.
WaveTable Pull(const Plucking& plucking, const Tone& tone, Random& random)
{
    const double reach = plucking.touch * (0.35 + tone.strength);
    const auto level = [&](int number) {
        // Overtones that rest where the finger pulls stay silent, and a soft finger takes the high ones away.
        const double pulled = std::abs(std::sin(number * pi * plucking.place));
        return 0.4 * pulled * std::exp((1 - number) * tone.frequency / reach) / std::pow(number, 0.8);
    };
    const int overtones = std::clamp(static_cast<int>(6 * reach / tone.frequency), 1, 90);
    return {std::min(overtones, static_cast<int>(kRate / tone.frequency / 3)), level, random};
}

// The end of the string turns the wave round: a little weaker, duller, and later by less than two samples.
class Bridge
{
public:
    Bridge(double loss, double softness, double tune) : mLoss(loss), mSoftness(softness), mTune(tune) {}

    float Turn(float value)
    {
        const double softened = mLoss * ((1 - mSoftness) * value + mSoftness * mValue);
        mTurned = mTune * (softened - mTurned) + mSoftened;
        mValue = value;
        mSoftened = softened;
        return static_cast<float>(mTurned);
    }

private:
    double mLoss;
    double mSoftness;
    double mTune;
    double mValue = 0;
    double mSoftened = 0;
    double mTurned = 0;
};

// A wave runs round a string and loses a little at each turn.
Samples Pluck(const Tone& tone, const Plucking& plucking, Random& random)
{
    const double f = tone.frequency;
    const double decay = plucking.decay * std::pow(220 / f, 0.5);
    const double loss = std::pow(10, -3 / (decay * f));
    const double softness = plucking.softness;
    // The softening filter is late by its own share of a sample; a small all-pass tunes the rest.
    const double turn = 2 * pi * f / kRate;
    const double late = std::atan2(softness * std::sin(turn), 1 - softness + softness * std::cos(turn)) / turn;
    const double period = kRate / f - late;
    const auto whole = static_cast<int>(period - 0.3);
    const double rest = period - whole;
    Bridge bridge(loss, softness, std::sin((1 - rest) * turn / 2) / std::sin((1 + rest) * turn / 2));

    // The string has swung for a while before anybody hears it. A bridge that began at rest, in the middle of a wave,
    // would leave a jump on the string that clicks at every turn.
    const WaveTable shape = Pull(plucking, tone, random);
    const auto wave = [&](int sample) {
        const double turns = sample * f / kRate;
        return static_cast<float>(shape.At(turns) * std::pow(loss, turns));
    };
    for (int i = -whole; i < 0; ++i)
        bridge.Turn(wave(i));
    Samples line;
    for (int i = 0; i < whole; ++i)
        line.push_back(wave(i));

    Samples samples(Frames(std::min(tone.seconds + tone.release, decay * 1.2)));
    for (std::size_t i = 0, at = 0; i < samples.size(); ++i) {
        samples[i] = line[at];
        line[at] = bridge.Turn(line[at]);
        at = at + 1 == line.size() ? 0 : at + 1;
    }
    return samples;
}

// The box of the instrument: the string drives a few broad resonances.
template <std::size_t Count>
void AddBody(Samples& samples, const std::array<Resonance, Count>& body, double dry)
{
    std::array<Filter, Count> filters;
    for (std::size_t i = 0; i < Count; ++i)
        filters[i].Tune(body[i].frequency, body[i].frequency / body[i].width);
    for (float& sample : samples) {
        double sum = dry * sample;
        for (std::size_t i = 0; i < Count; ++i) {
            filters[i].Push(sample);
            sum += body[i].level * filters[i].Band() * body[i].width / body[i].frequency;
        }
        sample = static_cast<float>(sum);
    }
}

}

Samples Ukulele(const Tone& tone, Random& random)
{
    Samples samples = Pluck(tone, {1.5, 0.25, 0.21, 3400}, random);
    AddBody(samples, std::array<Resonance, 3>{{{290, 90, 1.1}, {560, 160, 0.7}, {1150, 420, 0.5}}}, 0.75);
    FadeIn(samples, 0.001);
    AddKnock(samples, 0.03 * tone.strength, 0.02, 900, random);
    return samples;
}

Samples Guitar(const Tone& tone, Random& random)
{
    Samples samples = Pluck(tone, {3.6, 0.22, 0.17, 2800}, random);
    AddBody(samples, std::array<Resonance, 3>{{{104, 30, 0.9}, {208, 60, 0.9}, {430, 150, 0.5}}}, 0.8);
    FadeIn(samples, 0.001);
    AddKnock(samples, 0.03 * tone.strength, 0.025, 600, random);
    return samples;
}

Samples Harp(const Tone& tone, Random& random)
{
    Samples samples = Pluck(tone, {5.0, 0.16, 0.42, 2000}, random);
    AddBody(samples, std::array<Resonance, 2>{{{180, 80, 0.6}, {350, 140, 0.5}}}, 0.9);
    FadeIn(samples, 0.0015);
    return samples;
}

Samples Pizzicato(const Tone& tone, Random& random)
{
    Samples samples = Pluck(tone, {0.55, 0.4, 0.3, 2000}, random);
    AddBody(samples, std::array<Resonance, 3>{{{275, 60, 1.0}, {460, 90, 1.0}, {820, 260, 0.5}}}, 0.7);
    FadeIn(samples, 0.002);
    AddKnock(samples, 0.05 * tone.strength, 0.02, 700, random);
    return samples;
}

Samples UprightBass(const Tone& tone, Random& random)
{
    Samples samples = Pluck(tone, {2.6, 0.46, 0.28, 420}, random);
    AddBody(samples, std::array<Resonance, 2>{{{98, 45, 0.9}, {190, 80, 0.7}}}, 0.8);
    // The round bottom that small speakers turn into warmth.
    Filter bottom;
    bottom.Tune(tone.frequency * 1.6, 0.7);
    for (float& sample : samples) {
        bottom.Push(sample);
        sample += static_cast<float>(0.8 * bottom.Low());
    }
    FadeIn(samples, 0.003);
    AddKnock(samples, 0.06 * tone.strength, 0.03, 500, random);
    return samples;
}

}
