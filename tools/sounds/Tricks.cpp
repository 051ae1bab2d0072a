/*
 * Makes short effect sounds in several ways. Pop, Bubble and Thud start from Glide, a sine whose
 * pitch runs to the target; Whoosh sweeps noise through two filters; Sparkle and Ice scatter small
 * bells over the written length. Coin is a single struck bell that ignores both target and length.
 */
#include "tools/sounds/Tricks.h"

#include <algorithm>
#include <cmath>

#include "tools/sounds/Harmony.h"
#include "tools/sounds/Tones.h"

namespace Sounds {

using std::numbers::pi;

namespace {

// A sine on its way from one pitch to another, most of the way at once.
Samples Glide(const Tone& tone, double travel, double decay)
{
    // A quarter beyond the point where 60 decibels are lost makes 75, as in AddMode.
    Samples samples(Frames(decay * 1.25));
    const double way = std::log2(tone.target / tone.frequency);
    double phase = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double time = static_cast<double>(i) / kRate;
        // After `travel` seconds 63 percent of the way is done, after three times that 95 percent.
        // The phase is summed so that the moving pitch leaves no jumps.
        phase += tone.frequency * std::exp2(way * (1 - std::exp(-time / travel))) / kRate;
        const double voice = std::sin(2 * pi * phase) + 0.08 * std::sin(4 * pi * phase);
        samples[i] = static_cast<float>(0.6 * voice * std::pow(10, -3 * time / decay));
    }
    FadeIn(samples, 0.002);
    return samples;
}

}

Samples Pop(const Tone& tone, Random& random)
{
    // A tone of 2 s is held to a decay of 0.5 s, which gives 0.625 s of sound.
    Samples samples = Glide(tone, 0.014, std::clamp(tone.seconds, 0.06, 0.5));
    AddKnock(samples, 0.1 * tone.strength, 0.008, 2000, random);
    return samples;
}

Samples Bubble(const Tone& tone, Random& random)
{
    Samples samples = Glide(tone, 0.06, std::clamp(tone.seconds, 0.08, 0.6));
    // Comes on top of the fade in Glide; the two factors multiply, for a softer start than in Pop.
    FadeIn(samples, 0.006 + 0.002 * random.Share());
    return samples;
}

Samples Whoosh(const Tone& tone, Random& random)
{
    Samples samples(Frames(tone.seconds));
    Filter first;
    Filter second;
    const double way = std::log2(tone.target / tone.frequency);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double place = static_cast<double>(i) / static_cast<double>(samples.size());
        if (i % 32 == 0) {
            const double frequency = tone.frequency * std::exp2(way * place);
            first.Tune(frequency, 1.6);
            second.Tune(frequency, 1.6);
        }
        first.Push(random.Noise());
        // The second filter takes the band of the first, so whatever lies off the sweep is
        // weakened twice.
        second.Push(first.Band());
        // Starts at zero and peaks at about 42 percent of the length, where place to the power of
        // 0.8 is one half.
        const double swell = std::pow(std::sin(pi * std::pow(place, 0.8)), 2);
        samples[i] = static_cast<float>(0.9 * swell * second.Band());
    }
    return samples;
}

Samples Sparkle(const Tone& tone, Random& random)
{
    // Dust of small bells along the way, thick at first and thinner later.
    Samples samples(Frames(tone.seconds + 0.8));
    const double way = std::log2(tone.target / tone.frequency);
    // A tone of 0.1 s would give only 2 bells, so three are the least; this also keeps the
    // division by count valid.
    const int count = std::max(3, static_cast<int>(tone.seconds * 22));
    for (int i = 0; i < count; ++i) {
        const double place = (i + random.Between(0, 0.8)) / count;
        const double stray = random.Between(-0.35, 0.35);
        const double frequency = InScale(tone.frequency * std::exp2(way * place + stray));
        Samples bell;
        const double level = random.Between(0.07, 0.16) * (1 - 0.6 * place);
        AddMode(bell, frequency, level, 0.45);
        AddMode(bell, frequency * 2.76, level * 0.14, 0.12);
        // Has to come before AddAt, because FadeIn works on the start of the buffer it is given.
        FadeIn(bell, 0.0015);
        AddAt(samples, Frames(place * tone.seconds), bell);
    }
    return samples;
}

Samples Coin(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    AddMode(samples, f, 0.34, 0.55);
    AddMode(samples, f * 1.0035, 0.14, 0.45, 0.9);
    AddMode(samples, f * 2.41, 0.10 * tone.strength, 0.25);
    AddMode(samples, f * 3.9, 0.06 * tone.strength, 0.12);
    FadeIn(samples, 0.0012);
    AddKnock(samples, 0.05 * tone.strength, 0.006, 4000, random);
    return samples;
}

Samples Thud(const Tone& tone, Random& random)
{
    Samples samples = Glide(tone, 0.03, std::clamp(tone.seconds, 0.08, 0.4));
    AddMode(samples, tone.target * 2.7, 0.12 * tone.strength, 0.06);
    FadeIn(samples, 0.002);
    AddKnock(samples, 0.3 * tone.strength, 0.03, 650, random);
    return samples;
}

Samples Ice(const Tone& tone, Random& random)
{
    // Cracks that run through a thin sheet: short glassy ticks in a hurry, then fewer.
    Samples samples(Frames(tone.seconds + 0.3));
    const int count = static_cast<int>(tone.seconds * 45);
    for (int i = 0; i < count; ++i) {
        // The power crowds the cracks towards the start: a share of 0.5 lands at about 0.29 of the
        // length.
        const double place = std::pow(random.Share(), 1.8);
        Samples tick;
        const double frequency = InScale(tone.frequency * std::exp2(random.Between(-0.5, 0.8)));
        const double level = random.Between(0.04, 0.15) * (1 - 0.7 * place);
        // Rings for at most 0.275 s, which fits into the 0.3 s kept after the written length.
        AddMode(tick, frequency, level, random.Between(0.05, 0.22));
        AddMode(tick, frequency * 1.83, level * 0.3, 0.05);
        FadeIn(tick, 0.001);
        AddAt(samples, Frames(place * tone.seconds), tick);
    }
    return samples;
}

}
