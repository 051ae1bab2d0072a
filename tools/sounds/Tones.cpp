/*
 * Adds sound to a buffer or reshapes it in place, and fills the filter and the one-period wave
 * table that other sounds are made with. Adding grows the buffer when needed and counts on new
 * samples being zero; only Damp shortens it. Callers choose the order: FadeIn and Damp act on what
 * is already there, so later additions keep their own edges.
 */
#include "tools/sounds/Tones.h"

#include <algorithm>
#include <cmath>

namespace Sounds {

using std::numbers::pi;

void AddMode(Samples& samples, double frequency, double level, double decay, double phase, double seconds)
{
    // Frequencies close to half the sample rate are left out. The buffer then keeps its size, so
    // it may stay empty.
    if (frequency > kRate * 0.42 || level == 0)
        return;
    // `decay` is the time to fall by 60 decibels; 75 are enough to be gone.
    const std::size_t length = Frames(std::min(decay * 75 / 60, seconds));
    if (samples.size() < length)
        samples.resize(length);
    const double turn = 2 * pi * frequency / kRate;
    // The factor per sample that leaves a thousandth after `decay` seconds; `decay` must be above
    // zero.
    const double shrink = std::pow(10, -3 / (decay * kRate));
    const double next = 2 * shrink * std::cos(turn);
    const double back = shrink * shrink;
    // The value one sample before the start, so that the recurrence can run on without calling sin
    // again.
    double older = level * std::sin(phase - turn) / shrink;
    double last = level * std::sin(phase);
    for (std::size_t i = 0; i < length; ++i) {
        samples[i] += static_cast<float>(last);
        const double now = next * last - back * older;
        older = last;
        last = now;
    }
}

void AddKnock(Samples& samples, double level, double seconds, double cutoff, Random& random)
{
    const std::size_t length = Frames(seconds);
    if (samples.size() < length)
        samples.resize(length);
    const double share = 1 - std::exp(-2 * pi * cutoff / kRate);
    double first = 0;
    double second = 0;
    for (std::size_t i = 0; i < length; ++i) {
        first += share * (random.Noise() - first);
        second += share * (first - second);
        const double place = static_cast<double>(i) / static_cast<double>(length);
        // Zero at the start, highest within the first quarter and falling to nothing, so a knock
        // needs no FadeIn.
        const double shape = std::sin(pi * std::sqrt(place)) * (1 - place);
        // Narrower noise is quieter, roughly by the square root of the share; dividing by it evens
        // out different cutoffs.
        samples[i] += static_cast<float>(level * shape * second / std::sqrt(share));
    }
}

void FadeIn(Samples& samples, double seconds)
{
    const std::size_t length = std::min(Frames(seconds), samples.size());
    for (std::size_t i = 0; i < length; ++i) {
        const double place = static_cast<double>(i) / static_cast<double>(length);
        samples[i] *= static_cast<float>(0.5 - 0.5 * std::cos(pi * place));
    }
}

void Damp(Samples& samples, double length, double release)
{
    const std::size_t from = std::min(Frames(length), samples.size());
    // At least one, because the fade below divides by it.
    const std::size_t fade = std::max<std::size_t>(Frames(release), 1);
    samples.resize(std::min(samples.size(), from + fade));
    for (std::size_t i = from; i < samples.size(); ++i) {
        const double place = static_cast<double>(i - from) / static_cast<double>(fade);
        samples[i] *= static_cast<float>((1 - place) * (1 - place));
    }
}

void AddAt(Samples& samples, std::size_t start, const Samples& other)
{
    samples.resize(std::max(samples.size(), start + other.size()));
    for (std::size_t i = 0; i < other.size(); ++i)
        samples[start + i] += other[i];
}

void Scale(Samples& samples, double factor)
{
    for (float& sample : samples)
        sample *= static_cast<float>(factor);
}

void Filter::Tune(double frequency, double resonance)
{
    // The tangent runs to infinity at half the sample rate, hence the cap.
    mTune = std::tan(pi * std::min(frequency, kRate * 0.45) / kRate);
    mDamp = 1 / resonance;
}

void WaveTable::Add(int number, double level, double phase)
{
    const double turn = 2 * pi * number / 2048;
    const double next = 2 * std::cos(turn);
    double older = level * std::sin(2 * pi * phase - turn);
    double last = level * std::sin(2 * pi * phase);
    // Covers 2049 values at 2048 steps a period: the last repeats the first, as the overtone
    // number is whole, so At can read index + 1 without wrapping.
    for (float& value : mValues) {
        value += static_cast<float>(last);
        const double now = next * last - older;
        older = last;
        last = now;
    }
}

}
