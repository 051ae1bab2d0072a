/*
 * Makes the sounds of animals and a motor, each as a row of short sounds laid into one buffer at
 * growing moments, except the cricket, which is computed sample by sample. The tone gives pitch
 * and mostly the length, and the random source varies the details. Most of them swell and fade
 * along a half sine.
 */
#include "tools/sounds/Creatures.h"

#include <algorithm>
#include <cmath>

#include "tools/sounds/Harmony.h"
#include "tools/sounds/Tones.h"

namespace Sounds {

using std::numbers::pi;

Samples Bird(const Tone& tone, Random& random)
{
    // Two to five calls that slide; whoever begins upwards mostly goes on so.
    Samples samples;
    const int calls = 2 + static_cast<int>(random.Share() * 4);
    const double slide = random.Between(-0.35, 0.5);
    const double length = random.Between(0.06, 0.13);
    double moment = 0;
    for (int i = 0; i < calls; ++i) {
        const double frequency = InScale(tone.frequency * std::exp2(random.Between(-0.3, 0.3)));
        Samples call(Frames(length));
        double phase = 0;
        for (std::size_t at = 0; at < call.size(); ++at) {
            const double place = static_cast<double>(at) / static_cast<double>(call.size());
            // The phase is summed up because the frequency changes during the call. The slide is
            // centred, so the middle of the call hits the note: a slide of 0.5 runs from a quarter
            // octave below it to a quarter above.
            phase += frequency * std::exp2(slide * (place - 0.5)) / kRate;
            call[at] = static_cast<float>(0.4 * std::pow(std::sin(pi * place), 1.5) * std::sin(2 * pi * phase));
        }
        AddAt(samples, Frames(moment), call);
        moment += length + random.Between(0.02, 0.09);
    }
    return samples;
}

Samples Cricket(const Tone& tone, Random& random)
{
    // Wings that rub: three quick strokes, a breath, and again.
    Samples samples(Frames(tone.seconds));
    const double speed = random.Between(2.3, 3.1);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double time = static_cast<double>(i) / kRate;
        // A round is split into five beats, three with strokes and two silent. At a speed of 2.5 a
        // round lasts 0.4 seconds and a stroke 0.08. The squared sine is 0 at whole beats, so
        // strokes begin and end without a click.
        const double beat = std::fmod(time * speed, 1.0) * 5;
        const double stroke = beat < 3 ? std::pow(std::sin(pi * beat), 2) : 0;
        const double swell = std::sin(pi * time / tone.seconds);
        samples[i] = static_cast<float>(0.3 * swell * stroke * std::sin(2 * pi * tone.frequency * time));
    }
    return samples;
}

// Soft knocks, about ten a second, that grow louder towards the middle of the tone and fade again.
Samples Wings(const Tone& tone, Random& random)
{
    Samples samples(Frames(tone.seconds));
    double moment = 0;
    while (moment < tone.seconds) {
        Samples flap;
        AddKnock(flap, 1.2 * std::sin(pi * moment / tone.seconds), 0.06, tone.frequency, random);
        AddAt(samples, Frames(moment), flap);
        moment += random.Between(0.08, 0.12);
    }
    return samples;
}

Samples Hooves(const Tone& tone, Random& random)
{
    // Three beats and one in the air.
    constexpr double stride = 0.42;
    Samples samples(Frames(tone.seconds));
    for (double moment = 0; moment < tone.seconds; moment += stride) {
        for (const double beat : {0.0, 0.22, 0.46}) {
            Samples step;
            // The added 0.1 lets the first step be heard, at 0.31 of full level. The limit of 1
            // keeps the sine from turning negative in the last tenth, which is silent instead.
            const double level = std::sin(pi * std::min(1.0, moment / tone.seconds + 0.1)) * random.Between(0.7, 1);
            AddMode(step, tone.frequency * random.Between(0.92, 1.1), 0.4 * level, 0.09);
            AddMode(step, tone.frequency * 2.3, 0.12 * level, 0.05);
            // Only the ringing part is softened; the knock is added afterwards and keeps its hard
            // start.
            FadeIn(step, 0.002);
            AddKnock(step, 0.25 * level, 0.02, 900, random);
            AddAt(samples, Frames(moment + beat * stride + random.Between(0, 0.012)), step);
        }
    }
    return samples;
}

Samples Motor(const Tone& tone, Random& random)
{
    // A small old engine that takes its time.
    Samples samples(Frames(tone.seconds));
    for (double moment = 0; moment < tone.seconds; moment += 0.13) {
        Samples stroke;
        const double level = std::sin(pi * moment / tone.seconds) * random.Between(0.85, 1);
        AddMode(stroke, tone.frequency, 0.4 * level, 0.12);
        // Slightly off the octave, so the two tones drift against each other: 100 goes with 202
        // and not 200.
        AddMode(stroke, tone.frequency * 2.02, 0.16 * level, 0.08);
        FadeIn(stroke, 0.004);
        AddKnock(stroke, 0.3 * level, 0.05, 500, random);
        AddAt(samples, Frames(moment), stroke);
    }
    return samples;
}

}
