/*
 * Makes tones that sound for their written length plus release, from wave tables read at a running
 * phase. Ocarina and Clarinet go through Blow, which follows the glide to the target and
 * crossfades a dark table into a bright one. Pad and Hum go through Ensemble, which sums three
 * detuned passes over one table and stays near the starting pitch. The public functions only
 * choose overtone levels and timing; all but Ocarina use fewer overtones as the pitch rises.
 */
#include "tools/sounds/Sustained.h"

#include <algorithm>
#include <cmath>

#include "tools/sounds/Tones.h"

namespace Sounds {

using std::numbers::pi;

namespace {

// Filled by position in Ocarina and Clarinet, so the order of the fields matters.
struct Breath
{
    // Seconds until the tone has grown to 95 percent, since 1 - exp(-3) is about 0.95.
    double attack;
    // Half-width of the vibrato in semitones, its speed, and the seconds until it is there.
    double vibrato;
    double speed;
    double delay;
    // Air beside the tone.
    double air;
};

// One blown voice: a wave that brightens with the breath, a late vibrato, a little air.
Samples Blow(const Tone& tone, const Breath& breath, const WaveTable& dark, const WaveTable& bright, Random& random)
{
    Samples samples(Frames(tone.seconds + tone.release));
    const double glide = std::log2(tone.target / tone.frequency);
    const double start = random.Share();
    double phase = random.Share();
    Filter air;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double time = static_cast<double>(i) / kRate;
        const double grown = 1 - std::exp(-time * 3 / breath.attack);
        const double depth = breath.vibrato * std::clamp((time - breath.delay) / 0.35, 0.0, 1.0);
        const double wave = std::sin(2 * pi * (breath.speed * time + start));
        const double slide = glide * std::clamp(time / tone.seconds, 0.0, 1.0);
        // Tones are reached from just below.
        const double bend = (depth * wave - 0.35 * std::exp(-time / 0.025)) / 12 + slide;
        const double frequency = tone.frequency * std::exp2(bend);
        // Summing the steps keeps the wave unbroken while the frequency moves; multiplying time by
        // the current frequency would make it jump.
        phase += frequency / kRate;
        const double colour = grown * (0.45 + 0.5 * tone.strength) * (1 + 0.12 * wave * depth * 4);
        const double voice = dark.At(phase) + (bright.At(phase) - dark.At(phase)) * std::clamp(colour, 0.0, 1.0);
        // Tuning costs a tangent, so it happens on every 64th sample only. The first sample is
        // among them, so the filter is tuned before its first Push.
        if (i % 64 == 0)
            air.Tune(frequency * 2, 2);
        air.Push(random.Noise());
        const double breathing = breath.air * (1 + 2 * std::exp(-time / 0.03));
        // The growth is 0 at the first sample, so voice and air both start from silence without
        // FadeIn.
        samples[i] = static_cast<float>(grown * (voice + breathing * air.Band()));
    }
    return samples;
}

// A few players of the same note, never quite together.
Samples Ensemble(const Tone& tone, const WaveTable& table, double attack, Random& random)
{
    Samples samples(Frames(tone.seconds + tone.release));
    // Short notes get a quicker rise: 0.5 s allows 0.3 s, not the 0.7 s that Pad asks for.
    const double rise = std::min(attack, tone.seconds * 0.6);
    for (const double cents : {-7.0, 0.0, 6.0}) {
        // The one in tune leads; equals would cancel each other now and then.
        const double level = cents == 0 ? 1.2 : 0.55;
        double phase = random.Share();
        const double speed = random.Between(0.13, 0.4);
        const double start = random.Share();
        // There are 1200 cents in an octave. The random 2 cents either way are too few for two
        // players to land on the same pitch.
        const double step = tone.frequency * std::exp2((cents + random.Between(-2, 2)) / 1200) / kRate;
        double drift = 0;
        for (std::size_t i = 0; i < samples.size(); ++i) {
            if (i % 64 == 0)
                drift = std::sin(2 * pi * (speed * static_cast<double>(i) / kRate + start));
            phase += step * (1 + 0.0009 * drift);
            samples[i] += static_cast<float>(level * table.At(phase) * (0.8 + 0.2 * drift));
        }
    }
    FadeIn(samples, rise);
    return samples;
}

}

Samples Pad(const Tone& tone, Random& random)
{
    const double reach = 700 + 900 * tone.strength;
    const double f = tone.frequency;
    const int overtones = std::clamp(static_cast<int>(5000 / f), 1, 24);
    const auto level = [&](int number) { return 0.11 * std::exp(-number * f / reach) / std::sqrt(number) * 1.8; };
    return Ensemble(tone, WaveTable(overtones, level, random), 0.7, random);
}

Samples Hum(const Tone& tone, Random& random)
{
    // Closed lips: one strong region low down, a faint one above.
    const double f = tone.frequency;
    const int overtones = std::clamp(static_cast<int>(3500 / f), 1, 20);
    const auto level = [&](int number) {
        const double place = number * f;
        // The peak is fixed in hertz, not at an overtone number, so a 110 Hz note is strongest at
        // its third overtone and a 330 Hz note at its first.
        const double first = std::exp(-std::pow((place - 330) / 240, 2));
        const double second = 0.16 * std::exp(-std::pow((place - 900) / 260, 2));
        return 0.13 * (first + second + 0.25 * std::exp(-place / 500));
    };
    return Ensemble(tone, WaveTable(overtones, level, random), 0.35, random);
}

Samples Ocarina(const Tone& tone, Random& random)
{
    const auto dark = [](int number) { return number == 1 ? 0.34 : 0.01; };
    const auto bright = [](int number) {
        // Holds four entries for overtones 1 to 4, so the table built with this function below
        // must not ask for more than four.
        return std::array{0.34, 0.045, 0.05, 0.012}[static_cast<std::size_t>(number - 1)];
    };
    const Breath breath{0.05, 0.16, 5.1, 0.22, 0.02};
    return Blow(tone, breath, WaveTable(2, dark, random), WaveTable(4, bright, random), random);
}

Samples Clarinet(const Tone& tone, Random& random)
{
    // Odd overtones, the even ones only shadows.
    const int overtones = std::clamp(static_cast<int>(5000 / tone.frequency), 1, 14);
    const double f = tone.frequency;
    // The first overtone is 0.3 in both tables, so their levels differ only above it: at 220 Hz
    // the third is about 0.10 dark and 0.20 bright.
    const auto dark = [&](int number) { return (number % 2 ? 0.3 : 0.02) * std::exp(-(number - 1) * f / 420); };
    const auto bright = [&](int number) { return (number % 2 ? 0.3 : 0.05) * std::exp(-(number - 1) * f / 1100); };
    const Breath breath{0.06, 0.07, 4.8, 0.35, 0.008};
    return Blow(tone, breath, WaveTable(overtones, dark, random), WaveTable(overtones, bright, random), random);
}

}
