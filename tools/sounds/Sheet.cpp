#include "tools/sounds/Sheet.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <optional>
#include <string_view>

namespace Sounds {

namespace {

// Reads a score line by line. Every complaint names the line.
class SheetReader
{
public:
    explicit SheetReader(const std::string& path) : mPath(path) {}

    Sheet Read()
    {
        std::ifstream file(mPath);
        if (!file)
            Fail("can't be read");
        for (std::string text; std::getline(file, text);) {
            ++mLine;
            ReadLine(text);
        }
        Finish();
        return std::move(mSheet);
    }

private:
    template <class... Texts>
    [[noreturn]] void Fail(const Texts&... texts) const
    {
        std::string message;
        (message.append(texts), ...);
        throw ScoreError(mPath, std::max(mLine, 1), message);
    }

    static std::vector<std::string> Split(std::string_view text)
    {
        std::vector<std::string> words;
        for (std::size_t at = 0; (at = text.find_first_not_of(" \t\r", at)) != std::string_view::npos;) {
            const std::size_t end = std::min(text.find_first_of(" \t\r", at), text.size());
            words.emplace_back(text.substr(at, end - at));
            at = end;
        }
        return words;
    }

    double Number(std::string_view word) const
    {
        double value = 0;
        const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
        if (error != std::errc() || end != word.data() + word.size())
            Fail("'", word, "' is no number");
        return value;
    }

    double Number(const std::string& word, double low, double high) const
    {
        const double value = Number(word);
        if (value < low || value > high)
            Fail(word, " is out of range");
        return value;
    }

    int Key(const std::string& word) const
    {
        const std::optional<int> key = ReadKey(word);
        if (!key)
            Fail("'", word, "' is no note; write c4, f#5 or bb3");
        return *key;
    }

    void ReadLine(const std::string& text)
    {
        // "#" also makes a note sharp, so a comment starts a line or follows a blank.
        std::size_t comment = text.find('#');
        while (comment != std::string::npos && comment > 0 && text[comment - 1] != ' ')
            comment = text.find('#', comment + 1);
        const std::string_view content = std::string_view(text).substr(0, comment);
        const std::size_t bar = content.find('|');
        const std::vector<std::string> words = Split(content.substr(0, bar));
        if (bar != std::string_view::npos)
            ReadMusic(words, content.substr(bar + 1));
        else if (!words.empty())
            ReadSetting(words);
    }

    void ReadSetting(const std::vector<std::string>& words)
    {
        const std::string& name = words[0];
        if (name == "part")
            return ReadPart(words);
        if (name == "section")
            return ReadSection(words);
        if (name == "play") {
            mSheet.order.insert(mSheet.order.end(), words.begin() + 1, words.end());
            mOrderLine = mLine;
            return;
        }
        if (name == "music" && words.size() == 1) {
            mSheet.isMusic = true;
            return;
        }
        if (words.size() != 2)
            Fail("'", name, "' is neither a setting with its value nor a line of music");
        if (name == "tempo")
            mSheet.tempo = Number(words[1], 20, 960);
        else if (name == "beats")
            mSheet.beats = static_cast<int>(Number(words[1], 1, 16));
        else if (name == "swing")
            mSheet.swing = Number(words[1], 0, 0.5);
        else if (name == "hall")
            mSheet.hall = Number(words[1], 0.1, 6);
        else
            Fail("there is no setting '", name, "'");
    }

    void ReadPart(const std::vector<std::string>& words)
    {
        if (words.size() < 3)
            Fail("a part needs a name and an instrument");
        PartSettings part;
        part.name = words[1];
        part.instrument = FindInstrument(words[2]);
        if (!part.instrument)
            Fail("there is no instrument '", words[2], "'");
        if (mSheet.isMusic)
            part.loose = 5;
        std::size_t at = 3;
        const auto next = [&]() -> const std::string& {
            if (at >= words.size())
                Fail("a value is missing at the end");
            return words[at++];
        };
        while (at < words.size()) {
            const std::string name = next();
            if (name == "volume")
                part.volume = Number(next(), -60, 12);
            else if (name == "pan")
                part.pan = Number(next(), -1, 1);
            else if (name == "room")
                part.room = Number(next(), 0, 2);
            else if (name == "late")
                part.late = Number(next(), -50, 50);
            else if (name == "loose")
                part.loose = Number(next(), 0, 50);
            else if (name == "strum")
                part.strum = Number(next(), 0, 500);
            else if (name == "ring")
                part.ring = Number(next(), 0, 10);
            else if (name == "voices")
                part.voices = static_cast<int>(Number(next(), 1, 5));
            else if (name == "range") {
                part.low = Key(next());
                part.high = Key(next());
                if (part.high - part.low < 11)
                    Fail("a range needs an octave at least");
            } else
                Fail("parts have no '", name, "'");
        }
        if (FindPart(part.name) || part.name == "chords")
            Fail("there are two parts '", part.name, "'");
        mSheet.parts.push_back(part);
    }

