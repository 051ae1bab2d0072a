/*
 * Plays generated notes through a Mixer and checks the samples, positions and states that come
 * out. Most tests open no device: they pull frames with Listen or move time on with Advance, so
 * the outcome hangs on counts and not on the speed of the machine. Two tests open SDL's dummy
 * device instead and have to poll with a limit.
 */
#include "engine/media/Mixer.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

#include "tests/engine/media/MediaMaker.h"

namespace Engine {

class MixerTest : public testing::Test
{
protected:
    // Writes to one fixed name, so a second clip in the same test would replace the file of the
    // first.
    static std::shared_ptr<SoundClip> Clip(const Samples& samples)
    {
        const std::string path = MediaPath("clip.wav");
        WriteWav(path, samples);
        return SoundClip::Load(path);
    }

    // What the left side plays next.
    std::vector<float> Listen(int frames)
    {
        std::vector<float> both(static_cast<std::size_t>(frames) * 2);
        mMixer.Render(both);
        std::vector<float> left;
        for (std::size_t i = 0; i < both.size(); i += 2)
            left.push_back(both[i]);
        return left;
    }

    static float Loudest(const std::vector<float>& samples)
    {
        float loudest = 0;
        for (const float sample : samples)
            loudest = std::max(loudest, std::abs(sample));
        return loudest;
    }

    Mixer mMixer;
};

// The loop is 1001 frames long, so its first seam falls inside the piece that starts at 1000:
// entry 0 is source frame 1000, entry 1 is source frame 0 again. The match is exact, so a lone
// voice at default volume must not be scaled.
TEST_F(MixerTest, LoopLosesNoSample)
{
    const Samples note = MakeNote(700, 1001);
    const Voice voice = mMixer.Play(Clip(note), {.isLooping = true});
    // In pieces that never end where the loop does.
    for (int start = 0; start < 5000; start += 250) {
        const std::vector<float> heard = Listen(250);
        for (int i = 0; i < 250; ++i) {
            const auto source = static_cast<std::size_t>((start + i) % 1001 * 2);
            ASSERT_EQ(heard[static_cast<std::size_t>(i)], static_cast<float>(note[source]) / 32768) << start + i;
        }
    }
    EXPECT_TRUE(mMixer.IsPlaying(voice));
}

TEST_F(MixerTest, FadesInAndOutAndEnds)
{
    // One second of the constant 16384, which is 0.5 of full scale: what is heard is half the
    // gain.
    const auto clip = Clip(Samples(44100 * 2, 16384));
    const Voice voice = mMixer.Play(clip, {.isLooping = true, .fadeIn = 0.5});
    // 11025 frames are 0.25 s, half of the fade: 0.5 * 0.5 = 0.25.
    EXPECT_NEAR(Listen(11025).back(), 0.25, 0.01);
    EXPECT_NEAR(Listen(22050).back(), 0.5, 0.01);

    mMixer.Stop(voice, 1);
    EXPECT_NEAR(Listen(22050).back(), 0.25, 0.01);
    EXPECT_TRUE(mMixer.IsPlaying(voice));
    // Half of the one-second fade is already rendered, so 0.51 s passes its end.
    mMixer.Advance(0.51);
    EXPECT_FALSE(mMixer.IsPlaying(voice));
    EXPECT_EQ(Loudest(Listen(1000)), 0);
    // Only the test still holds the clip: the mixer must let go of what has ended.
    EXPECT_EQ(clip.use_count(), 1);
}

TEST_F(MixerTest, EndedVoiceCantTouchItsSuccessor)
{
    const auto clip = Clip(MakeNote(441, 441));
    const Voice ended = mMixer.Play(clip);
    mMixer.Advance(0.02);
    EXPECT_FALSE(mMixer.IsPlaying(ended));

    const Voice next = mMixer.Play(clip, {.isLooping = true});
    // A handle outlives its sound, so calls with an old one must do nothing to the voice that came
    // later.
    mMixer.SetVolume(ended, 0);
    mMixer.Pause(ended);
    mMixer.Stop(ended);
    EXPECT_GT(Loudest(Listen(2000)), 0.3);
    EXPECT_TRUE(mMixer.IsPlaying(next));
}

TEST_F(MixerTest, PausedSoundsStandStill)
{
    const Voice voice = mMixer.Play(Clip(MakeNote(441, 44100)));
    mMixer.Advance(0.25);
    mMixer.Pause(voice);
    mMixer.Advance(5);
    EXPECT_NEAR(mMixer.Position(voice), 0.25, 0.011);
    mMixer.Resume(voice);
    mMixer.Advance(0.25);
    mMixer.SetPaused(true);
    mMixer.Advance(5);
    // 0.25 s before the pause and 0.25 s after it; the 5 s of either pause don't count.
    EXPECT_NEAR(mMixer.Position(voice), 0.5, 0.05);
    EXPECT_EQ(Loudest(Listen(1000)), 0);
    mMixer.SetPaused(false);
    mMixer.Advance(0.6);
    EXPECT_FALSE(mMixer.IsPlaying(voice));
}

TEST_F(MixerTest, ManyLoudSoundsStayInRangeWithoutClicks)
{
    const auto clip = Clip(MakeNote(100, 44100));
    std::vector<Voice> voices;
    for (int i = 0; i < 10; ++i)
        voices.push_back(mMixer.Play(clip, {.isLooping = true}));
    std::vector<float> heard = Listen(10000);
    EXPECT_LE(Loudest(heard), 1);
    EXPECT_GT(Loudest(heard), 0.9);

    // Nine stop and one is muted at once. The rest is appended to what was heard before, so the
    // step between the two is checked as well. A full-scale sine of 100 Hz moves by at most 2 * pi
    // * 100 / 44100, about 0.014 a frame.
    for (std::size_t i = 1; i < voices.size(); ++i)
        mMixer.Stop(voices[i]);
    mMixer.SetVolume(voices[0], 0);
    const std::vector<float> rest = Listen(1000);
    heard.insert(heard.end(), rest.begin(), rest.end());
    for (std::size_t i = 1; i < heard.size(); ++i)
        ASSERT_LT(std::abs(heard[i] - heard[i - 1]), 0.06) << i;
    EXPECT_EQ(rest.back(), 0);
}

// The device's thread, not the frame loop, moves the sound on.
TEST_F(MixerTest, DevicePlaysByItself)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(mMixer.OpenDevice());
    const auto clip = Clip(MakeNote(441, 4410));
    const Voice voice = mMixer.Play(clip);
    for (int i = 0; i < 3000 && mMixer.IsPlaying(voice); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_FALSE(mMixer.IsPlaying(voice));
    mMixer.Advance(0);
    EXPECT_EQ(clip.use_count(), 1);
}

// As a video does whose sound is switched on in the last moment of a round.
TEST_F(MixerTest, LoopMayBeginAtItsSeamBeforeAnythingIsDecoded)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(mMixer.OpenDevice());
    const auto undecoded = std::make_shared<SoundClip>();
    const Voice voice = mMixer.Play(undecoded, {.isLooping = true, .start = 1, .loopLength = 1});
    // Start and loop length are equal, so the position must wrap to 0, and a loop without samples
    // must not count as ended.
    for (int i = 0; i < 3000 && mMixer.Position(voice) > 0; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(mMixer.IsPlaying(voice));
}

}
