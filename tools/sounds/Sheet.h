#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "tools/sounds/Harmony.h"
#include "tools/sounds/Instruments.h"

namespace Sounds {

// What is wrong with a score, as "file:line: message".
class ScoreError : public std::runtime_error
{
public:
    ScoreError(const std::string& path, int line, const std::string& message)
        : std::runtime_error(path + ":" + std::to_string(line) + ": " + message)
    {
    }
};

// One sign in a bar: what to play, still without the chord that decides its keys.
struct Sign
{
    enum class Kind
    {
        Key,
        // The key that the instrument has for it: most drums have but one.
        Usual,
        ChordTone,
        Root,
        Fifth,
        Chord,
        StrumDown,
        StrumUp
    };

    Kind kind = Kind::Key;
    // The key, or the number of the chord tone from 1.
    int value = 0;
    // Where a gliding tone ends; the same key where it doesn't glide.
    int target = 0;
};

// Signs that sound together. Times are counted in bars from the start of the line.
struct Event
{
    double start = 0;
    double length = 0;
    double accent = 0;
    int line = 0;
    std::vector<Sign> signs;
};

// What one part plays in one section.
struct Line
{
    int bars = 0;
    // Decibels at the start and the end of the section.
    double fromLevel = 0;
    double toLevel = 0;
    std::vector<Event> events;
};

struct Section
{
    struct ChordChange
    {
        double start = 0;
        Chord chord;
    };

    int bars = 0;
    std::vector<ChordChange> chords;
    std::map<std::string, Line> lines;
};

// An instrument with its place in the room.
struct PartSettings
{
    std::string name;
    const Instrument* instrument = nullptr;
    double volume = 0;
    double pan = 0;
    // How much of it goes into the reverberation.
    double room = 0.25;
    // Milliseconds by which the player is late on average, and by which he strays.
    double late = 0;
    double loose = 0;
    // Milliseconds from string to string.
    double strum = 22;
    // Seconds in which a tone dies away after its written end; below 0 the instrument decides.
    double ring = -1;
    int low = 55;
    int high = 76;
    int voices = 4;
};

// A score as it is written: see Assets/GameMain/Scores/README.md for its language.
struct Sheet
{
    bool isMusic = false;
    double tempo = 120;
    int beats = 4;
    double swing = 0;
    // Seconds until the reverberation is gone.
    double hall = 1.4;
    std::vector<PartSettings> parts;
    std::map<std::string, Section> sections;
    std::vector<std::string> order;
};

Sheet ReadSheet(const std::string& path);

}