    bool FindPart(const std::string& name) const
    {
        return std::any_of(mSheet.parts.begin(), mSheet.parts.end(),
                           [&](const auto& part) { return part.name == name; });
    }

    // "section B", or "section A2 = A" for one that changes only some lines of another.
    void ReadSection(const std::vector<std::string>& words)
    {
        if (words.size() != 2 && (words.size() != 4 || words[2] != "="))
            Fail("write 'section A' or 'section A2 = A'");
        if (mSheet.sections.contains(words[1]))
            Fail("there are two sections '", words[1], "'");
        Section section;
        if (words.size() == 4) {
            if (!mSheet.sections.contains(words[3]))
                Fail("there is no section '", words[3], "' above");
            section = mSheet.sections[words[3]];
        }
        mSectionName = words[1];
        mSheet.sections[mSectionName] = section;
        mSectionNames.push_back(mSectionName);
        mWritten.clear();
    }

    void ReadMusic(const std::vector<std::string>& words, std::string_view music)
    {
        if (words.empty() || words.size() > 2)
            Fail("a line of music starts with its part, then perhaps its level");
        if (mSectionNames.empty())
            ReadSection({"section", "A"});
        Section& section = mSheet.sections[mSectionName];
        const bool isFirst = std::find(mWritten.begin(), mWritten.end(), words[0]) == mWritten.end();
        if (isFirst)
            mWritten.push_back(words[0]);
        if (words[0] == "chords")
            return ReadChords(section, isFirst, music);
        if (!FindPart(words[0]))
            Fail("there is no part '", words[0], "'");
        Line& line = section.lines[words[0]];
        if (isFirst)
            line = Line();
        if (words.size() == 2)
            ReadLevel(line, words[1]);
        for (const std::string_view bar : Bars(music))
            ReadBar(line, bar);
    }

    // "-3" decibels, or "-9..0" for a line that grows.
    void ReadLevel(Line& line, const std::string& word) const
    {
        const std::size_t dots = word.find("..");
        line.fromLevel = Number(word.substr(0, dots));
        line.toLevel = dots == std::string::npos ? line.fromLevel : Number(word.substr(dots + 2));
    }

    std::vector<std::string_view> Bars(std::string_view music) const
    {
        std::vector<std::string_view> bars;
        for (std::size_t end; (end = music.find('|')) != std::string_view::npos; music.remove_prefix(end + 1))
            bars.push_back(music.substr(0, end));
        if (!Split(music).empty())
            Fail("the last bar isn't closed by '|'");
        return bars;
    }

    void ReadChords(Section& section, bool isFirst, std::string_view music) const
    {
        if (isFirst) {
            section.chords.clear();
            section.bars = 0;
        }
        for (const std::string_view bar : Bars(music)) {
            const std::vector<std::string> names = Split(bar);
            for (std::size_t i = 0; i < names.size(); ++i) {
                if (names[i] == "-")
                    continue;
                const std::optional<Chord> chord = ReadChord(names[i]);
                if (!chord)
                    Fail("'", names[i], "' is no chord");
                const double place = static_cast<double>(i) / static_cast<double>(names.size());
                section.chords.push_back({section.bars + place, *chord});
            }
            ++section.bars;
        }
        if (section.chords.empty() || section.chords[0].start > 0)
            Fail("the first bar needs a chord at its start");
    }

