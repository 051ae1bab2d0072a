/*
 * Turns a scene into stereo sound. Write fills a Score with notes for the place and then for the
 * move lines, and PlayFinish adds those of the finish lines. The Score's performance is mixed,
 * then goes through Finish and Amplify. The notes of a Score draw their pitch and more from one
 * random source, so the order of the Add calls is part of the result: a voice put in early changes
 * what later ones draw.
 */
#include "tools/photos/Soundscape.h"

#include "tools/photos/Moments.h"
#include "tools/photos/Voices.h"
#include "tools/sounds/Harmony.h"
#include "tools/sounds/Master.h"
#include "tools/sounds/Mix.h"

#include <algorithm>
#include <cmath>

namespace {
// As loud as a little more than the music it takes over from; what only accompanies the eye is softer.
constexpr double FinishLevel = -2, LoopLevel = -7;
// What is struck last may ring that long, though only for as long as the film goes.
constexpr double Ringing = 5;

// Writes down who plays when.
class Score
{
public:
    Score(const Scene& scene, double seconds, bool isLoop)
        : mRandom(scene.seed), mSeconds(seconds), mIsLoop(isLoop), mPerformance{true, seconds, 2.2, {}}
    {
        // Leaves room for the ringing, which EndSoftly cuts again: 10 seconds of film are mixed as
        // 15.
        if (!isLoop)
            mPerformance.seconds += Ringing;
    }

    // Voices with a pause repeat over the whole length; the others are struck at the moments of
    // their line, so line may be null only if all the voices have a pause. A moment is a share of
    // the length: 0.5 of 12 seconds with a delay of 1 starts at 7.
    void Add(const std::vector<Voice>& voices, const SceneLine* line = nullptr)
    {
        for (const Voice& voice : voices) {
            if (voice.pause > 0)
                Repeat(voice, line && line->verb == "finish");
            else
                for (const float moment : MomentsOf(*line))
                    AddNote(voice, moment * mSeconds + voice.delay, mRandom.Between(-2, 1));
        }
    }

    const Sounds::Performance& Finished() const { return mPerformance; }

private:
    // A pause of 6 in 20 seconds gives 3 notes, one in each stretch of 6.67 seconds.
    void Repeat(const Voice& voice, bool isGrowing)
    {
        // A whole number of them goes into a loop.
        const int count = std::max(1, static_cast<int>(std::lround(mSeconds / voice.pause)));
        // Notes at least two pauses long overlap into one sound, which stays even: no stray, no
        // change of level from note to note, no early stop.
        const bool isStream = voice.pause * 2 <= voice.length;
        for (int i = 0; i < count; ++i) {
            const double stray = isStream ? 0 : mRandom.Between(0, 0.7), place = (i + stray) / count;
            // Growth starts at 0.1, which is -20 decibels and keeps the logarithm off 0, and is
            // complete from place 0.45 on.
            const double grown = isGrowing ? std::min(1.0, 0.1 + place * 2) : 1;
            if (!isStream && !mIsLoop && place > 0.88)
                continue;
            AddNote(voice, place * mSeconds, 20 * std::log10(grown) + (isStream ? 0 : mRandom.Between(-5, 0)));
        }
    }

    void AddNote(const Voice& voice, double start, double level)
    {
        Sounds::PartSettings part;
        part.instrument = Sounds::FindInstrument(voice.instrument);
        if (!part.instrument)
            throw std::logic_error("there is no instrument '" + std::string(voice.instrument) + "'");
        part.volume = voice.volume + level;
        part.pan = part.instrument->isWide ? 0 : mRandom.Between(-0.7, 0.7);
        part.room = 0.35;
        const double frequency = Sounds::InScale(Sounds::Frequency(mRandom.Between(voice.low, voice.high)));
        mPerformance.parts.push_back({part, {{start, {frequency, frequency, voice.length, part.instrument->release}}}});
    }

    Sounds::Random mRandom;
    double mSeconds;
    bool mIsLoop;
    Sounds::Performance mPerformance;
};

void Amplify(Sounds::Stereo& sound, double decibels)
{
    // -7 decibels give a factor of about 0.45, -2 about 0.79.
    for (Sounds::Samples* samples : {&sound.left, &sound.right})
        for (float& sample : *samples)
            sample *= static_cast<float>(std::pow(10, decibels / 20));
}

void EndSoftly(Sounds::Stereo& sound, double seconds)
{
    // The sound must last at least these 0.9 seconds, as the fade counts back from its end. The
    // very last sample becomes 0.
    const std::size_t length = Sounds::Frames(seconds), fade = Sounds::Frames(0.9);
    for (Sounds::Samples* samples : {&sound.left, &sound.right}) {
        samples->resize(length);
        for (std::size_t i = 0; i < fade; ++i) {
            const float left = static_cast<float>(i) / static_cast<float>(fade);
            (*samples)[length - 1 - i] *= left * left * (3 - 2 * left);
        }
    }
}

Score Write(const Scene& scene, bool hasWater, double seconds, bool isLoop)
{
    Score score(scene, seconds, isLoop);
    score.Add(VoicesOfPlace(scene, hasWater));
    for (const SceneLine* line : scene.All("move"))
        score.Add(VoicesOf(*line), line);
    return score;
}
}

Sounds::Stereo PlayLoop(const Scene& scene, bool hasWater, double seconds)
{
    Sounds::Stereo sound = Mix(Write(scene, hasWater, seconds, true).Finished());
    Finish(sound, true);
    Amplify(sound, LoopLevel);
    return sound;
}

Sounds::Stereo PlayFinish(const Scene& scene, bool hasWater, double seconds)
{
    Score score = Write(scene, hasWater, seconds, false);
    for (const SceneLine* line : scene.All("finish"))
        score.Add(VoicesOf(*line), line);
    Sounds::Stereo sound = Mix(score.Finished());
    EndSoftly(sound, seconds);
    Finish(sound, true);
    Amplify(sound, FinishLevel);
    return sound;
}
