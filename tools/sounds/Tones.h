#pragma once

#include <array>
#include <cmath>

#include "tools/sounds/Random.h"
#include "tools/sounds/Samples.h"

namespace Sounds {

// Adds a sine that dies away: one way in which a struck bar, tine or shell swings. Ends once nobody hears it, or after
// so many seconds where the tone will be damped anyway.
void AddMode(Samples& samples, double frequency, double level, double decay, double phase = 0, double seconds = 60);

// Adds a short breath of noise, as of a mallet, a finger or a key. Frequencies above the cutoff are softened.
void AddKnock(Samples& samples, double level, double seconds, double cutoff, Random& random);

// Lets the first moment grow instead of starting at once.
void FadeIn(Samples& samples, double seconds);

// Ends a tone after its written length, softly within the given time.
void Damp(Samples& samples, double length, double release);

// Adds another sound from so many samples on.
void AddAt(Samples& samples, std::size_t start, const Samples& other);

// Multiplies everything.
void Scale(Samples& samples, double factor);

// Moves a resonance through the sound; the usual second-order state variable filter.
class Filter
{
public:
    void Tune(double frequency, double resonance);
    void Push(double sample);
    double Low() const { return mLow; }
    double Band() const { return mBand; }
    double High() const { return mHigh; }

private:
    double mTune = 0;
    double mDamp = 1;
    double mStateBand = 0;
    double mStateLow = 0;
    double mLow = 0;
    double mBand = 0;
    double mHigh = 0;
};

// One period of a wave made of whole overtones, to be read at any speed.
class WaveTable
{
public:
    // The level of each overtone comes from a function of its number, from 1.
    template <class Level>
    WaveTable(int overtones, Level level, Random& random)
    {
        for (int number = 1; number <= overtones; ++number)
            Add(number, level(number), random.Share());
    }
    double At(double phase) const;

private:
    void Add(int number, double level, double phase);

    std::array<float, 2049> mValues{};
};

inline void Filter::Push(double sample)
{
    mHigh = (sample - (mDamp + mTune) * mStateBand - mStateLow) / (1 + mTune * (mTune + mDamp));
    mBand = mTune * mHigh + mStateBand;
    mLow = mTune * mBand + mStateLow;
    mStateBand = mTune * mHigh + mBand;
    mStateLow = mTune * mBand + mLow;
}

inline double WaveTable::At(double phase) const
{
    const double place = (phase - std::floor(phase)) * 2048;
    const auto index = static_cast<std::size_t>(place);
    return mValues[index] + (mValues[index + 1] - mValues[index]) * (place - static_cast<double>(index));
}

}
