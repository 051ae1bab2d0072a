#pragma once

#include <span>
#include <string_view>

#include "tools/sounds/Random.h"
#include "tools/sounds/Samples.h"

namespace Sounds {

// One tone that an instrument is asked for.
struct Tone
{
    double frequency = 440;
    // Where a glide ends.
    double target = 440;
    // Seconds until the player lets go.
    double seconds = 0.5;
    // Seconds in which it dies away then. Whoever plays the tone fades it; instruments need not go on beyond.
    double release = 0.2;
    // From 0, a breath, to 1, as loud as it goes well: changes the colour too.
    double strength = 0.7;
};

// The release of what nobody damps: bars, bells and drums.
constexpr double kRinging = 60;

struct Instrument
{
    std::string_view name;
    // The key of the sign "x".
    int key;
    // Decibels that bring it to the loudness of the others.
    double level;
    double release;
    // Played once for each ear, a little differently, so that it surrounds the listener.
    bool isWide;
    Samples (*play)(const Tone& tone, Random& random);
};

// Plays a tone and ends it in its time.
Samples Play(const Instrument& instrument, const Tone& tone, Random& random);

std::span<const Instrument> AllInstruments();
// None when there is no such instrument.
const Instrument* FindInstrument(std::string_view name);

}
