/*
 * Turns names of notes and chords into numbers, and chords into keys to play. ReadKey and
 * ReadChord let ReadPitchClass eat the letter and its sharp or flat from the front of their view,
 * then judge what is left. Voice places the tones of a chord with KeyAbove and keeps the cheapest
 * layout, measured from the previous keys, which the caller has to hand back in.
 */
#include "tools/sounds/Harmony.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <map>

namespace Sounds {

namespace {

// The tones in the order in which they may be left out last to first: what names the chord comes first.
const std::map<std::string_view, std::vector<int>> kQualities = {
    {"", {4, 0, 7}},         {"m", {3, 0, 7}},        {"6", {4, 9, 7, 0}},     {"m6", {3, 9, 7, 0}},
    {"7", {4, 10, 0, 7}},    {"maj7", {4, 11, 7}},    {"m7", {3, 10, 7, 0}},   {"9", {4, 10, 2, 7, 0}},
    {"maj9", {4, 11, 2, 7}}, {"m9", {3, 10, 2, 7}},   {"add9", {4, 2, 7, 0}},  {"madd9", {3, 2, 7, 0}},
    {"sus4", {5, 0, 7}},     {"sus2", {2, 0, 7}},     {"7sus", {5, 10, 0, 7}}, {"9sus", {5, 10, 2, 0}},
    {"dim", {3, 6, 0}},      {"m7b5", {3, 10, 6, 0}}, {"dim7", {3, 9, 6, 0}},  {"7b9", {4, 10, 1, 7}},
    {"13", {4, 10, 9, 2}},   {"69", {4, 9, 2, 7}},    {"maj7#11", {4, 11, 6}}, {"aug", {4, 8, 0}},
    {"m11", {3, 10, 5, 7}},  {"5", {0, 7}},
};

std::optional<int> ReadPitchClass(std::string_view& text)
{
    // The place of a letter is its semitone above C: 'd' stands at 2, 'a' at 9. The gaps are
    // spaces, so a space must be turned away before the search.
    constexpr std::string_view kLetters = "c d ef g a b";
    const char letter = text.empty() ? ' ' : static_cast<char>(text[0] | 0x20);
    const std::size_t place = letter == ' ' ? std::string_view::npos : kLetters.find(letter);
    if (place == std::string_view::npos)
        return std::nullopt;
    text.remove_prefix(1);
    // Not wrapped into the octave: "cb" gives -1, which puts "cb4" at 59, just below "c4".
    // KeyAbove copes with such values.
    int pitchClass = static_cast<int>(place);
    if (!text.empty() && (text[0] == '#' || text[0] == 'b')) {
        pitchClass += text[0] == '#' ? 1 : -1;
        text.remove_prefix(1);
    }
    return pitchClass;
}

// How far the voices travel, each to the nearest of the new ones.
double Distance(const std::vector<int>& from, const std::vector<int>& to)
{
    double sum = 0;
    for (std::size_t i = 0; i < to.size(); ++i)
        sum += std::abs(to[i] - from[std::min(i, from.size() - 1)]);
    return sum;
}

}

double Frequency(double key)
{
    return 440 * std::exp2((key - 69) / 12);
}

double InScale(double frequency)
{
    // Indexed by the place in the octave: 6 goes up to 7, and 11 up to the next C at 12. The key
    // must not be negative, or the remainder would be no index.
    constexpr std::array kNearest{0, 0, 2, 2, 4, 4, 7, 7, 7, 9, 9, 12};
    const int key = static_cast<int>(std::lround(69 + 12 * std::log2(frequency / 440)));
    return Frequency(key - key % 12 + kNearest[static_cast<std::size_t>(key % 12)]);
}

std::optional<int> ReadKey(std::string_view name)
{
    const std::optional<int> pitchClass = ReadPitchClass(name);
    if (!pitchClass || name.size() != 1 || name[0] < '0' || name[0] > '9')
        return std::nullopt;
    return 12 * (name[0] - '0' + 1) + *pitchClass;
}

std::optional<Chord> ReadChord(std::string_view name)
{
    const std::size_t slash = name.find('/');
    std::string_view upper = name.substr(0, slash);
    const std::optional<int> root = ReadPitchClass(upper);
    // Must come after the root is eaten: "Am7" has become "m7" by now.
    const auto quality = kQualities.find(upper);
    if (!root || quality == kQualities.end())
        return std::nullopt;
    Chord chord{*root, *root, quality->second};
    if (slash == std::string_view::npos)
        return chord;
    std::string_view lower = name.substr(slash + 1);
    const std::optional<int> bass = ReadPitchClass(lower);
    if (!bass || !lower.empty())
        return std::nullopt;
    chord.bass = *bass;
    return chord;
}

int KeyAbove(int pitchClass, int low)
{
    // A remainder in C++ keeps its sign, hence the second round: class 0 above 52 gives -4, then
    // 8, so key 60.
    return low + ((pitchClass - low) % 12 + 12) % 12;
}

std::vector<int> Voice(const Chord& chord, int low, int high, std::size_t voices, const std::vector<int>& previous)
{
    // With fewer voices than tones, those at the back of the list are dropped. At least one must
    // stay, as front() and back() below need a key.
    std::vector<int> classes(chord.tones.begin(), chord.tones.begin() + std::min(voices, chord.tones.size()));
    std::vector<int> best;
    double bestCost = 0;
    // All tones land within the octave above bottom. For C major between 55 and 72 with nothing
    // before, 55 gives 55 60 64 at a cost of 4, and 56 gives 60 64 67 at 0, which wins.
    for (int bottom = low; bottom <= std::max(low, high - 7); ++bottom) {
        std::vector<int> keys;
        for (const int tone : classes)
            keys.push_back(KeyAbove(chord.root + tone, bottom));
        std::sort(keys.begin(), keys.end());
        // Where nothing came before, the middle of the range is home; later it pulls back a little.
        const double home = std::abs(keys.front() + keys.back() - low - high) * 0.5;
        double cost = previous.empty() ? home : Distance(previous, keys) + home * 0.25;
        if (keys.back() > high)
            cost += 4 * (keys.back() - high);
        // Neighbouring semitones rub, most of all at the bottom.
        for (std::size_t i = 1; i < keys.size(); ++i)
            cost += keys[i] - keys[i - 1] > 1 ? 0 : i == 1 ? 4 : 2;
        // On a tie the earlier, lower start stays.
        if (best.empty() || cost < bestCost) {
            best = keys;
            bestCost = cost;
        }
    }
    return best;
}

}
