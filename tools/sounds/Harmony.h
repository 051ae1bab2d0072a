#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace Sounds {

// Keys are counted in semitones, 60 being the C in the middle of a piano.
double Frequency(double key);

// The nearest tone of the scale that all effects share: C D E G A.
double InScale(double frequency);

// "c4", "f#5", "bb3".
std::optional<int> ReadKey(std::string_view name);

// A chord by its name as on a lead sheet: "C", "Am7", "Fmaj9", "G7sus", "C/E".
struct Chord
{
    int root = 0;
    int bass = 0;
    // Semitones above the root.
    std::vector<int> tones;
};
std::optional<Chord> ReadChord(std::string_view name);

// Lays a chord out between two keys so that each voice moves as little as possible from where it was.
std::vector<int> Voice(const Chord& chord, int low, int high, std::size_t voices, const std::vector<int>& previous);

// The lowest key of a pitch class (0 is C) that is not below a limit.
int KeyAbove(int pitchClass, int low);

}
