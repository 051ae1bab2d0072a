#include "tools/sounds/Master.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <deque>
#include <numbers>

namespace Sounds {

using std::numbers::pi;

namespace {

constexpr double kMusicLoudness = -17;
constexpr double kEffectLoudness = -15;
// Room for what the encoder adds, and for peaks between the samples.
constexpr double kCeiling = 0.80;

// A filter of second order.
struct Biquad
{
    std::array<double, 3> in;
    std::array<double, 2> out;
    double first = 0;
    double second = 0;

    double Push(double value)
    {
        const double result = in[0] * value + first;
        first = in[1] * value - out[0] * result + second;
        second = in[2] * value - out[1] * result;
        return result;
    }
};

// The head in front of the ears lifts the highs (ITU-R BS.1770, worked out for our rate).
Biquad HeadFilter()
{
    const double k = std::tan(pi * 1681.974450955533 / kRate);
    const double q = 0.7071752369554196;
    const double high = std::pow(10, 3.999843853973347 / 20);
    const double band = std::pow(high, 0.4996667741545416);
    const double norm = 1 + k / q + k * k;
    return {{(high + band * k / q + k * k) / norm, 2 * (k * k - high) / norm, (high - band * k / q + k * k) / norm},
            {2 * (k * k - 1) / norm, (1 - k / q + k * k) / norm}};
}

Biquad LowCut(double frequency, double q)
{
    const double k = std::tan(pi * frequency / kRate);
    const double norm = 1 + k / q + k * k;
    return {{1 / norm, -2 / norm, 1 / norm}, {2 * (k * k - 1) / norm, (1 - k / q + k * k) / norm}};
}

// Lifts everything above a frequency.
Biquad Shelf(double frequency, double decibels)
{
    const double k = std::tan(pi * frequency / kRate);
    const double high = std::pow(10, decibels / 20);
    const double middle = std::sqrt(2 * high);
    const double norm = 1 + std::numbers::sqrt2 * k + k * k;
    return {{(high + middle * k + k * k) / norm, 2 * (k * k - high) / norm, (high - middle * k + k * k) / norm},
            {2 * (k * k - 1) / norm, (1 - std::numbers::sqrt2 * k + k * k) / norm}};
}

// The power of both ears together in windows that overlap.
std::vector<double> Powers(const Stereo& sound, double window, double step)
{
    std::vector<double> sums(sound.Length() + 1);
    for (const Samples* samples : {&sound.left, &sound.right}) {
        Biquad head = HeadFilter();
        Biquad low = LowCut(38.13547087602444, 0.5003270373238773);
        double sum = 0;
        for (std::size_t i = 0; i < samples->size(); ++i) {
            const double value = low.Push(head.Push((*samples)[i]));
            sum += value * value;
            sums[i + 1] += sum;
        }
    }
    std::vector<double> powers;
    const std::size_t length = Frames(window);
    for (std::size_t i = 0; i == 0 || i + length <= sound.Length(); i += Frames(step))
        powers.push_back((sums[std::min(i + length, sound.Length())] - sums[i]) / static_cast<double>(length));
    return powers;
}

double Loudness(double power)
{
    return -0.691 + 10 * std::log10(power + 1e-12);
}

double MeanAbove(const std::vector<double>& powers, double gate)
{
    double sum = 0;
    double count = 1e-9;
    for (const double power : powers) {
        if (Loudness(power) < gate)
            continue;
        sum += power;
        ++count;
    }
    return sum / count;
}

void Amplify(Stereo& sound, double decibels)
{
    const auto gain = static_cast<float>(std::pow(10, decibels / 20));
    for (Samples* samples : {&sound.left, &sound.right}) {
        for (float& sample : *samples)
            sample *= gain;
    }
}

// Goes over a sound in order; round a circle it begins early, so that the start is met as the end leaves it.
template <class Step>
void Run(const Stereo& sound, bool isCircle, Step step)
{
    const std::size_t length = sound.Length();
    for (std::size_t i = isCircle ? length - std::min(length, Frames(3)) : length; i < length; ++i)
        step(i, false);
    for (std::size_t i = 0; i < length; ++i)
        step(i, true);
}

// Takes away what no speaker can play, and gives a little air: the instruments are soft, and so are phones.
void Colour(Stereo& sound, bool isCircle)
{
    for (Samples* samples : {&sound.left, &sound.right}) {
        Biquad cut = LowCut(36, 0.7);
        Biquad air = Shelf(2400, 5);
        Run(sound, isCircle, [&](std::size_t i, bool isReal) {
            const double value = air.Push(cut.Push((*samples)[i]));
            if (isReal)
                (*samples)[i] = static_cast<float>(value);
        });
    }
}

// Leans on the louder passages, slowly enough that nobody notices.
void Compress(Stereo& sound, bool isCircle, double threshold)
{
    const double rise = 1 - std::exp(-1 / (0.03 * kRate));
    const double fall = 1 - std::exp(-1 / (0.35 * kRate));
    double power = 0;
    Run(sound, isCircle, [&](std::size_t i, bool isReal) {
        const double now = 0.5 * (sound.left[i] * sound.left[i] + sound.right[i] * sound.right[i]);
        power += (now > power ? rise : fall) * (now - power);
        const double above = 10 * std::log10(power + 1e-12) - threshold;
        if (!isReal || above < 0)
            return;
        const auto gain = static_cast<float>(std::pow(10, -0.4 * above / 20));
        sound.left[i] *= gain;
        sound.right[i] *= gain;
    });
}

// Steps back before a peak comes and returns after it, never faster than the window.
void Limit(Stereo& sound, double window)
{
    const std::size_t length = sound.Length();
    const std::size_t width = std::min(Frames(window), length);
    std::vector<float> needed(length);
    for (std::size_t i = 0; i < length; ++i) {
        const float peak = std::max({std::abs(sound.left[i]), std::abs(sound.right[i]), 1e-6f});
        needed[i] = std::min(1.0f, static_cast<float>(kCeiling) / peak);
    }
    if (std::all_of(needed.begin(), needed.end(), [](float gain) { return gain == 1; }))
        return;
    // The least gain that the next samples need, then the mean of that: it never rises above what a peak allows.
    std::vector<float> least(length);
    std::deque<std::size_t> queue;
    for (std::size_t i = length * 2; i-- > 0;) {
        while (!queue.empty() && needed[queue.back() % length] >= needed[i % length])
            queue.pop_back();
        queue.push_back(i);
        while (queue.front() >= i + width)
            queue.pop_front();
        least[i % length] = needed[queue.front() % length];
    }
    double sum = 0;
    for (std::size_t i = 0; i < width; ++i)
        sum += least[length - 1 - i];
    for (std::size_t i = 0; i < length; ++i) {
        sum += least[i] - least[(i + length - width) % length];
        const auto gain = static_cast<float>(sum / static_cast<double>(width));
        sound.left[i] *= gain;
        sound.right[i] *= gain;
    }
}

}

double MusicLoudness(const Stereo& sound)
{
    const std::vector<double> powers = Powers(sound, 0.4, 0.1);
    return Loudness(MeanAbove(powers, Loudness(MeanAbove(powers, -70)) - 10));
}

double EffectLoudness(const Stereo& sound)
{
    const std::vector<double> powers = Powers(sound, 0.1, 0.01);
    return Loudness(*std::max_element(powers.begin(), powers.end()));
}

void Finish(Stereo& sound, bool isMusic)
{
    const double aim = isMusic ? kMusicLoudness : kEffectLoudness;
    const auto level = [&] { Amplify(sound, aim - (isMusic ? MusicLoudness(sound) : EffectLoudness(sound))); };
    Colour(sound, isMusic);
    level();
    if (isMusic)
        Compress(sound, true, kMusicLoudness - 1);
    // The ceiling takes a little away, which a second round gives back.
    for (int round = 0; round < 2; ++round) {
        level();
        Limit(sound, isMusic ? 0.015 : 0.003);
    }
}

}
