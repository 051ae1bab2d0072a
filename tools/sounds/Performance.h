#pragma once

#include <string>
#include <vector>

#include "tools/sounds/Sheet.h"

namespace Sounds {

// A tone at its moment.
struct Note
{
    double start = 0;
    Tone tone;
    double gain = 1;
};

struct PartNotes
{
    PartSettings settings;
    std::vector<Note> notes;
};

// A score as somebody plays it: chords laid out, beats swung, accents and small unevenness of hands added.
struct Performance
{
    bool isMusic = false;
    double seconds = 0;
    double hall = 1.4;
    std::vector<PartNotes> parts;
};

Performance Perform(const Sheet& sheet, const std::string& path);

}
