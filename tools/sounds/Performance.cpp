/*
 * Turns a sheet into timed notes, part by part. Perform gives each part its own Player, which
 * walks the sections in order, repeats the lines within them and makes one note for each key of an
 * event. Keys finds the pitches, Strength the touch and Seconds the swung time. The bar, the last
 * voicing and the random numbers carry over from event to event, so the order of calls changes the
 * result, and a Player can play only once.
 */
#include "tools/sounds/Performance.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <string_view>

namespace Sounds {

namespace {

std::uint64_t Seed(std::string_view text)
{
    // This is FNV-1a, which gives the same number in every run. Seeded by its name, a part keeps
    // its small irregularities when other parts change.
    std::uint64_t seed = 0xCBF29CE484222325ull;
    for (const char letter : text)
        seed = (seed ^ static_cast<unsigned char>(letter)) * 0x100000001B3ull;
    return seed;
}

// Plays one part from the first section to the last.
class Player
{
public:
    // Keeps references, so the sheet, the part and the path must outlive the player.
    Player(const Sheet& sheet, const PartSettings& part, const std::string& path)
        : mSheet(sheet), mPart(part), mPath(path), mRandom(Seed(part.name))
    {
    }

    std::vector<Note> Play()
    {
        for (const std::string& name : mSheet.order) {
            const Section& section = mSheet.sections.at(name);
            const auto line = section.lines.find(mPart.name);
            // A line of zero bars would keep the loop in PlaySection from ever moving on.
            if (line != section.lines.end() && line->second.bars > 0)
                PlaySection(section, line->second);
            // Counted even where the part is silent, or its later sections would come too early.
            mBar += section.bars;
        }
        return std::move(mNotes);
    }

private:
    // A line shorter than its section starts over.
    void PlaySection(const Section& section, const Line& line)
    {
        // A line of 2 bars in a section of 5 takes turns at 0, 2 and 4. In the last turn an event
        // at 0.5 lands on 4.5 and plays, one at 1 lands on 5 and is dropped.
        for (int turn = 0; turn < section.bars; turn += line.bars) {
            for (Event event : line.events) {
                event.start += turn;
                if (event.start < section.bars)
                    PlayEvent(section, line, event);
            }
        }
    }

    void PlayEvent(const Section& section, const Line& line, const Event& event)
    {
        const double place = event.start / section.bars;
        const double level = line.fromLevel + (line.toLevel - line.fromLevel) * place;
        const double stray = mPart.loose * std::clamp(mRandom.Human(), -2.0, 2.0);
        double start = Seconds(mBar + event.start) + (mPart.late + stray) / 1000;
        // A music goes round, so its first tone may come before the start; an effect begins with a hair of silence.
        if (!mSheet.isMusic)
            start = std::max(start, 0.0) + 0.002;
        // A difference of two swung times, so that a note ends just where one that follows it is
        // due.
        const double seconds = Seconds(mBar + event.start + event.length) - Seconds(mBar + event.start);
        // The level counts twice: -6 dB lowers the gain and also takes 0.1 off the strength, which
        // changes the colour. A strength of 0.7 leaves the gain as it is.
        const double strength = Strength(event) + level / 60;
        const double gain = std::pow(10, level / 20) * std::pow(strength / 0.7, 1.3);
        const double release = mPart.ring < 0 ? mPart.instrument->release : mPart.ring;
        const Sign::Kind kind = event.signs[0].kind;
        const std::vector<std::pair<int, int>> keys = Keys(section, event);
        const bool isStrummed = kind == Sign::Kind::StrumDown || kind == Sign::Kind::StrumUp;
        for (std::size_t i = 0; i < keys.size(); ++i) {
            // Each further key of a strum starts later and is shortened by the same wait, so all
            // are let go together unless the least length of 0.02 seconds steps in.
            const double wait = isStrummed ? mPart.strum / 1000 * static_cast<double>(i) : 0;
            const Tone tone{Frequency(keys[i].first), Frequency(keys[i].second), std::max(seconds - wait, 0.02),
                            release, std::clamp(strength, 0.05, 1.0)};
            mNotes.push_back({start + wait, tone, gain});
        }
    }

    // The first beat leans a little, what lies between the beats steps back, four bars make one breath, and who climbs
    // grows louder.
    double Strength(const Event& event)
    {
        if (!mSheet.isMusic)
            return 0.7 + event.accent;
        // The fraction of the bar, counted in beats: with four beats, a start of 2.25 is beat 1.
        const double beat = (event.start - std::floor(event.start)) * mSheet.beats;
        const bool isOnBeat = std::abs(beat - std::round(beat)) < 0.01;
        const double metre = beat < 0.01 ? 0.06 : isOnBeat ? 0.01 : -0.05;
        const double breath = 0.04 * std::sin(std::fmod(event.start, 4) / 4 * std::numbers::pi);
        const Sign& top = event.signs.back();
        // Key 72 changes nothing, and ten keys away the limit of 0.05 is reached.
        const double climb = top.kind == Sign::Kind::Key ? std::clamp((top.value - 72) * 0.005, -0.05, 0.05) : 0;
        return 0.68 + metre + breath + climb + event.accent + 0.03 * std::clamp(mRandom.Human(), -2.0, 2.0);
    }

