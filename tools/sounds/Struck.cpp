/*
 * Builds every instrument here by adding dying sines at fixed ratios of the tone's frequency to an
 * empty buffer, fading in the start, then adding a noise knock. The knock comes after the fade
 * because FadeIn scales whatever is already there and would swallow the knock's first moment. Most
 * modes ring for a time set by pitch alone; Vibraphone's fundamental and FeltPiano's partials are
 * also held to the written length plus release.
 */
#include "tools/sounds/Struck.h"

#include <algorithm>
#include <cmath>

#include "tools/sounds/Tones.h"

namespace Sounds {

using std::numbers::pi;

Samples Marimba(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    // Higher bars die sooner: 1.9 s at 262 Hz, about 0.67 s at 1048 Hz. Below about 131 Hz the
    // upper limit of 3.2 s holds.
    const double decay = std::clamp(1.9 * std::pow(262 / f, 0.75), 0.3, 3.2);
    // Harder strokes wake the upper modes; on high bars the soft mallet hides them.
    const double bright = tone.strength * tone.strength * std::min(1.0, std::sqrt(500 / f));
    AddMode(samples, f, 0.5, decay);
    // A slightly sharp twin of the fundamental: at 262 Hz the two differ by 0.42 Hz and beat about
    // every 2.4 s. Its phase of 0.4 makes it start off zero, a step that the fade below smooths
    // away.
    AddMode(samples, f * 1.0016, 0.16, decay * 0.8, 0.4);
    AddMode(samples, f * 3.97, 0.32 * bright, decay * 0.22);
    AddMode(samples, f * 9.6, 0.14 * bright, decay * 0.09);
    AddMode(samples, f * 2.01, 0.025, decay * 0.4);
    FadeIn(samples, 0.0016);
    AddKnock(samples, 0.10 * tone.strength, 0.022, 900, random);
    return samples;
}

Samples Vibraphone(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    const double decay = std::clamp(5 * std::pow(262 / f, 0.5), 1.5, 6.0);
    const double bright = tone.strength * tone.strength;
    AddMode(samples, f, 0.5, decay, 0, tone.seconds + tone.release);
    AddMode(samples, f * 4.0, 0.12 * bright, decay * 0.4);
    AddMode(samples, f * 10.1, 0.03 * bright, decay * 0.08);
    FadeIn(samples, 0.003);
    AddKnock(samples, 0.04 * tone.strength, 0.015, 1200, random);
    // The turning discs in the tubes.
    const double phase = random.Share();
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double turn = 4.6 * static_cast<double>(i) / kRate + phase;
        // The gain swings between 0.70 and 1.00, 4.6 times a second. This runs last so that the
        // knock is shaped too.
        samples[i] *= static_cast<float>(0.85 + 0.15 * std::sin(2 * pi * turn));
    }
    return samples;
}

Samples Kalimba(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    const double decay = std::clamp(1.7 * std::pow(440 / f, 0.6), 0.5, 3.0);
    const double bright = 0.4 + 0.6 * tone.strength;
    AddMode(samples, f, 0.5, decay);
    AddMode(samples, f * 2.002, 0.07 * bright, decay * 0.55, 0.3);
    AddMode(samples, f * 3.01, 0.035 * bright, decay * 0.35, 0.8);
    AddMode(samples, f * 5.42, 0.09 * bright * std::min(1.0, 400 / f), decay * 0.12);
    FadeIn(samples, 0.0022);
    // The thumb leaves the tine, and the box answers.
    AddKnock(samples, 0.11 * tone.strength, 0.03, 700, random);
    // Stays at 196 Hz whatever the note. It can follow the fade because a mode with phase 0 starts
    // at zero.
    AddMode(samples, 196, 0.05 * tone.strength, 0.14);
    return samples;
}

Samples Glockenspiel(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    const double decay = std::clamp(2.6 * std::pow(1047 / f, 0.6), 0.7, 3.5);
    const double bright = tone.strength * std::min(1.0, 1400 / f);
    AddMode(samples, f, 0.42, decay);
    AddMode(samples, f * 1.0011, 0.10, decay * 0.9, 0.7);
    AddMode(samples, f * 2.756, 0.11 * bright, decay * 0.35);
    AddMode(samples, f * 5.404, 0.04 * bright, decay * 0.12);
    FadeIn(samples, 0.0012);
    AddKnock(samples, 0.03 * tone.strength, 0.008, 3000, random);
    return samples;
}

Samples MusicBox(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    const double decay = std::clamp(2.0 * std::pow(880 / f, 0.6), 0.6, 3.0);
    AddMode(samples, f, 0.40, decay);
    AddMode(samples, f * 2.003, 0.10 * tone.strength, decay * 0.6, 0.4);
    AddMode(samples, f * 6.27, 0.05 * tone.strength * std::min(1.0, 600 / f), decay * 0.16);
    FadeIn(samples, 0.001);
    AddKnock(samples, 0.05 * tone.strength, 0.01, 2200, random);
    return samples;
}

Samples FeltPiano(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    const double decay = std::clamp(9 * std::pow(110 / f, 0.55), 1.2, 10.0);
    const double length = tone.seconds + tone.release;
    // Felt between hammer and string swallows the upper partials, less so when struck hard.
    const double reach = 600 + 1900 * tone.strength * tone.strength + f * 0.8;
    // Gives 13 partials at 440 Hz, but 16 at 110 Hz, where 54 would fit below 6000 Hz.
    const int partials = std::clamp(static_cast<int>(6000 / f), 2, 16);
    for (int number = 1; number <= partials; ++number) {
        // Partials are stretched upwards: the tenth lies about 1.7 percent above ten times f.
        const double partial = number * f * std::sqrt(1 + 0.00035 * number * number);
        // Partials near multiples of 7.7 almost vanish: the eighth gets 0.12, the fourth nearly 1.
        const double strike = std::abs(std::sin(number * pi / 7.7));
        const double level = strike * std::exp(-partial / reach) / std::pow(number, 0.6);
        // Upper partials die sooner: the fourth takes about half as long as the first.
        const double fall = decay / (1 + 0.35 * (number - 1));
        // Two strings, slightly apart: a quick first part and a long, breathing rest.
        AddMode(samples, partial * 0.9998, level * 0.9, fall * 0.45, random.Share() * 0.6, length);
        AddMode(samples, partial * 1.0003, level * 0.55, fall, random.Share() * 0.6, length);
    }
    FadeIn(samples, 0.004);
    AddKnock(samples, 0.05 * tone.strength, 0.045, 420, random);
    return samples;
}

}
