/*
 * Keeps the table of instruments and the ways into it. FindInstrument hands out a pointer to a
 * row, and Play calls the function of that row and damps what it returns. The rows also carry data
 * for others: the key and release go into the tones of a performance, the level and the width into
 * the mix. A new instrument takes a function that fits the play pointer and a row here.
 */
#include "tools/sounds/Instruments.h"

#include <algorithm>
#include <array>

#include "tools/sounds/Creatures.h"
#include "tools/sounds/Elements.h"
#include "tools/sounds/Percussion.h"
#include "tools/sounds/Strings.h"
#include "tools/sounds/Struck.h"
#include "tools/sounds/Sustained.h"
#include "tools/sounds/Tones.h"
#include "tools/sounds/Tricks.h"

namespace Sounds {

namespace {

// The columns are name, key, decibels, release in seconds, wide or not, and function. The level is
// added to the volume of a part: -6 about halves the samples, 12 makes them about four times as
// large. A wide instrument is played twice for each note, so it takes twice the work and uses up
// more random numbers.
constexpr std::array kInstruments = {
    Instrument{"marimba", 60, -6, kRinging, false, Marimba},
    Instrument{"vibraphone", 65, -3, 0.5, false, Vibraphone},
    Instrument{"kalimba", 72, -4, kRinging, false, Kalimba},
    Instrument{"glockenspiel", 84, -5, kRinging, false, Glockenspiel},
    Instrument{"musicbox", 84, -3, kRinging, false, MusicBox},
    Instrument{"piano", 60, -9, 0.22, false, FeltPiano},
    Instrument{"ukulele", 67, 0, 0.12, false, Ukulele},
    Instrument{"guitar", 52, -2, 0.2, false, Guitar},
    Instrument{"harp", 60, -4, 0.9, false, Harp},
    Instrument{"pizzicato", 60, -2, 0.25, false, Pizzicato},
    Instrument{"bass", 36, -4, 0.09, false, UprightBass},
    Instrument{"pad", 60, -3, 1.2, true, Pad},
    Instrument{"hum", 60, 0, 0.5, true, Hum},
    Instrument{"ocarina", 72, 1, 0.09, false, Ocarina},
    Instrument{"clarinet", 60, -1, 0.08, false, Clarinet},
    Instrument{"kick", 33, -1, kRinging, false, Kick},
    Instrument{"handdrum", 50, 1, kRinging, false, HandDrum},
    Instrument{"brush", 60, 12, kRinging, false, Brush},
    Instrument{"snap", 60, 5, kRinging, false, Snap},
    Instrument{"shaker", 60, 8, kRinging, false, Shaker},
    Instrument{"woodblock", 79, 4, kRinging, false, Woodblock},
    Instrument{"triangle", 103, 3, kRinging, false, Triangle},
    Instrument{"pop", 72, -2, kRinging, false, Pop},
    Instrument{"bubble", 72, -2, kRinging, false, Bubble},
    Instrument{"whoosh", 72, 2, kRinging, true, Whoosh},
    Instrument{"sparkle", 91, 7, kRinging, true, Sparkle},
    Instrument{"coin", 88, 1, kRinging, false, Coin},
    Instrument{"thud", 43, 0, kRinging, false, Thud},
    Instrument{"ice", 96, 8, kRinging, true, Ice},
    Instrument{"wind", 64, 6, kRinging, true, Wind},
    Instrument{"rush", 84, 12, kRinging, true, Rush},
    Instrument{"brook", 79, 12, kRinging, true, Brook},
    Instrument{"surf", 76, 12, kRinging, true, Surf},
    Instrument{"splash", 81, 10, kRinging, true, Splash},
    Instrument{"fire", 60, 14, kRinging, true, Fire},
    Instrument{"thunder", 52, 21, kRinging, true, Thunder},
    Instrument{"burst", 57, 5, kRinging, true, Burst},
    Instrument{"bird", 103, -2, kRinging, false, Bird},
    Instrument{"cricket", 108, -2, kRinging, false, Cricket},
    Instrument{"wings", 72, 2, kRinging, true, Wings},
    Instrument{"hooves", 57, 9, kRinging, false, Hooves},
    Instrument{"motor", 48, 8, kRinging, false, Motor},
};

}

Samples Play(const Instrument& instrument, const Tone& tone, Random& random)
{
    Samples samples = instrument.play(tone, random);
    // This is the release of the tone, not of the instrument, so whoever builds the tone must have
    // chosen it already, as Player does.
    Damp(samples, tone.seconds, tone.release);
    return samples;
}

std::span<const Instrument> AllInstruments()
{
    return kInstruments;
}

const Instrument* FindInstrument(std::string_view name)
{
    const auto found = std::find_if(kInstruments.begin(), kInstruments.end(),
                                    [&](const Instrument& instrument) { return instrument.name == name; });
    // The table lives as long as the program, so the pointer may be kept.
    return found == kInstruments.end() ? nullptr : found;
}

}
