/*
 * Lays the notes of a performance onto two pairs of buses, one dry and one that feeds the reverb,
 * then adds the answer of the reverb to the dry pair. All notes must be in before AddRoom runs,
 * and Trim comes last, so that it sees the tail of the room. The buses are circles: what passes
 * the end goes on at the start.
 */
#include "tools/sounds/Mix.h"

#include <algorithm>
#include <cmath>

#include "tools/sounds/Reverb.h"

namespace Sounds {

namespace {

struct Desk
{
    Stereo direct;
    Stereo room;
};

void Add(Samples& bus, const Samples& tone, std::int64_t start, double gain)
{
    const auto length = static_cast<std::int64_t>(bus.size());
    // Brings negative starts round too: on a bus of 100 samples, -3 becomes 97. The bus must not
    // be empty.
    std::int64_t at = (start % length + length) % length;
    for (const float sample : tone) {
        bus[static_cast<std::size_t>(at)] += static_cast<float>(gain * sample);
        at = at + 1 == length ? 0 : at + 1;
    }
}

void AddNote(Desk& desk, const PartSettings& part, const Note& note, Random& random)
{
    const Instrument& instrument = *part.instrument;
    // Keeps the power even across the pan: -1 is all left, 1 all right, and the root of two makes
    // the middle come out as 1 in both ears.
    const double angle = (part.pan + 1) * std::numbers::pi / 4;
    const double gain = note.gain * std::pow(10, (part.volume + instrument.level) / 20);
    const double left = gain * std::cos(angle) * std::numbers::sqrt2;
    const double right = gain * std::sin(angle) * std::numbers::sqrt2;
    const auto start = static_cast<std::int64_t>(std::llround(note.start * kRate));
    Samples tone = Play(instrument, note.tone, random);
    Add(desk.direct.left, tone, start, left);
    Add(desk.room.left, tone, start, left * part.room);
    if (instrument.isWide)
        tone = Play(instrument, note.tone, random);
    Add(desk.direct.right, tone, start, right);
    Add(desk.room.right, tone, start, right * part.room);
}

void AddRoom(Desk& desk, double seconds, bool isLoop)
{
    Reverb reverb(seconds);
    const std::size_t length = desk.direct.Length();
    // A room that goes round is already full of the end when the start comes.
    const std::size_t before = isLoop ? std::min(length, Frames(seconds * 1.5)) : 0;
    // These answers are thrown away, only the state of the reverb counts. A hall of 2 seconds
    // hears up to the last 3 seconds ahead.
    for (std::size_t i = length - before; i < length; ++i)
        reverb.Push(desk.room.left[i], desk.room.right[i]);
    for (std::size_t i = 0; i < length; ++i) {
        const Reverb::Ears ears = reverb.Push(desk.room.left[i], desk.room.right[i]);
        desk.direct.left[i] += ears.left;
        desk.direct.right[i] += ears.right;
    }
}

// An effect ends when nobody hears it any more.
void Trim(Stereo& sound)
{
    float peak = 0;
    for (std::size_t i = 0; i < sound.Length(); ++i)
        peak = std::max({peak, std::abs(sound.left[i]), std::abs(sound.right[i])});
    std::size_t end = sound.Length();
    // Goes back to the last sample above about -56 dB of the peak. Pure silence keeps its length,
    // as nothing in it is less than zero.
    while (end > 1 && std::max(std::abs(sound.left[end - 1]), std::abs(sound.right[end - 1])) < peak * 0.0015f)
        --end;
    const std::size_t fade = std::min(end, Frames(0.05));
    for (Samples* samples : {&sound.left, &sound.right}) {
        samples->resize(end);
        for (std::size_t i = 0; i < fade; ++i)
            (*samples)[end - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
    }
}

}

Stereo Mix(const Performance& performance)
{
    // Four seconds are longer than any effect rings.
    const std::size_t length = Frames(performance.seconds + (performance.isMusic ? 0 : performance.hall + 4));
    Desk desk{Stereo(length), Stereo(length)};
    // One fixed seed makes each run alike, but a note added early changes the random numbers of
    // those after it.
    Random random(1);
    for (const PartNotes& part : performance.parts) {
        for (const Note& note : part.notes)
            AddNote(desk, part.settings, note, random);
    }
    AddRoom(desk, performance.hall, performance.isMusic);
    if (!performance.isMusic)
        Trim(desk.direct);
    // A member is not moved by itself: a plain return would copy the sound.
    return std::move(desk.direct);
}

}
