#include "tests/engine/base/TemporaryFolder.h"
#include "tools/sounds/Harmony.h"
#include "tools/sounds/Master.h"
#include "tools/sounds/Mix.h"
#include "tools/sounds/OggFile.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <set>
#include <sstream>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

namespace fs = std::filesystem;
using namespace Sounds;

namespace {

// How far the worst jump from one sample to the next stands out from what is just before and after it. Any note goes
// on, however sharply it begins, and noise jumps all the time: they stay below 7. A click is alone.
double WorstClick(const Samples& sound)
{
    constexpr double kAudible = 0.002; // of the peak
    constexpr std::size_t kNear = 5, kFar = kNear + 32;
    const auto [low, high] = std::minmax_element(sound.begin(), sound.end());
    const double peak = std::max(*high, -*low);
    // Of what is smooth the fourth difference leaves nothing, of a jump three times its height. It goes round, as music
    // does; all else is silent at both ends.
    std::vector<double> jumps;
    std::vector<double> sums{0};
    for (std::size_t i = 0; i < sound.size() + 2 * kFar; ++i) {
        const auto at = [&](std::size_t next) { return double(sound[(i + next) % sound.size()]); };
        jumps.push_back(at(0) - 4 * at(1) + 6 * at(2) - 4 * at(3) + at(4));
        sums.push_back(sums.back() + jumps.back() * jumps.back());
    }
    double worst = 0;
    for (std::size_t i = kFar; i + kFar < jumps.size(); ++i) {
        const double jump = std::abs(jumps[i]);
        if (jump < 3 * kAudible * peak)
            continue;
        const double before = sums[i - kNear] - sums[i - kFar];
        const double after = sums[i + 1 + kFar] - sums[i + 1 + kNear];
        worst = std::max(worst, jump / std::sqrt(std::max(before, after) / (kFar - kNear) + 1e-12));
    }
    return worst;
}

constexpr double kClick = 10;

}

// Plays scores that a test writes down as text.
class SoundsTest : public testing::Test
{
protected:
    Performance Play(const std::string& text) const
    {
        std::ofstream(mPath) << text;
        return Perform(ReadSheet(mPath), mPath);
    }

    // "start:key:seconds" of each note, in tenths of a second.
    static std::string Notes(const Performance& performance)
    {
        std::ostringstream text;
        for (const Note& note : performance.parts.at(0).notes) {
            text << std::lround(note.start * 10) << ':' << std::lround(69 + 12 * std::log2(note.tone.frequency / 440))
                 << ':' << std::lround(note.tone.seconds * 10) << ' ';
        }
        return text.str();
    }

    TemporaryFolder mFolder;
    std::string mPath = (mFolder.Path() / "a.score").string();
};

TEST_F(SoundsTest, SignsShareTheirBar)
{
    // One bar lasts four seconds.
    const std::string head = "tempo 60\npart a marimba range c4 c5 strum 0\n";
    const std::pair<const char*, const char*> cases[] = {
        {"a | c4 d4 . e4 |", "0:60:10 10:62:10 30:64:10 "},
        {"a | c4 - [ d4 e4 ] f#4 | - bb3 |", "0:60:20 20:62:5 25:64:5 30:66:30 60:58:20 "},
        {"a | c4+g4 |\na | % |", "0:60:40 0:67:40 40:60:40 40:67:40 "},
        {"chords | C | G/B |\na | R F |", "0:60:20 20:67:20 40:71:20 60:62:20 "},
        // From C to F two voices move up a step and one stays.
        {"chords | C F |\na | X X |", "0:64:20 0:67:20 0:72:20 20:65:20 20:69:20 20:72:20 "},
        {"section A\na | c4 |\nsection B = A\nsection C\na | d4 |\nplay C B", "0:62:40 40:60:40 "},
    };
    for (const auto& [text, notes] : cases)
        EXPECT_EQ(Notes(Play(head + text)), notes) << text;
}