    void ReadBar(Line& line, std::string_view bar)
    {
        std::string spaced;
        for (const char sign : bar) {
            if (sign == '[' || sign == ']')
                spaced += {' ', sign, ' '};
            else
                spaced += sign;
        }
        const std::vector<std::string> words = Split(spaced);
        if (words.size() == 1 && words[0] == "%")
            RepeatBar(line);
        else if (!words.empty())
            ReadGroup(line, words, line.bars, 1);
        ++line.bars;
    }

    void RepeatBar(Line& line) const
    {
        if (line.bars == 0)
            Fail("'%' has no bar before it to repeat");
        const std::size_t count = line.events.size();
        for (std::size_t i = 0; i < count; ++i) {
            Event event = line.events[i];
            if (event.start < line.bars - 1)
                continue;
            event.start += 1;
            line.events.push_back(event);
        }
    }

    // The signs of a bar, or of brackets within it, share its time evenly.
    void ReadGroup(Line& line, const std::vector<std::string>& words, double start, double length)
    {
        std::vector<std::vector<std::string>> slots;
        int depth = 0;
        for (const std::string& word : words) {
            if (depth == 0)
                slots.emplace_back();
            depth += word == "[" ? 1 : word == "]" ? -1 : 0;
            if (depth < 0)
                Fail("a ']' closes nothing");
            slots.back().push_back(word);
        }
        if (depth != 0)
            Fail("a '[' isn't closed in its bar");
        const double share = length / static_cast<double>(slots.size());
        for (std::size_t i = 0; i < slots.size(); ++i) {
            const double at = start + share * static_cast<double>(i);
            if (slots[i].size() == 1)
                ReadSlot(line, slots[i][0], at, share);
            else if (slots[i].size() > 2)
                ReadGroup(line, {slots[i].begin() + 1, slots[i].end() - 1}, at, share);
        }
    }

    void ReadSlot(Line& line, std::string_view word, double start, double length)
    {
        if (word == ".")
            return;
        if (word == "-") {
            if (line.events.empty())
                Fail("'-' has no tone before it to hold");
            line.events.back().length = start + length - line.events.back().start;
            return;
        }
        Event event{start, length, 0, mLine, {}};
        if (word.back() == '!' || word.back() == '?') {
            event.accent = word.back() == '!' ? 0.2 : -0.25;
            word.remove_suffix(1);
        }
        while (!word.empty()) {
            const std::size_t plus = std::min(word.find('+'), word.size());
            event.signs.push_back(ReadSign(word.substr(0, plus)));
            word.remove_prefix(std::min(plus + 1, word.size()));
        }
        if (event.signs.empty())
            Fail("an accent needs a note before it");
        line.events.push_back(event);
    }

    Sign ReadSign(std::string_view word) const
    {
        if (word.size() == 1) {
            switch (word[0]) {
            case 'x':
                return {Sign::Kind::Usual};
            case 'R':
                return {Sign::Kind::Root};
            case 'F':
                return {Sign::Kind::Fifth};
            case 'X':
                return {Sign::Kind::Chord};
            case 'D':
                return {Sign::Kind::StrumDown};
            case 'U':
                return {Sign::Kind::StrumUp};
            default:
                if (word[0] >= '1' && word[0] <= '9')
                    return {Sign::Kind::ChordTone, word[0] - '0'};
            }
        }
        const std::size_t glide = word.find('>');
        const int key = Key(std::string(word.substr(0, glide)));
        return {Sign::Kind::Key, key, glide == std::string_view::npos ? key : Key(std::string(word.substr(glide + 1)))};
    }

    void Finish()
    {
        if (mSectionNames.empty())
            Fail("there is no music in it");
        if (mSheet.order.empty())
            mSheet.order = mSectionNames;
        for (auto& [name, section] : mSheet.sections) {
            for (const auto& [part, line] : section.lines)
                section.bars = std::max(section.bars, line.bars);
        }
        for (const std::string& name : mSheet.order) {
            if (mSheet.sections.contains(name))
                continue;
            mLine = mOrderLine;
            Fail("there is no section '", name, "' to play");
        }
    }

    std::string mPath;
    int mLine = 0;
    int mOrderLine = 0;
    Sheet mSheet;
    std::string mSectionName;
    std::vector<std::string> mSectionNames;
    // Parts that the present section has lines of its own for.
    std::vector<std::string> mWritten;
};

}

Sheet ReadSheet(const std::string& path)
{
    return SheetReader(path).Read();
}

}
