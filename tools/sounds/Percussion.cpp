/*
 * Builds short sounds from sinking tones, ringing modes, filtered noise and knocks. Each
 * instrument starts from empty samples or from Hiss and returns them undamped, as Play does the
 * damping. Where there is a knock, it is added after FadeIn, so that the fade does not blunt it.
 * Strength shapes colour or length here, while the gain of a note is applied in the mix.
 */
#include "tools/sounds/Percussion.h"

#include <algorithm>
#include <cmath>

#include "tools/sounds/Tones.h"

namespace Sounds {

using std::numbers::pi;

namespace {

// A skin: its tone sinks as it comes to rest.
void AddSkin(Samples& samples, double frequency, double level, double sink, double decay)
{
    // Grows the samples but never cuts them. The tone falls by 60 dB within the decay, so it is 78
    // dB down after 1.3 times that.
    samples.resize(std::max(samples.size(), Frames(decay * 1.3)));
    double phase = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double time = static_cast<double>(i) / kRate;
        // The phase is summed step by step because the pitch changes on the way. A Kick at 55 Hz
        // with a sink of 1.1 starts near 115 Hz and has come down to about 77 after 22 ms.
        phase += frequency * (1 + sink * std::exp(-time / 0.022)) / kRate;
        samples[i] += static_cast<float>(level * std::sin(2 * pi * phase) * std::pow(10, -3 * time / decay));
    }
}

// Noise from one region, shaped by a function of the place from 0 to 1.
template <class Shape>
Samples Hiss(double seconds, double frequency, double resonance, Random& random, Shape shape)
{
    Samples samples(Frames(seconds));
    Filter filter;
    filter.Tune(frequency, resonance);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        filter.Push(random.Noise());
        samples[i] =
            static_cast<float>(filter.Band() * shape(static_cast<double>(i) / static_cast<double>(samples.size())));
    }
    return samples;
}

}

Samples Kick(const Tone& tone, Random& random)
{
    Samples samples;
    AddSkin(samples, tone.frequency, 0.8, 1.1, 0.32);
    FadeIn(samples, 0.002);
    AddKnock(samples, 0.12 * tone.strength, 0.012, 700, random);
    return samples;
}

Samples HandDrum(const Tone& tone, Random& random)
{
    Samples samples;
    // A harder stroke bends the skin further: at strength 0.7 the pitch starts 46 percent too
    // high.
    AddSkin(samples, tone.frequency, 0.5, 0.25 + 0.3 * tone.strength, 0.3);
    AddMode(samples, tone.frequency * 1.59, 0.16, 0.16);
    AddMode(samples, tone.frequency * 2.3, 0.09 * tone.strength, 0.09);
    FadeIn(samples, 0.0015);
    AddKnock(samples, 0.22 * tone.strength, 0.02, 1300, random);
    return samples;
}

Samples Brush(const Tone& tone, Random& random)
{
    const double seconds = std::clamp(tone.seconds, 0.09, 0.3);
    const double snap = tone.strength;
    Samples samples = Hiss(seconds, 3400, 0.6, random, [&](double place) {
        const double stroke = std::exp(-place * 9) * snap;
        // Peaks at about 0.42 of the length and is back at zero by 0.83. Without the limit of 1
        // the sine would turn negative after that.
        const double sweep = 0.3 * std::sin(pi * std::min(place * 1.2, 1.0));
        return 0.5 * (stroke + sweep) * (1 - place);
    });
    FadeIn(samples, 0.004);
    AddMode(samples, 185, 0.12 * tone.strength, 0.09);
    return samples;
}

Samples Snap(const Tone& tone, Random& random)
{
    Samples samples = Hiss(0.09, 2100, 2.2, random, [](double place) { return 1.2 * std::exp(-place * 11); });
    AddMode(samples, 1450, 0.12 * tone.strength, 0.05);
    FadeIn(samples, 0.0015);
    return samples;
}

Samples Shaker(const Tone& tone, Random& random)
{
    // The beads gather, then all hit the wall.
    const double peak = 0.45;
    Samples samples = Hiss(0.07 + 0.05 * tone.strength, 6200, 1.1, random, [&](double place) {
        const double gathering = place < peak ? std::pow(place / peak, 2.5) : 0;
        // Both halves meet at 1 where the place is 0.45, so the level does not jump. The gathering
        // starts from zero, so no FadeIn is needed.
        const double landing = place < peak ? 0 : std::exp(-(place - peak) * 7) * (1 - place) / (1 - peak);
        return 0.42 * (gathering + landing);
    });
    return samples;
}

Samples Woodblock(const Tone& tone, Random& random)
{
    Samples samples;
    const double f = tone.frequency;
    AddMode(samples, f, 0.5, 0.13);
    AddMode(samples, f * 1.48, 0.22, 0.08, 0.5);
    AddMode(samples, f * 2.6, 0.1 * tone.strength, 0.05);
    FadeIn(samples, 0.0012);
    AddKnock(samples, 0.1 * tone.strength, 0.01, 1600, random);
    return samples;
}

Samples Triangle(const Tone& tone, Random& random)
{
    Samples samples;
    const double decay = 1.6;
    // The higher a partial, the weaker and shorter it is: 2.09 gets a level of 0.057 and a decay
    // of 0.77 seconds.
    for (const double ratio : {1.0, 1.47, 2.09, 2.56, 3.14})
        AddMode(samples, tone.frequency * ratio, 0.12 / ratio, decay / ratio, random.Share());
    FadeIn(samples, 0.002);
    return samples;
}

}