TEST_F(SoundsTest, MistakesNameTheirLine)
{
    const std::pair<const char*, const char*> cases[] = {
        {"part a tuba", ":1: there is no instrument 'tuba'"},
        {"part a harp\na | c4 h4 |", ":2: 'h4' is no note; write c4, f#5 or bb3"},
        {"part a harp\n\na | c4 d4", ":3: the last bar isn't closed by '|'"},
        {"part a harp\na | [ c4 |", ":2: a '[' isn't closed in its bar"},
        {"part a harp\na | c4 |\nb | c4 |", ":3: there is no part 'b'"},
        {"part a harp\na | X |", ":2: this needs a line 'chords' in its section"},
        {"part a harp\nchords | Q |", ":2: 'Q' is no chord"},
        {"tempo fast", ":1: 'fast' is no number"},
        {"part a harp\na | c4 |\nplay B\n\n", ":3: there is no section 'B' to play"},
    };
    for (const auto& [text, message] : cases) {
        try {
            Play(text);
            ADD_FAILURE() << text;
        } catch (const ScoreError& error) {
            EXPECT_EQ(error.what(), mPath + message);
        }
    }
}

TEST_F(SoundsTest, MusicGoesRoundWithoutASeam)
{
    // The only tone starts just before the end, so the start must hold the rest of it.
    Stereo sound = Mix(Play("music\ntempo 60\npart a ocarina loose 0 ring 2\na | . . . [ . a4 ] |"));
    Finish(sound, true);
    ASSERT_EQ(sound.Length(), 4u * kRate);
    EXPECT_GT(std::abs(*std::max_element(sound.left.begin(), sound.left.begin() + kRate / 10)), 0.05);
    float steepest = 0;
    for (std::size_t i = 1; i < sound.Length(); ++i)
        steepest = std::max(steepest, std::abs(sound.left[i] - sound.left[i - 1]));
    EXPECT_LE(std::abs(sound.left.front() - sound.left.back()), steepest);

    // And the file must not add or lose a sample.
    const std::string file = (mFolder.Path() / "a.ogg").string();
    WriteOgg(sound, file);
    AVFormatContext* reader = nullptr;
    ASSERT_EQ(avformat_open_input(&reader, file.c_str(), nullptr, nullptr), 0);
    ASSERT_GE(avformat_find_stream_info(reader, nullptr), 0);
    EXPECT_EQ(reader->streams[0]->duration, 4 * kRate);
    avformat_close_input(&reader);
}

TEST_F(SoundsTest, EverythingIsEquallyLoudAndBelowTheCeiling)
{
    for (const char* instrument : {"marimba", "whoosh", "kick", "shaker", "coin"}) {
        Stereo sound = Mix(Play("part a " + std::string(instrument) + "\na | x . . . |"));
        Finish(sound, false);
        EXPECT_NEAR(EffectLoudness(sound), -15, 2) << instrument;
        EXPECT_LE(*std::max_element(sound.left.begin(), sound.left.end()), 0.801f) << instrument;
    }
}

// Films are played by the same instruments.
TEST(Clicks, NoInstrumentHasAny)
{
    for (const Instrument& instrument : AllInstruments()) {
        for (int key = instrument.key - 20; key <= instrument.key + 20; key += 5) {
            Random random(1);
            const Samples sound =
                Play(instrument, {Frequency(key), Frequency(key + 4), 0.6, instrument.release}, random);
            EXPECT_LT(WorstClick(sound), kClick) << instrument.name << " plays " << key;
        }
    }
}

TEST(Clicks, NoScoreHasAny)
{
    std::map<std::string, std::future<double>> clicks;
    for (const auto& entry : fs::recursive_directory_iterator(ASSETS "/Scores")) {
        const std::string path = entry.path().string();
        if (path.ends_with(".score")) {
            clicks[path] = std::async(std::launch::async, [path] {
                const Performance performance = Perform(ReadSheet(path), path);
                Stereo sound = Mix(performance);
                Finish(sound, performance.isMusic);
                return std::max(WorstClick(sound.left), WorstClick(sound.right));
            });
        }
    }
    for (auto& [path, click] : clicks)
        EXPECT_LT(click.get(), kClick) << path;
}

TEST(SoundTable, EveryRowHasItsScore)
{
    std::set<std::string> scores;
    for (const auto& entry : fs::recursive_directory_iterator(ASSETS "/Scores")) {
        if (entry.path().extension() == ".score")
            scores.insert(entry.path().stem().string());
    }
    std::ifstream table(ASSETS "/CResources/DataTables/Txt/SoundInfo.txt");
    std::set<std::string> names;
    for (std::string line; std::getline(table, line);) {
        if (line.starts_with('#'))
            continue;
        std::istringstream cells(line);
        std::string cell;
        for (int column = 0; column < 3; ++column)
            std::getline(cells, cell, '\t');
        names.insert(cell);
    }
    EXPECT_EQ(names, scores);
}
