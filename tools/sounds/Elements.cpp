/*
 * Makes the sounds of weather, water and fire. Most begin as a breeze, which is filtered noise
 * whose loudness and pitch follow two functions of the place in the tone, and some then get drops,
 * cracks or low tones laid over it. The brook is made of drops alone. Pitches are given in octaves
 * from the tone's frequency, so 0 keeps it and 1 doubles it.
 */
#include "tools/sounds/Elements.h"

#include <algorithm>
#include <cmath>

#include "tools/sounds/Tones.h"

namespace Sounds {

using std::numbers::pi;

namespace {

// Noise around a frequency that wanders. Shape and pitch (in octaves) are asked with the place in the tone, 0 to 1.
template <class Shape, class Pitch>
Samples Breeze(const Tone& tone, double resonance, Random& random, Shape shape, Pitch pitch)
{
    Samples samples(Frames(tone.seconds));
    Filter first;
    Filter second;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double place = static_cast<double>(i) / static_cast<double>(samples.size());
        // The filters are tuned every 32 samples, which spares work while the pitch moves slowly.
        // The first sample is among them, so no noise passes an untuned filter.
        if (i % 32 == 0) {
            const double frequency = tone.frequency * std::exp2(pitch(place));
            first.Tune(frequency, resonance);
            second.Tune(frequency * 1.2, resonance);
        }
        first.Push(random.Noise());
        second.Push(first.Band());
        samples[i] = static_cast<float>(shape(place) * second.Band());
    }
    FadeIn(samples, 0.004);
    return samples;
}

// Two of them, half over each other, are together as loud as one in its middle.
double Arch(double place)
{
    // Loudness adds up here as power: where one tone is at 0.25 the next is at 0.75 or the
    // reverse, and the squares of both sines, 0.5 and 0.5, make 1.
    return std::sin(pi * place);
}

// A bubble that bursts: a tiny tone that climbs while it dies.
void AddDrop(Samples& samples, double moment, double frequency, double level, double decay)
{
    Samples drop(Frames(decay));
    double phase = 0;
    for (std::size_t i = 0; i < drop.size(); ++i) {
        const double place = static_cast<double>(i) / static_cast<double>(drop.size());
        // The frequency climbs to 1.6 times its start, so the phase has to be summed up step by
        // step.
        phase += frequency * (1 + 0.6 * place) / kRate;
        drop[i] = static_cast<float>(level * std::sin(2 * pi * phase) * (1 - place) * (1 - place));
    }
    FadeIn(drop, 0.002);
    AddAt(samples, Frames(moment), drop);
}

}

Samples Wind(const Tone& tone, Random& random)
{
    const double start = random.Share();
    const double way = random.Between(0.2, 0.5);
    // The pitch makes one full swing in each tone, by 0.2 to 0.5 octaves either way, from a random
    // point of the swing.
    return Breeze(tone, 1.3, random, Arch, [=](double place) { return way * std::sin(2 * pi * (place + start)); });
}

Samples Rush(const Tone& tone, Random& random)
{
    return Breeze(tone, 0.45, random, Arch, [](double) { return 0; });
}

Samples Brook(const Tone& tone, Random& random)
{
    // The extra 0.1 seconds leave room for a drop that starts at the very end, as drops last up to
    // 0.07.
    Samples samples(Frames(tone.seconds + 0.1));
    const int count = static_cast<int>(tone.seconds * 26);
    for (int i = 0; i < count; ++i) {
        const double place = random.Share();
        const double octaves = random.Between(-0.9, 0.9);
        AddDrop(samples, place * tone.seconds, tone.frequency * std::exp2(octaves),
                random.Between(0.03, 0.16) * Arch(place) * std::exp2(-0.5 * octaves), random.Between(0.02, 0.07));
    }
    return samples;
}

Samples Surf(const Tone& tone, Random& random)
{
    // It gathers, breaks and draws back over the sand.
    constexpr double breaks = 0.38;
    const auto shape = [](double place) {
        return place < breaks ? std::pow(place / breaks, 1.6) : std::pow((1 - place) / (1 - breaks), 1.3);
    };
    // The pitch follows the loudness, from 0.9 octaves below the tone up to 0.4 above it at the
    // break, and back down.
    return Breeze(tone, 0.5, random, shape, [=](double place) { return 1.3 * shape(place) - 0.9; });
}

Samples Splash(const Tone& tone, Random& random)
{
    // Full loudness is reached after an eighteenth of the tone, then it dies away to 0 at the end.
    const auto shape = [](double place) { return std::min(1.0, place * 18) * std::pow(1 - place, 2.5); };
    Samples samples = Breeze(tone, 0.6, random, shape, [](double place) { return 0.5 - 1.1 * place; });
    for (int i = 0; i < 14; ++i)
        AddDrop(samples, tone.seconds * random.Between(0.2, 0.9), tone.frequency * random.Between(0.6, 1.6),
                random.Between(0.02, 0.08), random.Between(0.03, 0.07));
    return samples;
}

Samples Fire(const Tone& tone, Random& random)
{
    Samples samples = Breeze(
        tone, 0.7, random, [](double place) { return 0.35 * Arch(place); }, [](double) { return 0; });
    // About eleven cracks a second, each only 4 to 14 milliseconds long, and quieter near both
    // ends like the noise beneath them.
    const int count = static_cast<int>(tone.seconds * 11);
    for (int i = 0; i < count; ++i) {
        const double place = random.Share();
        Samples crack;
        AddKnock(crack, random.Between(0.1, 0.7) * Arch(place), random.Between(0.004, 0.014), random.Between(900, 3200),
                 random);
        AddAt(samples, Frames(place * tone.seconds), crack);
    }
    return samples;
}

Samples Thunder(const Tone& tone, Random& random)
{
    // It rolls: now and then another wall of cloud answers.
    const double first = random.Between(0.16, 0.24);
    const double second = random.Between(0.38, 0.5);
    const auto shape = [=](double place) {
        const auto roll = [&](double start) {
            // Before its start a roll has a time of 0 and so stays silent. Afterwards it rises
            // within a fortieth of the tone and dies away, and the factor 1 - place brings the sum
            // of all three to 0 at the end.
            const double time = std::max(place - start, 0.0);
            return std::min(1.0, time * 40) * std::exp(-time * 9);
        };
        return (roll(0) + 0.7 * roll(first) + 0.45 * roll(second)) * (1 - place);
    };
    return Breeze(tone, 0.6, random, shape, [](double place) { return 0.5 - place; });
}

Samples Burst(const Tone& tone, Random& random)
{
    // A soft blow far up, and the stars that crackle out.
    const auto shape = [](double place) { return std::min(1.0, place * 120) * std::exp(-place * 11); };
    Samples samples = Breeze(tone, 0.55, random, shape, [](double place) { return 0.8 - 2.2 * place; });
    AddMode(samples, tone.frequency * 0.5, 0.35, 0.3);
    AddMode(samples, tone.frequency * 0.77, 0.16, 0.2);
    for (int i = 0; i < 22; ++i) {
        // The stars begin only after the blow has mostly died away, and later ones are quieter.
        const double place = random.Between(0.22, 0.95);
        Samples star;
        AddKnock(star, random.Between(0.06, 0.28) * (1 - place), 0.007, random.Between(2500, 6000), random);
        AddAt(samples, Frames(place * tone.seconds), star);
    }
    // The breeze was already faded in, but the two low tones were added at its start afterwards,
    // so the beginning is softened once more.
    FadeIn(samples, 0.004);
    return samples;
}

}