    std::vector<std::pair<int, int>> Keys(const Section& section, const Event& event)
    {
        std::vector<std::pair<int, int>> keys;
        for (const Sign& sign : event.signs) {
            if (sign.kind == Sign::Kind::Key) {
                keys.emplace_back(sign.value, sign.target);
                continue;
            }
            if (sign.kind == Sign::Kind::Usual) {
                keys.emplace_back(mPart.instrument->key, mPart.instrument->key);
                continue;
            }
            for (const int key : ChordKeys(section, event, sign))
                keys.emplace_back(key, key);
        }
        return keys;
    }

    std::vector<int> ChordKeys(const Section& section, const Event& event, const Sign& sign)
    {
        if (section.chords.empty())
            throw ScoreError(mPath, event.line, "this needs a line 'chords' in its section");
        auto change = section.chords.begin();
        // Stops at the last chord that has begun; the small margin forgives rounding in the times.
        // An event before the first change takes the first chord.
        while (change + 1 != section.chords.end() && (change + 1)->start < event.start + 0.001)
            ++change;
        const Chord& chord = change->chord;
        // Takes the bass, not the root of the chord: for "C/E" this is an E.
        const int root = KeyAbove(chord.bass, mPart.low);
        if (sign.kind == Sign::Kind::Root)
            return {root};
        if (sign.kind == Sign::Kind::Fifth) {
            const int fifth = KeyAbove(chord.root + 7, mPart.low);
            // In "C/G" the bass already is the fifth: from 36 up both are 43, so this one moves to
            // 55.
            return {fifth == root ? root + 12 : fifth};
        }
        const double moment = mBar + change->start;
        // Voiced once for each change of chord, so that all events under it share their keys and
        // the next chord moves on from them. Moments count up from 0, so the first one differs
        // from -1.
        if (moment != mVoicedAt) {
            mVoicing = Voice(chord, mPart.low, mPart.high, static_cast<std::size_t>(mPart.voices), mVoicing);
            mVoicedAt = moment;
        }
        if (sign.kind == Sign::Kind::ChordTone) {
            const int index = sign.value - 1;
            const int count = static_cast<int>(mVoicing.size());
            // Numbers past the top voice go on an octave higher: with three voices, 4 is the
            // lowest plus 12.
            return {mVoicing[static_cast<std::size_t>(index % count)] + 12 * (index / count)};
        }
        // A copy, because the kept voicing must stay sorted: Voice compares it key by key with the
        // next one.
        std::vector<int> keys = mVoicing;
        if (sign.kind == Sign::Kind::StrumUp)
            std::reverse(keys.begin(), keys.end());
        return keys;
    }

    double Seconds(double bar) const
    {
        double beat = bar * mSheet.beats;
        // The tiny addition lets 2.9999999999 count as beat 3, and the max below then clears the
        // negative rest.
        const double whole = std::floor(beat + 1e-9);
        const double part = std::max(beat - whole, 0.0);
        // Where the half beat falls. A swing of 0.2 moves it from 0.5 to 0.6, and what lies on
        // either side is stretched or squeezed evenly; at a tempo of 120 it comes after 0.3
        // seconds instead of 0.25.
        const double middle = 0.5 + mSheet.swing / 2;
        beat = whole + (part < 0.5 ? part * 2 * middle : middle + (part - 0.5) * 2 * (1 - middle));
        return beat * 60 / mSheet.tempo;
    }

    const Sheet& mSheet;
    const PartSettings& mPart;
    const std::string& mPath;
    Random mRandom;
    int mBar = 0;
    std::vector<int> mVoicing;
    double mVoicedAt = -1;
    std::vector<Note> mNotes;
};

}

Performance Perform(const Sheet& sheet, const std::string& path)
{
    Performance performance{sheet.isMusic, 0, sheet.hall, {}};
    int bars = 0;
    for (const std::string& name : sheet.order)
        bars += sheet.sections.at(name).bars;
    performance.seconds = bars * sheet.beats * 60 / sheet.tempo;
    // A new Player for each part begins again at bar 0, with no voicing and its own seed.
    for (const PartSettings& part : sheet.parts)
        performance.parts.push_back({part, Player(sheet, part, path).Play()});
    return performance;
}

}
